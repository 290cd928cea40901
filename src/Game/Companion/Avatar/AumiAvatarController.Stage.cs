/*
 * Sets up what shows and sounds her: the render target, a light for her layer, the sound source
 * and one camera that draws into the target. SetupCameraAndAudio always starts with the portrait
 * rig; TrySceneCamera may then swap it for a copy of the scene's camera. Once the final camera
 * stands, CacheViewCameraDefaults records its view and looks for a dance camera. From then on
 * UpdateViewCamera blends between those two views as the clips change.
 */
using System.Collections;

namespace Game.Companion.Avatar;

// What films her: a portrait rig of her own, or a copy of the scene's camera, which steps back when she dances.
public sealed partial class AumiAvatarController
{
    private const float RigDistance = 2.6f;
    private const float BlendSeconds = 0.45f;

    private bool _renderOn;
    private Camera? _cam;
    private Placement? _danceCamT;
    private View _defaultView;
    private bool _onDanceCam;
    private Routine? _camBlend;

    /// <summary>Her picture; there once loading has ended. A scene fills its upper 45 %, the portrait rig all of it.</summary>
    public RenderTarget? Output { get; private set; }

    private void SetupCameraAndAudio()
    {
        Output = new RenderTarget(768, 1152) { Name = "AUMI_RT" };
        CreateRigCamera();

        var light = new SceneObject("AUMI_Light", Placement).Add<Light>();
        light.Kind = LightKind.Sun;
        light.Colour = Colour.White;
        light.Intensity = 0.3f;
        light.LayerMask = 1 << AumiChatConfig.AvatarLayer;
        light.Placement.Rotation = Rotations.Euler(35f, 200f, 0f);

        _voice = Owner.Add<SoundSource>();
        _voice.Mute = _isMuted;
    }

    /// <summary>
    /// The old camera goes at once, before its successor exists, and the new one takes over the
    /// on/off state, so a swap never turns filming on or off.
    /// </summary>
    private Camera ReplaceCamera(string name)
    {
        Things.DestroyNow(_cam.Alive()?.Owner);
        if (_renderOn)
        {
            // A closing chat fades out with her last picture.
            Output?.Clear();
        }

        _cam = new SceneObject(name, Placement).Add<Camera>();
        _cam.On = _renderOn;
        return _cam;
    }

    private void CreateRigCamera()
    {
        var camera = ReplaceCamera("AUMI_Camera");
        // The camera stands in front of her on +Z and is turned by 180 degrees to look back at
        // her.
        camera.Placement.SetLocal(new Vector3(0f, 1.27f, RigDistance), Rotations.Euler(3f, 180f, 0f), Vector3.One);
        camera.FieldOfView = 32f;
        camera.FramedAspect = 0f;
        camera.Background = CameraBackground.Colour;
        camera.LayerMask = 1 << AumiChatConfig.AvatarLayer;
        camera.Target = Output;
    }

    private void FrameRigCameraOnHead()
    {
        if (_cam != null && _head != null && _sceneModel == null)
        {
            // The camera is placed relative to the controller, so the head's world position is
            // converted first. X stays 0: a head at (0.05, 1.4, 0.1) puts the camera at (0, 1.42,
            // 2.7).
            var head = Placement.PointFromWorld(_head.Position);
            _cam.Placement.LocalPosition = new Vector3(0f, head.Y + 0.02f, head.Z + RigDistance);
        }
    }

    private bool TrySceneCamera()
    {
        if (AumiChatConfig.SceneCameraName is "")
        {
            EngineLog.Error("rivir chat camera not found");
            return false;
        }

        // ReplaceCamera is called only after this search succeeds, so on failure the rig camera
        // stays in use.
        if (Finder.FindActive(AumiChatConfig.SceneCameraName)?.Get<Camera>() is not { } original)
        {
            return false;
        }

        var camera = ReplaceCamera("AUMI_SceneViewCam");
        // The copy comes first, so that the settings below win over copied ones; the layer mask
        // even starts from the copied value and only loses the UI layer.
        camera.CopyFrom(original);
        camera.Viewport = new Rect(0f, 0.55f, 1f, 1f);
        camera.Target = Output;
        camera.LayerMask &= ~(1 << Layers.UI);
        return true;
    }

    /// <summary>
    /// Call it while the camera stands at its normal view, because the pose it has now becomes the
    /// one to return to. Without a dance camera _danceCamT stays null and UpdateViewCamera does
    /// nothing.
    /// </summary>
    private void CacheViewCameraDefaults()
    {
        ForgetDanceCamera();
        if (_cam != null)
        {
            _defaultView = View.Of(_cam.Placement, _cam.FieldOfView);
            _danceCamT = Finder.FindActive("V_cams")?.Placement.Find("Dance_Camera") ?? Finder.FindActive("Dance_Camera")?.Placement;
        }
    }

    private void ForgetDanceCamera()
    {
        StopRoutine(_camBlend);
        _danceCamT = null;
        _onDanceCam = false;
    }

    private void UpdateViewCamera(string clip)
    {
        // Only a change between dancing and not dancing gets past this; one dance clip after
        // another leaves the view alone.
        if (_sceneModel == null || _cam == null || _danceCamT == null || IsDance(clip) == _onDanceCam)
        {
            return;
        }

        _onDanceCam = IsDance(clip);
        var target = _onDanceCam
            ? View.Of(_danceCamT, _danceCamT.Owner.Get<Camera>()?.FieldOfView ?? _defaultView.FieldOfView)
            : _defaultView;
        // Two blends would both write to the same camera. The new one starts from wherever the old
        // one stopped, so nothing jumps.
        StopRoutine(_camBlend);
        _camBlend = StartRoutine(BlendViewCamera(_cam, target));
    }

    private static IEnumerator BlendViewCamera(Camera camera, View target)
    {
        var start = View.Of(camera.Placement, camera.FieldOfView);
        // With frames of 0.1 s, t grows by about 0.22, which gives five eased poses before the
        // exact target is set below. The camera is checked again each time because ReplaceCamera
        // may destroy it between frames.
        for (var t = 0f; t < 1f && camera != null; t += GameClock.RealDelta / BlendSeconds)
        {
            start.Towards(target, Maths.SmoothStep(t)).PutOn(camera);
            yield return null;
        }

        if (camera != null)
        {
            target.PutOn(camera);
        }
    }

    private readonly record struct View(Vector3 Position, Quaternion Rotation, float FieldOfView)
    {
        public static View Of(Placement spot, float fieldOfView) => new(spot.Position, spot.Rotation, fieldOfView);

        public View Towards(View other, float share) => new(
            Vector3.Lerp(Position, other.Position, share),
            Quaternion.Slerp(Rotation, other.Rotation, share),
            float.Lerp(FieldOfView, other.FieldOfView, share));

        public void PutOn(Camera camera)
        {
            camera.Placement.SetPose(Position, Rotation);
            camera.FieldOfView = FieldOfView;
        }
    }
}
