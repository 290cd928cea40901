namespace Game.Shell.Panels;

/// <summary>
/// The boot's picture on the start-up cover. It lies above the day's loading screen, so that a quick start shows one picture from the icon
/// to the game. It leaves for good when that screen needs the player or takes long enough to be worth watching, or when the cover lifts.
/// </summary>
[Needs(typeof(OpacityGroup))]
public sealed class BootPicture : Component
{
    private const float PatienceSeconds = 3f;
    private const float FadeSeconds = 0.2f;

    public required UIDialogueElement cover;

    private float _waited;

    protected override void OnWake() => cover.OnHideDialogue += () => Owner.SetActive(false);

    protected override void OnFrame()
    {
        if (LevelManager.Instance?.LoadingView.Alive() is not { Owner.ActiveInTree: true } loading)
        {
            return;
        }

        _waited += GameClock.RealDelta;
        if (_waited > PatienceSeconds || !loading.status_PropNode.ActiveSelf)
        {
            On = false;
            Owner.Require<OpacityGroup>().TweenOpacity(0f, FadeSeconds).Clock(ClockKind.Real).OnComplete(() => Owner.SetActive(false));
        }
    }
}
