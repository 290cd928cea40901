namespace Engine.Rendering;

/// <summary>Everything that is live and has a part in the 3D picture, in the order it was enabled.</summary>
internal sealed class Stage
{
    public static Stage Current => Session.State<Stage>();

    public List<MeshRenderer> Renderers { get; } = [];

    public List<Light> Lights { get; } = [];

    public List<BlobShadow> Blobs { get; } = [];

    public List<ISoftQuadSource> QuadSources { get; } = [];

    public List<Camera> Cameras { get; } = [];

    public List<VirtualCamera> VirtualCameras { get; } = [];

    public List<Atmosphere> Atmospheres { get; } = [];

    public SceneSettings Settings { get; } = new();
}
