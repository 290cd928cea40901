namespace Engine.Objects;

/// <summary>The layers that have names. Cameras, lights and physics choose objects by a mask of <c>1 &lt;&lt; layer</c>.</summary>
public static class Layers
{
    public const int Default = 0;

    public const int UI = 5;

    /// <summary>The mask of every layer.</summary>
    public const int Everything = -1;

    /// <summary>Reads "Default", "UI" or a number from 0 to 31.</summary>
    public static int Parse(string text) => text switch
    {
        nameof(Default) => Default,
        nameof(UI) => UI,
        _ when int.TryParse(text, out var layer) && layer is >= 0 and < 32 => layer,
        _ => throw new FormatException($"\"{text}\" is not a layer; write Default, UI or a number from 0 to 31."),
    };
}
