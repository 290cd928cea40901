using System.Collections;
using Game.Base.Sound;
using Game.Companion.Avatar;

namespace Game.Companion;

// Her set and her body: made when the chat opens, far below the game's own scene, and let go of after it has closed.
public sealed partial class AumiChatManager
{
    private const double ReleaseAfterSeconds = 0.35;
    private const double LongestLoadSeconds = 60;

    public SceneObject? chat_bot_environment;

    /// <summary>What the environment is filled with when it is first shown.</summary>
    public ContentRef<SceneObject> environmentContent = new();

    public Vector3 isolatedEnvironmentPosition = new(0f, -2000f, 0f);

    private bool _environmentIsolated;
    private AumiAvatarController? _avatar;
    private Routine? _releaseAfterClose;

    private void ShowEnvironment()
    {
        if (chat_bot_environment == null)
        {
            return;
        }

        if (!_environmentIsolated)
        {
            _environmentIsolated = true;
            chat_bot_environment.Placement.Position = isolatedEnvironmentPosition;
            environmentContent.Make(chat_bot_environment.Placement);
        }

        // All that sounds there is music.
        var isMusicOff = SoundManager.Instance is { IsMusicEnabled: false };
        chat_bot_environment.AllInChildren<SoundSource>(inactive: true).ForEach(music => music.Mute = isMusicOff);
        chat_bot_environment.SetActive(true);
    }

    /// <summary>There is one avatar at most, from here until its release.</summary>
    private AumiAvatarController SetUP() => _avatar = _avatar.Alive() ?? CreateAvatar();

    private AumiAvatarController CreateAvatar()
    {
        var root = new SceneObject("AumiAvatarRoot", Placement);
        root.Placement.Position = new Vector3(0f, -500f, 0f);
        var avatar = root.Add<AumiAvatarController>();
        StartRoutine(avatar.Load());
        return avatar;
    }

    private void DestroyAvatar()
    {
        _panel.Alive()?.SetAvatarTexture(null);
        Things.Destroy(_avatar.Alive()?.Owner);
        _avatar = null;
    }

    private void OnFreshAvatarModel()
    {
        if (!_open && _avatar.Alive() is { IsReady: true })
        {
            SwapAvatar();
        }
    }

    private void SwapAvatar()
    {
        DestroyAvatar();
        SetUP();
    }

    private void CancelPendingRelease()
    {
        StopRoutine(_releaseAfterClose);
        _releaseAfterClose = null;
    }

    /// <summary>Every open cancels it. An avatar that is still loading can't be destroyed, and is waited for.</summary>
    private IEnumerator ReleaseChatMemoryAfterClose()
    {
        yield return Wait.RealSeconds(ReleaseAfterSeconds);
        var limit = GameClock.RealNow + LongestLoadSeconds;
        yield return Wait.Until(() => _avatar.Alive() is not { IsReady: false } || GameClock.RealNow >= limit);
        if (_avatar.Alive() is { IsReady: false })
        {
            yield break;
        }

        DestroyAvatar();
        yield return null;
        yield return Packaged.ReleaseUnused();
    }
}
