namespace Kestrum.CrossPromo;

/// <summary>The four events of every <see cref="IAd"/>, and the rule that a destroyed ad is not used again.</summary>
public abstract class AdBase
{
    public event Action? Shown;

    public event Action? Hidden;

    public event Action? ShowFailed;

    public event Action? Clicked;

    public bool IsDestroyed { get; private protected set; }

    /// <summary>Asking a destroyed ad is a programming error, which goes through the throw policy.</summary>
    public bool CanBeUsed
    {
        get
        {
            if (IsDestroyed)
            {
                Exceptions.Throw(new InvalidOperationException(
                    "This ad is disposed and should no longer be used. Request new ad through the service."));
            }

            return !IsDestroyed;
        }
    }

    private protected static CrossPromoService? Service => Core.GetService<CrossPromoService>();

    private protected static CrossPromoService RunningService =>
        Service ?? throw new InvalidOperationException("Cross-promotion is not running.");

    private protected void RaiseShown() => Shown?.Invoke();

    private protected void RaiseHidden() => Hidden?.Invoke();

    private protected void RaiseShowFailed() => ShowFailed?.Invoke();

    private protected void RaiseClicked() => Clicked?.Invoke();

    private protected void DropHiddenListeners() => Hidden = null;
}
