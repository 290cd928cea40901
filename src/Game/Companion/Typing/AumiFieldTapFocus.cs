/*
 * Starts and ends the editing of the text field on its own object. Clicks and calls from other
 * code begin or end an edit directly, while OnFrame watches for a keyboard that is no longer
 * visible. Whatever has to wait for a later moment runs as a routine.
 */
using System.Collections;

namespace Game.Companion.Typing;

/// <summary>Keeps a field's editing and its soft keyboard in step, without ever losing what was typed.</summary>
[Needs(typeof(TextInput))]
public sealed class AumiFieldTapFocus : Component, IClickHandler
{
    private bool _ending;
    /// <summary>
    /// Far enough back that a field never edited fails the one-frame test, even in frame 0.
    /// </summary>
    private long _lastFocusedFrame = -10;

    private TextInput Field => field = field.Alive() ?? Owner.Require<TextInput>();

    private bool HasKeyboard => Field.Keyboard is { Status: KeyboardStatus.Visible };

    public void Focus()
    {
        if (IsLive)
        {
            Field.BeginEdit();
            StartRoutine(CaretToEnd());
        }
    }

    public void Unfocus()
    {
        if (Field.IsEditing)
        {
            EndEditKeepingText();
        }
    }

    /// <summary>For a press elsewhere that has just taken the focus away.</summary>
    public void KeepOpenAfterPress()
    {
        // With frame 100 noted, a press in frame 101 differs by 1 and reopens the field; one in
        // frame 110 does not.
        if (Field.Alive() is { IsInteractable: true, IsEditing: false } && GameClock.FrameNumber - _lastFocusedFrame <= 1)
        {
            Focus();
        }
    }

    /// <summary>The field keeps it by itself, with what an input method is still at work on.</summary>
    public void EndEditKeepingText() => Field.EndEdit();

    public void OnPointerClick(PointerEvent press)
    {
        if (Field.Alive() is { IsInteractable: true, IsEditing: false })
        {
            Focus();
        }
        else if (Field.IsEditing && SoftKeyboard.IsSupported && !HasKeyboard)
        {
            // The field is being edited with no keyboard in view. Ending the edit lets Focus begin
            // a new one a frame later.
            EndEditKeepingText();
            StartRoutine(FocusNextFrame());
        }
    }

    protected override void OnFrame()
    {
        // Without _ending, each frame spent waiting would start another routine.
        if (!_ending && Field.Alive() is { IsEditing: true, Keyboard: not null } && !HasKeyboard)
        {
            StartRoutine(EndEditAtEndOfFrame());
        }
    }

    protected override void OnLateFrame()
    {
        if (Field.IsEditing)
        {
            _lastFocusedFrame = GameClock.FrameNumber;
        }
    }

    /// <summary>
    /// A routine cut off between its two writes would leave this set, and OnFrame would then never
    /// end an edit again.
    /// </summary>
    protected override void OnDisabled() => _ending = false;

    private IEnumerator CaretToEnd()
    {
        yield return null;
        Field.Caret = Field.Text.Length;
    }

    private IEnumerator FocusNextFrame()
    {
        yield return null;
        Focus();
    }

    private IEnumerator EndEditAtEndOfFrame()
    {
        _ending = true;
        yield return Wait.FrameEnd;
        _ending = false;
        // Looked at again, since the keyboard may have come into view since OnFrame.
        if (!HasKeyboard)
        {
            Unfocus();
        }
    }
}
