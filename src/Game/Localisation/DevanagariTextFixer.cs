namespace Game.Localisation;

// Stand-in
/// <summary>Nothing to fix: the engine shapes Devanagari by itself.</summary>
public static class DevanagariTextFixer
{
    public static void Initialize() { }
}
