using Game.Shell;

namespace Game.Minigames;

/// <summary>
/// Keeps the conversation at its line while a game is played: the continue button waits, whatever timelines signal, so auto-play
/// waits too. The line must be followed by a plain one, since a menu opens by itself after a while.
/// </summary>
public sealed class StoryHold : Component
{
    /// <summary>The day was left or begun again under the game, which should go without handing anything back.</summary>
    public BoundEvent Abandoned = new();

    private DialogueEntry? _line;

    public event Action<bool>? HeldChanged;

    public bool IsHeld { get; private set; }

    private static DialogueEntry? CurrentLine => Dialogue.IsActive ? Dialogue.CurrentState?.Line.Entry : null;

    public void Hold()
    {
        if (!IsHeld)
        {
            // A hook runs while its line is still being entered, so the line is noted at the frame's end.
            IsHeld = true;
            _line = null;
            HeldChanged?.Invoke(true);
        }
    }

    /// <summary>Lets the player read on. False if nothing was held.</summary>
    public bool Release()
    {
        if (!IsHeld)
        {
            return false;
        }

        IsHeld = false;
        HeldChanged?.Invoke(false);
        ScriptRegistry.Current.textGameController.advanceButton.ToggleShowElipsis(false);
        return true;
    }

    /// <summary>Goes on to the next line, once however often it is called.</summary>
    public void HandBack()
    {
        if (Release() && Dialogue.WaitsForContinue)
        {
            Dialogue.Continue();
        }
    }

    protected override void OnLateFrame()
    {
        if (!IsHeld)
        {
            return;
        }

        _line ??= CurrentLine;
        if (_line != CurrentLine)
        {
            Release();
            Abandoned.Invoke();
        }
        else
        {
            ScriptRegistry.Current.textGameController.advanceButton.ToggleShowElipsis(true);
        }
    }
}
