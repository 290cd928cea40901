using Game.Base.Panels;
using Game.Content.Stories;
using Game.Cutscenes;

namespace Game.Character.Screens;

/// <summary>
/// How a day leads to a side screen. The chat takes no more taps, and when its line has been read, a single button comes up over the
/// answers. For a feature of the home screen, it stands in for that feature's button, which a day does not show.
/// </summary>
public sealed class Invitation : Component
{
    /// <summary>The id of the home button that is unlocked with it, if any.</summary>
    public string feature = "";

    /// <summary>Game seconds.</summary>
    public float readingSeconds = 2f;

    public required SceneObject blocker;
    public required UIDialogueElement dock;

    public BoundEvent Presented = new();

    /// <summary>Bind the screen's opener.</summary>
    public BoundEvent Accepted = new();

    /// <summary>Another day or story has begun instead.</summary>
    public BoundEvent Withdrawn = new();

    private bool _isPresented;

    public void Begin()
    {
        if (!blocker.ActiveSelf)
        {
            blocker.SetActive(true);
            Tweens.After(readingSeconds, dock.Show).Id(this).LiveWith(this);
        }
    }

    public void Accept()
    {
        if (End())
        {
            BehindScreen.Home.GetButton(feature)?.OnButtonPress();
            Accepted.Invoke();
        }
    }

    protected override void OnWake() => dock.FadeBegun += Present;

    protected override void OnEnabled()
    {
        CutSceneEventHandler.OnDayStart += Withdraw;
        RuravSelection.OnRuravChange += Withdraw;
    }

    protected override void OnDisabled()
    {
        CutSceneEventHandler.OnDayStart -= Withdraw;
        RuravSelection.OnRuravChange -= Withdraw;
    }

    private void Present(bool shows)
    {
        if (!shows || _isPresented)
        {
            return;
        }

        _isPresented = true;
        Tweens.Kill(this);
        if (feature is not "")
        {
            BehindScreen.Home.UnlockButton(feature);
        }

        Presented.Invoke();
    }

    private void Withdraw()
    {
        if (End())
        {
            Withdrawn.Invoke();
        }
    }

    private bool End()
    {
        if (!blocker.ActiveSelf)
        {
            return false;
        }

        _isPresented = false;
        Tweens.Kill(this);
        blocker.SetActive(false);
        dock.Hide();
        return true;
    }
}
