using Game.DayPlay.Runner;

namespace Game.Minigames.Keypad;

/// <summary>The keypad of the safe. A wrong code costs nothing; the right one closes it, and the day's timeline goes on.</summary>
public sealed class LockerMinigame : Component
{
    private const float VerdictSeconds = 1f;

    private static readonly Colour HintColour = new(1f, 0.92156863f, 0.015686275f, 1f);

    public required SceneObject LockerScreen;

    /// <summary>Compared exactly.</summary>
    public string Code = "123";

    /// <summary>What has been typed so far.</summary>
    [NotAuthored]
    public string Nr = "";

    public required Label hintText;
    public required Label textField;
    public LocalisedText hint_localized = LocalisedText.Empty;
    public LocalisedText correct_password_localized = LocalisedText.Empty;
    public LocalisedText wrong_password_localized = LocalisedText.Empty;
    public Colour failureColour = new(1f, 0f, 0f, 1f);

    public event Action<bool>? OpenChanged;

    public void OpenLockerKeypad()
    {
        SetOpen(true);
        StartOver();
    }

    public void CodeFunction(string digits)
    {
        Nr += digits;
        textField.Text = Nr;
    }

    /// <summary>Clears the whole entry, not its last digit.</summary>
    public void Delete() => textField.Text = Nr = "";

    public void Enter()
    {
        var isRight = Nr == Code;
        hintText.Text = (isRight ? correct_password_localized : wrong_password_localized).Get();
        if (!isRight)
        {
            hintText.Colour = failureColour;
        }

        Tweens.After(VerdictSeconds, isRight ? CloseLockerScreen : StartOver, ClockKind.Real).LiveWith(this);
    }

    /// <summary>Only the first of several presses of Enter finds it open: a later one would bring the "…" look back for good.</summary>
    public void CloseLockerScreen()
    {
        if (LockerScreen.ActiveSelf)
        {
            SetOpen(false);
            LevelManager.Current.currentDay.Alive()?.Unpause();
        }
    }

    /// <summary>For a day that is taken down under its keypad. No timeline is resumed.</summary>
    public void Abandon() => SetOpen(false);

    protected override void OnWake() => LockerScreen.SetActive(false);

    private void SetOpen(bool isOpen)
    {
        if (LockerScreen.ActiveSelf != isOpen)
        {
            LockerScreen.SetActive(isOpen);
            OpenChanged?.Invoke(isOpen);
        }
    }

    private void StartOver()
    {
        hintText.Colour = HintColour;
        hintText.Text = $"{hint_localized.Get()} :{Code}";
        Delete();
    }
}
