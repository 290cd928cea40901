/*
 * Keeps the selected object in the session's state and tells the former and the new one of a
 * change; setting the same object again tells nobody.
 */
namespace Engine.Ui.Interaction;

/// <summary>The widget that was pressed last. Keys never press it.</summary>
public static class Focus
{
    public static SceneObject? Selected
    {
        get => Session.State<Selection>().Selected.Alive();
        set
        {
            var selection = Session.State<Selection>();
            var former = selection.Selected;
            if (former != value)
            {
                // Stored before the calls, so a handler may select something else; the object
                // passed over is then not told that it was selected.
                selection.Selected = value;
                Handlers.Tell<ISelectHandler>(former, static handler => handler.OnDeselected());
                Handlers.Tell<ISelectHandler>(selection.Selected == value ? value : null, static handler => handler.OnSelected());
            }
        }
    }

    private sealed class Selection
    {
        public SceneObject? Selected { get; set; }
    }
}
