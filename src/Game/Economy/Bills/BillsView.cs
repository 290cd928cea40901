using Engine.Particles;

namespace Game.Economy.Bills;

/// <summary>What the bills screen shows. Game time stands while it is open, so everything here moves in real time.</summary>
public sealed class BillsView : Component
{
    private const float FillSeconds = 0.5f;

    /// <summary>After a payment the next bill moves up under the finger, and must not be paid by the same double tap.</summary>
    private const float RestSeconds = 0.5f;

    /// <summary>With the gap to the next.</summary>
    private const float RowHeight = 346f;

    /// <summary>As much as the words of an empty list need, and as much as the screen has room for.</summary>
    private const float LeastListHeight = 620f;

    private const float MostListHeight = 1180f;

    /// <summary>The panel grows with it.</summary>
    public required UiRect list;

    public required Placement billContainer;
    public required DuesBillUI billPrefab;
    public required Label balanceText;
    public required SceneObject closeBtn;
    public required SceneObject nothingOwed;
    public required Picture hospitalFillImage;
    public required Label totalhospitalPayTex;
    public required Placement hospitalProgressBarTransform;
    public required ParticleEmitter confetti;
    public float popScale = 1.2f;
    public float popDuration = 0.25f;

    private Tween? _pop;

    internal static string Grouped(float amount) => amount.ToString("N0", Locales.Selected.Culture);

    public void ShowRows(DuesScreen screen, bool withFinger)
    {
        foreach (var row in billContainer.Children.ToList())
        {
            row.Owner.SetActive(false);
            Things.Destroy(row.Owner);
        }

        foreach (var (index, bill) in screen.duesBills.Index())
        {
            var row = Things.Clone(billPrefab, billContainer);
            row.Setup(bill, index, screen, screen.playerBalance);
            row.FingerImage.SetActive(withFinger && screen.CanPay(bill));
        }

        nothingOwed.SetActive(screen.duesBills.Count == 0);
        var height = Math.Clamp(screen.duesBills.Count * RowHeight, LeastListHeight, MostListHeight);
        list.SizeDelta = list.SizeDelta with { Y = height };
    }

    public void ShowHospital(float share, float paid, float debt)
    {
        Tweens.Kill(hospitalFillImage);
        hospitalFillImage.TweenFill(share, FillSeconds).Clock(ClockKind.Real);
        totalhospitalPayTex.Text = $"{Grouped(paid)} / {Grouped(debt)}";
    }

    public void PopHospitalBar()
    {
        _pop?.Complete();
        _pop = hospitalProgressBarTransform.TweenScale(hospitalProgressBarTransform.LocalScale * popScale, popDuration)
            .Ease(Ease.Linear)
            .Loops(2, Loop.BackAndForth)
            .Clock(ClockKind.Real);
    }

    public void Celebrate()
    {
        var rows = billContainer.Owner.Require<OpacityGroup>();
        rows.Interactable = false;
        Tweens.After(RestSeconds, () => rows.Interactable = true, ClockKind.Real).LiveWith(this);
        confetti.Play();
    }
}
