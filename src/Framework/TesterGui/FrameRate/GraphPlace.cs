namespace Kestrum.TesterGui;

/// <summary>Where the graph lies, in shares of the screen from its top left.</summary>
internal readonly record struct GraphPlace(float XStart, float XEnd, float YStart, float YEnd)
{
    public const string XStartKey = "fpsXStart";
    public const string XEndKey = "fpsXEnd";
    public const string YStartKey = "fpsYStart";
    public const string YEndKey = "fpsYEnd";

    public static GraphPlace Top => new(0.025f, 0.98f, 0.01f, 0.12f);

    public static GraphPlace Bottom => new(0.02f, 0.98f, 0.86f, 0.95f);
}
