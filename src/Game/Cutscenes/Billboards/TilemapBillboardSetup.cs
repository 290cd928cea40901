/*
 * Keeps a billboard material in step with the fields set here and puts it on the TilemapRenderer
 * of the same object. Apply makes the material if none is alive, while OnEnabled only reuses one
 * that exists, so without an earlier Apply or an authored material enabling the component changes
 * nothing. Both go through Sync, which copies the fields over; Revert takes the material off the
 * renderer.
 */
namespace GameAssets.Shaders;

/// <summary>Has the tiles of the map beside it drawn facing the camera, where they are painted.</summary>
[Needs(typeof(Tilemap))]
public sealed class TilemapBillboardSetup : Component
{
    public const string ShaderName = Engine.Rendering.Shaders.Billboard;

    /// <summary>None: <see cref="Apply"/> makes one.</summary>
    public Material? billboardMaterial;

    public Colour tintColor = Colour.White;
    public SurfaceType surfaceMode = SurfaceType.Cutout;
    public float alphaCutoff = 0.5f;

    /// <summary>The pictures stay upright.</summary>
    public bool lockYAxis;

    public enum SurfaceType
    {
        Opaque = 0,
        Cutout = 1,
        Transparent = 2,
    }

    /// <summary>
    /// A material that is still alive is reused, so calling this again after changing a field
    /// writes the new values into the same one.
    /// </summary>
    public void Apply()
    {
        if (Owner.Get<TilemapRenderer>() is not { } renderer)
        {
            EngineLog.Warning($"[TilemapBillboardSetup] '{Name}' has no TilemapRenderer.");
            return;
        }

        billboardMaterial = billboardMaterial.Alive() ?? Engine.Rendering.Shaders.NewMaterial(ShaderName, $"TilemapBillboard_{Name}");
        if (billboardMaterial is null)
        {
            EngineLog.Error($"[TilemapBillboardSetup] Shader '{ShaderName}' not found. Make sure the shader file is in the project.");
            return;
        }

        Sync(billboardMaterial);
        renderer.Material = billboardMaterial;
        EngineLog.Info("[TilemapBillboardSetup] Billboard material applied and saved.");
    }

    /// <summary>
    /// The field billboardMaterial is kept, so the next time the component is enabled, OnEnabled
    /// puts it back on the renderer.
    /// </summary>
    public void Revert()
    {
        if (Owner.Get<TilemapRenderer>() is { } renderer)
        {
            renderer.Material = null;
            EngineLog.Info("[TilemapBillboardSetup] Reverted to default material.");
        }
    }

    // Documents are edited as text, so this is the first moment at which their values can reach the material.
    protected override void OnEnabled()
    {
        if (billboardMaterial != null && Owner.Get<TilemapRenderer>() is { } renderer)
        {
            Sync(billboardMaterial);
            renderer.Material = billboardMaterial;
        }
    }

    private void Sync(Material material)
    {
        material.Colour = tintColor;
        material.Numbers[ShaderNames.Cutoff] = alphaCutoff;
        material.SetSwitch(ShaderNames.LockY, lockYAxis);
        // A number outside the enum, such as 3, leaves the material's surface as it was; without
        // this test the last arm would make it transparent.
        if (Enum.IsDefined(surfaceMode))
        {
            material.Surface = surfaceMode switch
            {
                SurfaceType.Opaque => Surface.Opaque,
                SurfaceType.Cutout => Surface.Cutout,
                _ => Surface.Transparent,
            };
        }
    }
}
