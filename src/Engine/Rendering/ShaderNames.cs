namespace Engine.Rendering;

/// <summary>The names that the shaders read from materials, overrides and <see cref="ShaderGlobals"/>.</summary>
public static class ShaderNames
{
    public const string Colour = "_Color";

    public const string Texture = "_MainTex";

    /// <summary>0 lit, 1 shown as it is.</summary>
    public const string Glow = "_Glow";

    /// <summary>1 for windows, whose view takes on <see cref="SceneSettings.WindowWash"/>; 2 for those that outshine its first half.</summary>
    public const string Window = "_Window";

    /// <summary>1 for places and props: about half the rim light, none on level tops. Left out, 1 for all but skinned meshes.</summary>
    public const string Scenery = "_Scenery";

    public const string TwoSided = "_TwoSided";

    public const string SourceBlend = "_SrcBlend";

    public const string DestinationBlend = "_DstBlend";

    public const string WritesDepth = "_ZWrite";

    /// <summary>A switch: what is clearer than <see cref="Cutoff"/> is left out.</summary>
    public const string AlphaTest = "_ALPHATEST_ON";

    public const string Cutoff = "_Cutoff";

    /// <summary>A switch: a billboard stays upright, however steeply it is looked at.</summary>
    public const string LockY = "_LOCK_Y";

    /// <summary>Global: 0 full colour, 1 black and white.</summary>
    public const string Flashback = "_FlashbackDesaturate";
}

/// <summary>Numbers that hold for everything drawn.</summary>
public static class ShaderGlobals
{
    /// <summary>0 until it is set.</summary>
    public static float Get(string name) => Session.State<Values>().Numbers.GetValueOrDefault(name);

    public static void Set(string name, float value) => Session.State<Values>().Numbers[name] = value;

    private sealed class Values
    {
        public Dictionary<string, float> Numbers { get; } = [];
    }
}
