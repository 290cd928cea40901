/*
 * Shows an alert over a backdrop and lends it the top of the screen while it is open. ShowPopUp
 * raises the root canvas, fills in the popup and registers ClosePopUp with the back button;
 * ClosePopUp undoes all three. OnWake has to run first, because it finds the canvas that the other
 * two change.
 */
using Game.Base.Back;
using Game.Base.Sound;

namespace Game.Base.Panels;

/// <summary>The alert that stands above everything else. It sits on its backdrop.</summary>
[Needs(typeof(Picture))]
public sealed class GenericPopUp : Component
{
    public const int TopSortingOrder = 30000;

    private const float BackdropOpacity = 0.9f;
    private const float FadeSeconds = 0.1f;

    public required Popup popup;

    private Canvas? _rootCanvas;

    /// <summary>How the root canvas was authored, while the alert has it raised.</summary>
    private (CanvasMode Mode, int SortOrder)? _authored;

    /// <summary>The alert that was made last.</summary>
    public static GenericPopUp? Instance => Singleton.Of<GenericPopUp>();

    public bool IsOpen => popup != null && popup.Owner.ActiveSelf;

    private Picture backgroundImage => Owner.Require<Picture>();

    public void ShowPopUp(PopUpType type, string description, string btnTitle)
    {
        RaiseToTop();
        popup.Owner.SetActive(true);
        popup.Type = type;
        popup.Description = description;
        popup.BtnTitle = btnTitle;
        FadeBackdrop(BackdropOpacity, Ease.OutCubic);
        // Removed before it is added, so that showing again while open doesn't register the same
        // handler twice.
        BackButtonManager.Instance?.UnRegister(ClosePopUp);
        BackButtonManager.Instance?.Register(ClosePopUp);
    }

    public void ShowBtn(PopUpType type, string desc, string btn) => ShowPopUp(type, desc, btn);

    public void ClosePopUp()
    {
        SoundManager.Instance?.PlayButtonSfx();
        FadeBackdrop(0f, Ease.InCubic);
        // The words vanish at once, while the backdrop still has its 0.1 seconds to fade.
        popup.Owner.SetActive(false);
        BackButtonManager.Instance?.UnRegister(ClosePopUp);
        if (_rootCanvas != null && _authored is { } authored)
        {
            (_rootCanvas.Mode, _rootCanvas.SortOrder) = authored;
            _authored = null;
        }
    }

    protected override void OnWake()
    {
        Singleton.Set(this);
        popup.Owner.SetActive(false);
        // Null under a nested canvas or none; the alert then opens without changing any sorting.
        _rootCanvas = Owner.InParents<Canvas>() is { IsRoot: true } canvas ? canvas : null;
    }

    private void RaiseToTop()
    {
        // Only the first show records the canvas: a second one while open would save 30000 as the
        // authored order, and closing would leave it raised.
        if (_rootCanvas != null && _authored is null)
        {
            _authored = (_rootCanvas.Mode, _rootCanvas.SortOrder);
            _rootCanvas.Mode = CanvasMode.Overlay;
            _rootCanvas.SortOrder = TopSortingOrder;
        }
    }

    private void FadeBackdrop(float alpha, Ease ease)
    {
        var backdrop = backgroundImage;
        Tweens.Value(
            () => backdrop.Colour, colour => backdrop.Colour = colour, backdrop.Colour.WithAlpha(alpha), FadeSeconds, backdrop).Ease(ease);
    }
}
