/*
 * Hands `rurav`, as it stands when clicked, to `OnSelectRurav`; each call of
 * `AssignRuravSelection` adds a further handler.
 */
using Game.Base.Saves;

namespace Game.Content.Stories;

/// <summary>A button that switches to one story.</summary>
public sealed class RuravButton : Component
{
    public Rurav rurav;
    public required Button button;

    public void AssignRuravSelection(RuravSelection ruravSelection) => button.Click.Add(() =>
    {
        EngineLog.Info($"Selected Rurav - {rurav}");
        ruravSelection.OnSelectRurav(rurav);
    });
}
