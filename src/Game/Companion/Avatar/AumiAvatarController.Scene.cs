/*
 * Puts the downloaded model in the place of a character in the scene, and takes it out again.
 * SetRendering(true) starts BindSceneWhenReady, which calls TryEnterSceneMode frame by frame once
 * the model exists, until it succeeds or time runs out; then the model is shown through its own
 * rig camera instead. ExitSceneMode reverses a swap, and RestoreEarlyHidden brings back a
 * character that was hidden but never replaced. A set _sceneModel means that the swap is in force.
 */
using System.Collections;

namespace Game.Companion.Avatar;

// While the chat is open, the downloaded model stands in for the scene's own character.
public sealed partial class AumiAvatarController
{
    private const float BindSecondsWithModel = 8f;
    private const float BindSecondsWithoutModel = 3f;

    private SceneObject? _sceneModel;
    private bool _sceneModelWasActive;

    /// <summary>The scene's character, hidden while the model is on its way so that the two are never seen to swap.</summary>
    private SceneObject? _earlyHidden;

    private Routine? _sceneBind;

    /// <summary>On while the chat is open. Off gives the scene its character back.</summary>
    public void SetRendering(bool on)
    {
        _renderOn = on;
        // A binding still waiting from an earlier call could otherwise swap the model in after
        // rendering was switched off.
        StopRoutine(_sceneBind);
        if (on)
        {
            _sceneBind = StartRoutine(BindSceneWhenReady());
        }
        else
        {
            ExitSceneMode();
            RestoreEarlyHidden();
        }

        _cam.Alive()?.On = on;
    }

    private IEnumerator BindSceneWhenReady()
    {
        var expectsModel = _glbRoot != null || AumiGameBridge.LocalAvatarPath() is not "";
        // Only an active character is hidden early, so RestoreEarlyHidden can switch it on again
        // without asking how it was.
        if (expectsModel && _sceneModel == null && _earlyHidden == null && FindSceneCharacter() is { ActiveSelf: true } character)
        {
            character.SetActive(false);
            _earlyHidden = character;
        }

        var limit = expectsModel ? BindSecondsWithModel : BindSecondsWithoutModel;
        for (var elapsed = 0f; elapsed < limit; elapsed += GameClock.RealDelta)
        {
            // Three ways to stop or go on: a swap already in force ends the wait, a loaded model
            // tries to enter, and without a model the wait goes on only if one is expected.
            if (_sceneModel != null || (_glbRoot != null ? TryEnterSceneMode(_glbRoot) : !expectsModel))
            {
                yield break;
            }

            yield return null;
        }

        RestoreEarlyHidden();
        EngineLog.Info("[AumiChat] scene character not found within 3s of opening — portrait rig mode");
        // The model may still be inactive at this point, so it is shown where it stands.
        if (_glbRoot != null && !_glbRoot.ActiveSelf && _renderOn)
        {
            _glbRoot.SetActive(true);
            Play(Idle);
            FrameRigCameraOnHead();
        }
    }

    private bool TryEnterSceneMode(SceneObject model)
    {
        if (FindSceneCharacter() is not { } character)
        {
            return false;
        }

        _sceneModel = character;
        _sceneModelWasActive = character.ActiveSelf;
        // It was active until BindSceneWhenReady hid it, so ActiveSelf has just read false. The
        // true state is noted for ExitSceneMode, and the early mark is cleared because that method
        // now restores the character.
        if (character == _earlyHidden)
        {
            _sceneModelWasActive = true;
            _earlyHidden = null;
        }

        model.Placement.SetPose(character.Placement.Position, character.Placement.Rotation);
        model.Placement.LocalScale = character.Placement.WorldScale;
        SetLayerRecursive(model, character.Layer);
        model.SetActive(true);
        character.SetActive(false);
        // Without a scene camera the swap is undone, and false lets the caller try again on the
        // next frame.
        if (!TrySceneCamera())
        {
            ExitSceneMode();
            return false;
        }

        EngineLog.Info("[AumiChat] cloud model placed in scene (scene lighting + camera)");
        CacheViewCameraDefaults();
        if (_danceCamT != null)
        {
            EngineLog.Info($"[AumiChat] dance camera wired: {_danceCamT.Name}");
        }

        Play(Idle);
        return true;
    }

    private SceneObject? FindSceneCharacter()
    {
        var name = AumiChatConfig.SceneAvatarName;
        var named = name is ""
            ? null
            : Placement.Parent.Alive()?.Owner.Walk(inactive: true).FirstOrDefault(item => item.Name == name) ?? Finder.FindActive(name);
        // Without a match by name, the nearest "Rivir" object at or above a skinned mesh is taken:
        // a mesh "Body" under "rivir_01" yields "rivir_01". Anything within this avatar is passed
        // over, so the downloaded model can't be taken for the character it replaces.
        return named ?? Finder.All<SkinnedRenderer>(inactive: true).Select(mesh => RivirAbove(mesh.Placement)).OfType<SceneObject>()
            .FirstOrDefault(found => !found.Placement.IsWithin(Placement));

        static SceneObject? RivirAbove(Placement? node) =>
            node is null || node.Name.StartsWith("Rivir", StringComparison.OrdinalIgnoreCase) ? node?.Owner : RivirAbove(node.Parent);
    }

    private void ExitSceneMode()
    {
        if (_sceneModel == null)
        {
            return;
        }

        ForgetDanceCamera();
        _sceneModel.Alive()?.SetActive(_sceneModelWasActive);
        _sceneModel = null;
        if (_glbRoot != null)
        {
            _glbRoot.Placement.SetLocal(ModelPosition, Quaternion.Identity, Vector3.One);
            SetLayerRecursive(_glbRoot, AumiChatConfig.AvatarLayer);
            // SetRendering(false) has cleared _renderOn before it gets here, so the model is
            // hidden; after a failed camera search it is still set, and the model stays visible
            // for the rig camera.
            _glbRoot.SetActive(_renderOn);
        }

        CreateRigCamera();
        FrameRigCameraOnHead();
    }

    private void RestoreEarlyHidden()
    {
        if (_earlyHidden != null && _earlyHidden != _sceneModel)
        {
            _earlyHidden.SetActive(true);
        }

        _earlyHidden = null;
    }
}
