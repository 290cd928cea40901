namespace Game.Base.Panels;

/// <summary>An on-screen keyboard for a short name. Its keys are buttons bound to these methods.</summary>
public sealed class JustKeyboard : Component
{
    private const int MostLetters = 10;

    /// <summary>Its authored text is a hint, which the first key wipes.</summary>
    public required Label inputText;

    /// <summary>The letter keys. The first child of each is its label.</summary>
    public Button[] buttons = [];

    public bool capsOn = true;
    /// <summary>Passes the name, when there is one: a keyboard that was only looked at leaves the name as it was.</summary>
    public BoundEvent<string> onConfirm = new();

    /// <summary>Follows every press of Done.</summary>
    public BoundEvent onDone = new();

    private int enteredCardNumLength;
    private bool isActive;

    /// <summary>The name as it was last confirmed.</summary>
    public string EnteredCardNumber { get; private set; } = "";

    public void EnterNameDetails(string Alphabet)
    {
        if (!isActive)
        {
            // Or a font that lands now would write the hint over the name.
            inputText.Owner.Get<LocalisedLabel>()?.On = false;
            inputText.Text = "";
            isActive = true;
        }

        if (enteredCardNumLength >= MostLetters)
        {
            EngineLog.Info("Name too long");
            return;
        }

        inputText.Text += InCase(Alphabet);
        enteredCardNumLength++;
    }

    public void BackBtn_Keyboard()
    {
        if (enteredCardNumLength > 0 && inputText.Text is not "")
        {
            inputText.Text = inputText.Text[..^1];
            enteredCardNumLength--;
        }
    }

    public void ConfirmBtn_Keyboard()
    {
        EnteredCardNumber = isActive ? inputText.Text : "";
        if (EnteredCardNumber is not "")
        {
            onConfirm.Invoke(EnteredCardNumber);
        }

        onDone.Invoke();
    }

    public void ResetBtn_Keyboard()
    {
        EnteredCardNumber = "";
        inputText.Text = "";
        enteredCardNumLength = 0;
    }

    public void SetCaps()
    {
        capsOn = !capsOn;
        foreach (var label in buttons.Select(key => key.Placement.Children[0].Owner.Require<Label>()))
        {
            label.Text = InCase(label.Text);
        }
    }

    private string InCase(string letter) => capsOn ? letter.ToUpperInvariant() : letter.ToLowerInvariant();
}
