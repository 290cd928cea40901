using Game.Base.Panels;

namespace Game.Shell.Home;

/// <summary>One place in the home screen's row of features: a lock at first, later a button.</summary>
public sealed class HomeScreenButton : Component
{
    private const float PulseScale = 1.1f;
    private const float PulseSeconds = 2f;
    private const float PointerDelaySeconds = 0.5f;

    /// <summary>Then the home screen is itself again; frame and hand stay.</summary>
    private const float DimSeconds = 2.5f;

    /// <summary>One of <see cref="HomeButtonId"/>.</summary>
    public string Id = "";

    /// <summary>Inactive while the feature is locked.</summary>
    public required Button button;

    public required SceneObject iconGraphic;
    public required SceneObject lockGraphic;

    /// <summary>The hand of the first-unlock presentation.</summary>
    public required SceneObject pointerGraphic;

    /// <summary>The frame of the first-unlock presentation.</summary>
    public required Picture maskGraphic;

    public bool unlocked { get; private set; }

    private static HomeScreenManager Home => ScriptRegistry.Current.homeScreenManager;

    /// <summary>The first-unlock presentation: until this button is pressed, the others can't be.</summary>
    public void UnlockButton()
    {
        UnlockButton2();
        StopPresenting();
        ScriptRegistry.Panel(PanelId.SoftMask).Show();
        Tweens.After(DimSeconds, ScriptRegistry.Panel(PanelId.SoftMask).Hide).Id(this).LiveWith(this);
        iconGraphic.Placement.TweenScale(PulseScale, PulseSeconds).Ease(Ease.OutBack).Loops(Tween.Forever);
        maskGraphic.Owner.SetActive(true);

        // Of two features that are new at once, the hand is on the one that can be pressed.
        Array.ForEach(Home.homeScreenButtons, other => other.pointerGraphic.SetActive(other == this));
        Tweens.After(PointerDelaySeconds, () => pointerGraphic.SetActive(button.Interactable)).Id(this).LiveWith(this);
        unlocked = true;
    }

    /// <summary>The same without pulse, hand and mask.</summary>
    public void UnlockButton2()
    {
        Placement.Parent.Alive()?.Owner.SetActive(true);
        ShowUnlocked();
        Home.DisableButtonsFTUE();
        button.Interactable = true;
    }

    public void EnableButton()
    {
        ShowUnlocked();
        StopPresenting();
        button.Interactable = unlocked = true;
    }

    public void Lock()
    {
        StopPresenting();
        button.Owner.SetActive(false);
        lockGraphic.SetActive(true);
        unlocked = false;
    }

    /// <summary>Bind it before the opener of the feature's panel, whose fade lets game time run again.</summary>
    public void OnButtonPress()
    {
        ScriptRegistry.Panel(PanelId.SoftMask).Hide();
        EnableButton();
        Home.EnableButtonsFTUE();
        GameClock.Scale = 0f;
        ScriptRegistry.Current.ruravSelection.HideSelectionButton();
    }

    private void ShowUnlocked()
    {
        Owner.SetActive(true);
        button.Owner.SetActive(true);
        iconGraphic.SetActive(true);
        lockGraphic.SetActive(false);
    }

    private void StopPresenting()
    {
        Tweens.Kill(this);
        Tweens.Kill(iconGraphic.Placement);
        iconGraphic.Placement.LocalScale = Vector3.One;
        pointerGraphic.SetActive(false);
        maskGraphic.Owner.SetActive(false);
    }
}
