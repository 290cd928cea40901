namespace Engine.Ui.Elements;

/// <summary>How a <see cref="UiDocument"/> meets the screen. Changes show in the next frame.</summary>
public sealed class PanelSettings : DataAsset
{
    /// <summary>The screen density at which a document unit is one pixel.</summary>
    public float ReferenceDpi { get; set => field = MathF.Max(1f, value); } = 160f;

    /// <summary>Makes a unit one pixel at any density.</summary>
    public bool InPixels { get; set; }

    /// <summary>Among the documents that stand on no canvas, higher is drawn later. All of them lie over the scene's UI.</summary>
    public float SortingOrder { get; set; }

    /// <summary>Whether Tab, Enter, Space and the arrows work its controls. Typing into a text field needs no leave.</summary>
    public bool TakesKeys { get; set; }

    public PanelSettings Copy(string name) =>
        new() { Name = name, ReferenceDpi = ReferenceDpi, InPixels = InPixels, SortingOrder = SortingOrder, TakesKeys = TakesKeys };
}
