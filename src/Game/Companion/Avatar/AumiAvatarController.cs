/*
 * Brings her body to life in one coroutine. Load picks a file, imports it, builds the model under
 * this object, equips it and starts the idle clip; a frame later it frames the head and sets
 * IsReady. If there is no source, or the import or the build fails, it goes to SceneFallbackMode,
 * which sets IsReady too. The imported model is kept in _gltf until OnDestroyed frees it.
 */
using System.Collections;

namespace Game.Companion.Avatar;

/// <summary>
/// Her body. It loads the downloaded model, films it into <see cref="Output"/> and makes it perform. Without a model it films
/// the scene's own character and only plays the voice. Everything it makes lies under its object and goes with it.
/// </summary>
public sealed partial class AumiAvatarController : Component
{
    /// <summary>The fewest shapes of a mesh that is taken for a face.</summary>
    private const int FaceShapes = 50;

    private static readonly Vector3 ModelPosition = new(0f, 0.08f, 0f);

    /// <summary>
    /// Owned here. The clip player reads its clips from it, so it must live as long as the body
    /// does.
    /// </summary>
    private Model? _gltf;
    private SceneObject? _glbRoot;
    private Placement? _head;
    private ClipPlayer? _anim;
    private AumiPoseEngine? _pose;
    private AumiFaceDriver? _faceDriver;

    /// <summary>Without a model: the face of the scene's own character, whose mouth goes along with the voice.</summary>
    private Face? _sceneFace;

    /// <summary>Loading has ended, with or without a model.</summary>
    public bool IsReady { get; private set; }

    /// <summary>Run it once, on any component. It ends quietly when the controller is destroyed meanwhile.</summary>
    public IEnumerator Load()
    {
        if (ModelSource() is not { } source)
        {
            SceneFallbackMode();
            yield break;
        }

        var import = Model.LoadFileAsync(source);
        yield return import;
        // The controller was destroyed during the import. OnDestroyed can free only what is in
        // _gltf, so a model that arrives now has to be destroyed here.
        if (IsMarked)
        {
            Things.Destroy(import.IsCompletedSuccessfully ? import.GetAwaiter().GetResult() : null);
            yield break;
        }

        // TakeImport must come first, since Instantiate builds from the _gltf it stores.
        if (!TakeImport(import) || Instantiate() is not { } root)
        {
            SceneFallbackMode();
            yield break;
        }

        Equip(root);
        Play(Idle);
        // The frame in between lets the idle clip pose her before the head's position is read. She
        // may be destroyed in that time, hence the second check.
        yield return null;
        if (!IsMarked)
        {
            FrameRigCameraOnHead();
            IsReady = true;
        }
    }

    protected override void OnDestroyed()
    {
        ReleaseVoiceClip();
        Things.Destroy(Output);
        Things.Destroy(_gltf);
        _gltf = null;
    }

    /// <summary>
    /// The downloaded file wins. After it, a set addressable key gives null even if a GLB path is
    /// set as well. The last path is not tested for existence; a missing file shows up as a failed
    /// import.
    /// </summary>
    private static string? ModelSource()
    {
        if (File.Exists(AumiGameBridge.LocalAvatarPath()))
        {
            return AumiGameBridge.LocalAvatarPath();
        }

        if (AumiChatConfig.AvatarAddressableKey is not "")
        {
            EngineLog.Warning("[AumiChat] loading the avatar by addressable key is not available in this build — scene fallback");
            return null;
        }

        return AumiChatConfig.AvatarGlbPath is "" ? null : Path.Combine(Files.Data ?? "", AumiChatConfig.AvatarGlbPath);
    }

    private static void SetLayerRecursive(SceneObject root, int layer)
    {
        // Inactive parts are included, because the rig camera and the light see this one layer
        // only and a part switched on later would stay invisible.
        foreach (var item in root.Walk(inactive: true))
        {
            item.Layer = layer;
        }
    }

    /// <summary>
    /// An exact "head" in any case wins, otherwise the first name containing it without "top": of
    /// "HeadTop_End" and "Bip_Head" the second is taken. With null the rig camera keeps its preset
    /// height.
    /// </summary>
    private static Placement? FindHead(SceneObject root)
    {
        var heads = root.Walk(inactive: false).Where(node => node.Name.Contains("head", StringComparison.OrdinalIgnoreCase)).ToList();
        var head = heads.Find(node => node.Name.Equals("head", StringComparison.OrdinalIgnoreCase))
            ?? heads.Find(node => !node.Name.Contains("top", StringComparison.OrdinalIgnoreCase));
        return head?.Placement;
    }

    /// <summary>
    /// Call it only when the task has ended, so that reading the result does not block.
    /// </summary>
    private bool TakeImport(Task<Model> import)
    {
        if (import.IsCompletedSuccessfully)
        {
            _gltf = import.GetAwaiter().GetResult();
            return true;
        }

        EngineLog.Error($"[AumiChat] GLB import threw: {import.Exception?.InnerException?.Message}");
        EngineLog.Error("[AumiChat] GLB load failed — scene fallback");
        return false;
    }

    private SceneObject? Instantiate()
    {
        var root = new SceneObject("AUMI_Model", Placement);
        root.Placement.LocalPosition = ModelPosition;
        try
        {
            _gltf?.BuildBare(root);
            return root;
        }
        catch (Exception failure)
        {
            // A build that fails halfway may leave parts under the root, so all of it goes.
            Things.Destroy(root);
            EngineLog.Error($"[AumiChat] GLB instantiate threw: {failure.Message}");
            EngineLog.Error("[AumiChat] GLB instantiate failed — scene fallback");
            return null;
        }
    }

    private void Equip(SceneObject root)
    {
        _glbRoot = root;
        SetLayerRecursive(root, AumiChatConfig.AvatarLayer);
        _head = FindHead(root);
        _anim = root.Add<ClipPlayer>();
        _anim.Clips = _gltf;
        foreach (var clip in _anim.AllClips)
        {
            _anim[clip.Name]?.Wrap = clip.Name is Idle or Talking or "relax" ? ClipWrap.Loop : ClipWrap.Hold;
        }

        var meshes = root.AllInChildren<SkinnedRenderer>();
        FindBlinkShape(meshes);
        // The engine notes the hips' position as it is made, so this must happen before Load
        // starts the first clip.
        _pose = Assets.Load<TextAsset>(AumiPoseAtlas.Address) is { } atlas ? AumiPoseEngine.TryCreate(root, atlas.Text) : null;
        // This creates _voice, which the face driver below is given.
        SetupCameraAndAudio();
        if (meshes.Find(mesh => mesh.Mesh?.Shapes.Count >= FaceShapes) is { } face)
        {
            AttachFaceDriver(face);
        }
    }

    private void AttachFaceDriver(SkinnedRenderer face)
    {
        var driver = Owner.Add<AumiFaceDriver>();
        if (driver.Init(face, _voice))
        {
            _faceDriver = driver;
            EngineLog.Info("[AumiChat] face driver active (lip sync + expressions)");
        }
        else
        {
            Things.Destroy(driver);
        }
    }

    /// <summary>
    /// The rig camera is made first and stays if no scene camera is found, so there is a picture
    /// source in both cases.
    /// </summary>
    private void SceneFallbackMode()
    {
        SetupCameraAndAudio();
        _sceneFace = FindSceneCharacter()?.Get<Face>();
        if (TrySceneCamera())
        {
            EngineLog.Info("[AumiChat] scene camera mirrored into chat viewport");
        }

        EngineLog.Info("[AumiChat] avatar model not downloaded yet — voice-only mode");
        IsReady = true;
    }
}
