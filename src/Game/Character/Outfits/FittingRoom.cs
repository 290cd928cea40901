using Engine.Particles;
using Game.Base.Sound;

namespace Game.Character.Outfits;

/// <summary>
/// A picture in a screen that looks into a room of its own, far from the day's sets, where the hero tries things on. A drag turns him.
/// </summary>
[Needs(typeof(RawPicture))]
public sealed class FittingRoom : UiComponent, IDragHandler
{
    private const float DegreesPerWidth = 420f;
    private const float TurnBackSeconds = 0.5f;

    /// <summary>
    /// Inactive in the document. It leaves the canvas, whose units are pixels, and keeps its written position. It turns the hero back to
    /// the front as it goes.
    /// </summary>
    public required SceneObject set;

    public required Camera camera;
    public required Placement turntable;
    public required ParticleEmitter confetti;

    private readonly RenderTarget _picture = new();

    private float Turn { get => turntable.LocalEuler.Y; set => turntable.LocalEuler = new Vector3(0f, value, 0f); }

    /// <summary>Switched off, the room leaves its last picture for the screen's fade.</summary>
    public void Show(bool show)
    {
        set.Placement.SetParent(null);
        camera.Target = _picture;
        Owner.Require<RawPicture>().Source = _picture;
        set.SetActive(show);
    }

    /// <summary>He has something else on: a quick half turn towards the player.</summary>
    public void ShowOff()
    {
        SoundManager.Instance?.PlaySFX("cloth");
        Turn = 50f;
        FaceFront();
    }

    public void Celebrate()
    {
        confetti.Play();
        turntable.Owner.InChildren<Animator>()?.PlayOnce("M_Cheer");
    }

    void IDragHandler.OnDrag(PointerEvent press)
    {
        Tweens.Kill(this);
        Turn -= press.Delta.X / Rect.ScreenRect.Width * DegreesPerWidth;
    }

    protected override void OnLateFrame()
    {
        var pixels = Rect.ScreenRect;
        _picture.Width = Math.Max(1, (int)pixels.Width);
        _picture.Height = Math.Max(1, (int)pixels.Height);
    }

    protected override void OnDisabled() => _picture.Clear();

    protected override void OnDestroyed()
    {
        Things.Destroy(set);
        Things.Destroy(_picture);
    }

    private void FaceFront()
    {
        Tweens.Kill(this);
        Tweens.Value(() => Turn, turn => Turn = turn, 0f, TurnBackSeconds, this).Ease(Ease.OutBack).Clock(ClockKind.Real);
    }
}
