namespace Game.Localisation;

// Stand-in
/// <summary>Nothing to fix: the engine shapes right-to-left text by itself.</summary>
public static class RtlTextFixer
{
    public static void Initialize() { }

    public static void Refresh() { }

    public static void ExemptTree(SceneObject root) { }
}
