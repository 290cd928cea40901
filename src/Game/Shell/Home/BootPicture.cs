using Game.Base.Panels;
using Game.DayPlay.Runner;

namespace Game.Shell.Home;

/// <summary>
/// The boot's picture on the start-up cover. It lies above the day's loading screen, so that a quick start shows one picture from the icon
/// to the game. It leaves for good when that screen needs the player or takes long enough to be worth watching, or when the cover lifts.
/// </summary>
[Needs(typeof(OpacityGroup)), Needs(typeof(ScreenCover))]
public sealed class BootPicture : Component
{
    private const float PatienceSeconds = 3f;
    private const float FadeSeconds = 0.2f;

    public required UIDialogueElement cover;

    /// <summary>What the cover shows afterwards. Inactive until then, or it would shine through when the cover fades.</summary>
    public required SceneObject successor;

    private float _waited;

    protected override void OnWake()
    {
        cover.OnHideDialogue += Leave;
        var picture = Owner.Require<ScreenCover>();
        picture.Hurries = picture.LooksLikeSplash = true;
    }

    protected override void OnFrame()
    {
        // Once the day stands, the cover's last moments go to the first, slow pictures of the screens behind.
        Owner.Require<ScreenCover>().Hurries = LevelManager.Instance is not { isReady: true };
        if (LevelManager.Instance?.LoadingView.Alive() is not { Owner.ActiveInTree: true } loading)
        {
            return;
        }

        _waited += GameClock.RealDelta;
        if (_waited > PatienceSeconds || !loading.status_PropNode.ActiveSelf)
        {
            On = false;
            Owner.Require<OpacityGroup>().TweenOpacity(0f, FadeSeconds).Clock(ClockKind.Real).OnComplete(Leave);
        }
    }

    private void Leave()
    {
        successor.SetActive(true);
        Owner.SetActive(false);
    }
}
