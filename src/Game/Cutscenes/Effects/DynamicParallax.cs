namespace Game.Cutscenes.Effects;

/// <summary>Layers of scenery that lag behind a camera travelling along x, and are moved on when it has left them behind.</summary>
public sealed class DynamicParallax : Component
{
    public ParallaxLayer[] layers = [];

    /// <summary>None: the main camera.</summary>
    public Camera? mainCamera;

    private Vector3 _previousCameraPos;

    public void SetLayerActive(int layerIndex, bool state)
    {
        if (layers.ElementAtOrDefault(layerIndex) is { } layer)
        {
            layer.isActive = state;
            layer.layerTransform.Alive()?.Owner.SetActive(state);
        }
    }

    protected override void OnFirstFrame() => _previousCameraPos = mainCamera.Alive()?.Placement.Position ?? default;

    protected override void OnFrame()
    {
        // A place can be there before the camera of its day, and outlive it.
        if (mainCamera == null)
        {
            mainCamera = Cameras.Main;
            OnFirstFrame();
        }

        if (mainCamera == null)
        {
            return;
        }

        var camera = mainCamera.Placement.Position;
        foreach (var layer in layers)
        {
            if (layer.isActive && layer.layerTransform.Alive() is { } scenery)
            {
                scenery.Position += Vector3.UnitX * ((camera.X - _previousCameraPos.X) * layer.parallaxSpeed);
                var lag = camera.X - scenery.Position.X;
                if (MathF.Abs(lag) > layer.layerWidth)
                {
                    Recycle(layer, scenery, lag >= 0f ? layer.layerWidth : -layer.layerWidth);
                }
            }
        }

        _previousCameraPos = camera;
    }

    private void Recycle(ParallaxLayer layer, Placement scenery, float step)
    {
        scenery.Position += Vector3.UnitX * step;
        if (layer.replacementLayers is { Length: > 0 } templates)
        {
            var next = Things.Clone(templates[layer.nextReplacementIndex], scenery.Position, Quaternion.Identity, Placement);
            Things.Destroy(scenery.Owner);
            layer.layerTransform = next.Placement;
            layer.nextReplacementIndex = (layer.nextReplacementIndex + 1) % templates.Length;
        }
    }

    public sealed class ParallaxLayer
    {
        public Placement? layerTransform;

        /// <summary>0 stays in the world, 1 travels with the camera.</summary>
        public float parallaxSpeed;

        /// <summary>The length after which its scenery repeats, and how far it may lag.</summary>
        public float layerWidth;

        /// <summary>Each time that it is moved on, it becomes the next of these.</summary>
        public SceneObject[] replacementLayers = [];

        public bool isActive = true;
        public int nextReplacementIndex;
    }
}
