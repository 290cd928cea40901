using Engine.Numerics;
using Engine.Ui.Elements;

namespace Kestrum.TesterGui;

/// <summary>The testers' hidden overlay.</summary>
[ServiceIdentifyingType]
public interface ITesterGUIService : ICoreService
{
    Action<bool>? OnVisibilityChanged { get; set; }

    /// <summary>Raised after every hide.</summary>
    Action? Hidden { get; set; }

    bool IsVisible { get; }

    /// <summary>Fills a document that has just been shown, a frame later.</summary>
    void AttachToDocument(UiDocument document);

    /// <summary><see cref="IsVisible"/> follows a frame later.</summary>
    void Show();

    void Hide();

    void ShowFPSCounter();

    void HideFPSCounter();

    void PlaceFPSMarker(string description);

    /// <summary>In shares of the screen, from its top left.</summary>
    void SetFPSPosition(Rect normalizedRect);
}
