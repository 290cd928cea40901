namespace Engine.Conversations;

/// <summary>One answer of a <see cref="ChoiceMenu"/>.</summary>
public sealed class ChoiceButton : Component
{
    /// <summary>None on the template.</summary>
    public Response? Response { get; private set; }

    /// <summary>Does nothing once its menu has closed, so a late or second click takes no answer.</summary>
    public void Choose()
    {
        if (Response is not null)
        {
            Dialogue.Choose(Response);
        }
    }

    internal void Show(Response response)
    {
        Response = response;
        Owner.ActiveSelf = true;
    }

    internal void Redraw()
    {
    }
}
