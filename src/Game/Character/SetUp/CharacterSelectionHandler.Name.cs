using System.Collections;
using Game.Base.Saves;

namespace Game.Character.SetUp;

// Typing the hero's name.
public sealed partial class CharacterSelectionHandler
{
    private const string NameKey = HeroKeys.HeroName;
    private const string TypedNameKey = "PLAYER-NAME";
    private const string DefaultName = "Jack";
    private const string Placeholder = "Enter Name";
    private const float KeyboardDelaySeconds = 0.5f;

    private SoftKeyboard? _keyboard;
    private Routine? _keyBoardOpenCoroutine;

    /// <summary>The name is being asked for.</summary>
    public bool isActive { get; private set; }

    /// <summary>Puts the caret into the field a moment later, when its panel is up.</summary>
    public void FocusOnInput()
    {
        isActive = true;
        StartRoutine(WaitforOpen());
    }

    public void ConfirmCharacterName()
    {
        SetUp.Show(SetUpPanels.CustomizationConfirmation);
        SetUp.Hide(SetUpPanels.NameInput);
    }

    /// <summary>Writes on the hero's name tag what he would be called if the set-up ended now.</summary>
    public void ShowName(string typed) =>
        SetUp.characterNameText.Text = typed.Trim() is not ("" or Placeholder) and var name ? name : DefaultName;

    /// <summary>Enter on real keys goes on to the first day; an on-screen keyboard only closes, and shows the button again.</summary>
    public void SubmitName()
    {
        if (SetUp.nameTextInput.Keyboard is null)
        {
            CompleteCharacterSelection();
        }
    }

    /// <summary>Bound to the end of an edit.</summary>
    public void OnKeyboardDone()
    {
        if (!isActive)
        {
            return;
        }

        var typed = SetUp.nameInputFieldText.Text;
        if (typed is not "")
        {
            PlayerPrefsTracked.SetString(TypedNameKey, typed);
        }

        ShowName(typed);
        SetUp.Show(SetUpPanels.CustomizationConfirmation);
        EngineLog.Info("NAME :" + typed);
        if (SetUp.nameTextInput.Text is "")
        {
            EngineLog.Info("NAME 1" + typed);
            PlayerPrefsTracked.SetString(NameKey, DefaultName);
        }
    }

    private IEnumerator WaitforOpen()
    {
        yield return Wait.Seconds(KeyboardDelaySeconds);
        if (!isActive)
        {
            yield break;
        }

        // Where a keyboard is shown, the field opens it with its text.
        var input = SetUp.nameTextInput;
        input.BeginEdit();
        _keyboard = input.Keyboard;
        StopRoutine(_keyBoardOpenCoroutine);
        _keyBoardOpenCoroutine = StartRoutine(StartWhenKeyBordOpen());
    }

    private IEnumerator StartWhenKeyBordOpen()
    {
        while (_keyboard is { Status: KeyboardStatus.Visible })
        {
            yield return null;
        }

        if (isActive && _keyboard is { Status: KeyboardStatus.Done or KeyboardStatus.Cancelled })
        {
            ConfirmCharacterName();
        }

        _keyboard = null;
    }

    private void StopNameEntry()
    {
        SetUp.nameTextInput.EndEdit();
        isActive = false;
    }
}
