using Engine.Text;
using Engine.Ui.Widgets;

namespace Engine.Conversations;

/// <summary>One answer of a <see cref="ChoiceMenu"/>. The click of the button beside it takes the answer.</summary>
[Needs(typeof(Button))]
public sealed class ChoiceButton : Component
{
    /// <summary>Shows the answer. None: the first label on or under the button.</summary>
    public Label? Label;

    public Button Button => Owner.Require<Button>();

    /// <summary>None on the template.</summary>
    public Response? Response { get; private set; }

    internal void Show(Response response)
    {
        Response = response;
        Label = Label.Alive() ?? Owner.InChildren<Label>();

        // The runner ignores an answer whose menu has closed, so a late or second click takes nothing.
        Button.Click.Add(() => Dialogue.Choose(response));
        Redraw();
        Owner.ActiveSelf = true;
    }

    internal void Redraw() => Label.Alive()?.Text = Response?.Text ?? "";
}
