using Game.Shell;

namespace Game.Character.Screens;

/// <summary>Keeps a pointer panel on a button, wherever the layout puts that.</summary>
public sealed class LessonHand : Component
{
    private UiRect? _target;

    /// <summary>Shows the pointer panel of that id on the button.</summary>
    public static void PointAt(string panelId, Button button)
    {
        var panel = ScriptRegistry.Panel(panelId);
        panel.Owner.Require<LessonHand>()._target = button.Rect;
        panel.Show();
    }

    protected override void OnLateFrame()
    {
        if (_target.Alive() is { Owner.ActiveInTree: true } target)
        {
            Placement.Position = new Vector3(target.ScreenRect.Centre, 0f);
        }
    }
}
