namespace Game.Base.Saves;

/// <summary>The stories, each with its own progress. Stored by value name.</summary>
public enum Rurav
{
    /// <summary>No story; counts as the main one.</summary>
    None = 0,
    Marvane = 1,
    RizuVazud = 2,
    DadOravuz = 3,
    Rivir_ZeduVoDerOrod = 4,
    Vozaz_Ezovi = 5,
    RoredeZuzuroVove = 6,
    LoveRurav = 7,
}

/// <summary>The one rule that tells the title story from the side stories.</summary>
public static class RuravExtensions
{
    public static bool IsMain(this Rurav rurav) => rurav <= Rurav.Marvane;

    /// <summary>The story itself, with <see cref="Rurav.None"/> read as the main one.</summary>
    public static Rurav OrMain(this Rurav rurav) => rurav.IsMain() ? Rurav.Marvane : rurav;
}
