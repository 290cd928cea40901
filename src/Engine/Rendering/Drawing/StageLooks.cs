/*
 * Boils down lights, settings and meshes to hashes, and gives the boxes in the world that they can
 * affect. A caller that compares a hash with an earlier one learns whether something changed, and
 * the box from ReachOf tells where. The private Add methods feed materials and their values into a
 * hash that is under way. Nothing is remembered here between calls, and since HashCode is seeded
 * anew in each process, the results must not be stored beyond a run.
 */
using Engine.Ui.Painting;

namespace Engine.Rendering.Drawing;

/// <summary>Hashes of all that the painters read, by which a <see cref="ChangeWatch"/> tells what has changed.</summary>
internal static class StageLooks
{
    /// <summary>Faces and other shapes move a vertex by less than this, in metres.</summary>
    private const float ShapeReach = 0.03f;

    /// <summary>No lamp drives another from a mesh, so that each changes nothing beyond its range.</summary>
    public static bool LampsKeepApart => Stage.Current.Lights.Count <= Lighting.MostLamps;

    /// <summary>Light, fog and sky, but for lamps that keep apart.</summary>
    public static int OfLight(SceneSettings settings)
    {
        var hash = default(HashCode);
        hash.Add((settings.KeyDirection, settings.KeyColour, settings.KeyIntensity, settings.Lamps, settings.WindowWash));
        hash.Add((settings.AmbientMode, settings.AmbientSky, settings.AmbientEquator, settings.AmbientGround, settings.AmbientIntensity));
        hash.Add((settings.RimDirection, settings.RimColour, settings.RimIntensity, settings.SunDirection, settings.SunSize));
        hash.Add((settings.FogOn, settings.FogMode, settings.FogColour, settings.FogStart, settings.FogEnd, settings.FogDensity));
        hash.Add(ShaderGlobals.Get(ShaderNames.Flashback));
        Add(ref hash, settings.SkyMaterial);
        foreach (var stop in settings.Sky)
        {
            hash.Add(stop);
        }

        // A sun lights everything, so it belongs to the whole picture's hash. Lamps join it once
        // the stage has more lights than MostLamps, suns included, for then a change to one lamp
        // can alter which others light a mesh far away.
        foreach (var light in Stage.Current.Lights)
        {
            if (light.Kind == LightKind.Sun || !LampsKeepApart)
            {
                hash.Add(Of(light));
            }
        }

        return hash.ToHashCode();
    }

    /// <summary>
    /// A sun counts by its direction and any other light by its position, so moving a sun without
    /// turning it, or turning a lamp on the spot, changes nothing.
    /// </summary>
    public static int Of(Light light) => HashCode.Combine(
        light.Kind == LightKind.Sun ? light.Placement.Forward : light.Source,
        light.Kind, light.Colour, light.Intensity, light.Range, light.Glow, light.LayerMask);

    /// <summary>
    /// A cube around the light, as far to each side as the larger of range and glow. With range 4
    /// and glow 1, a lamp at x = 10 reaches from 6 to 14.
    /// </summary>
    public static Bounds ReachOf(Light light)
    {
        var reach = new Vector3(MathF.Max(light.Range, light.Glow));
        return Bounds.Empty.With(light.Source - reach).With(light.Source + reach);
    }

    /// <summary>
    /// Takes in what shapes the mesh, where it stands and how it is painted. The mesh's version
    /// stands for its vertices, which would be far too many to hash.
    /// </summary>
    public static int Of(MeshRenderer renderer, Mesh mesh)
    {
        var hash = default(HashCode);
        hash.Add((mesh.InstanceId, mesh.Version, renderer.Shadows, renderer.Placement.ToWorld));
        if (renderer is SkinnedRenderer skinned)
        {
            hash.Add(skinned.ShapeVersion);
            // A pose can change while the renderer itself stays put, so the bones count one by
            // one. A destroyed bone adds a blank matrix, so losing it shows as a change.
            foreach (var bone in skinned.Bones)
            {
                hash.Add(bone is { IsDestroyed: false } ? bone.ToWorld : default);
            }
        }

        foreach (var material in renderer.Materials)
        {
            Add(ref hash, material);
        }

        if (renderer.Overrides is { } own)
        {
            Add(ref hash, own.Numbers, own.Colours, own.Textures);
        }

        return hash.ToHashCode();
    }

    /// <summary>A box in the world that holds all of it. For a person it is far tighter than the one that culling uses.</summary>
    public static Bounds ReachOf(MeshRenderer renderer, Mesh mesh)
    {
        // Without a skin or bind poses there are no bone boxes to place, so the renderer's own
        // bounds serve.
        if (renderer is not SkinnedRenderer skinned || mesh.BindPoses.Length == 0)
        {
            return DrawList.Swept(renderer, renderer.Bounds);
        }

        var reach = Bounds.Empty;
        for (var bone = 0; bone < mesh.BoneBounds.Length; bone++)
        {
            // A bone with an empty box has nothing to add to the reach.
            if (mesh.BoneBounds[bone] != Bounds.Empty)
            {
                var part = mesh.BoneBounds[bone].Transformed(skinned.SkinMatrix(bone));
                reach = reach.With(part.Min).With(part.Max);
            }
        }

        // If no bone had a box, the renderer's bounds stand in. Otherwise a margin is added, since
        // shapes can push vertices out of the boxes that follow the bones.
        return reach == Bounds.Empty ? renderer.Bounds : reach.Grown(ShapeReach);
    }

    /// <summary>
    /// A missing or destroyed material adds nothing to the hash.
    /// </summary>
    private static void Add(ref HashCode hash, Material? material)
    {
        if (material is { IsDestroyed: false })
        {
            hash.Add((material.InstanceId, material.DrawOrder, material.Switches.Count));
            Add(ref hash, material.Numbers, material.Colours, material.Textures);
        }
    }

    /// <summary>
    /// Reads the values in the dictionaries' own order, so a material that nobody touches gives the
    /// same hash at every look.
    /// </summary>
    private static void Add(
        ref HashCode hash, Dictionary<string, float> numbers, Dictionary<string, Colour> colours, Dictionary<string, IPictureSource?> pictures)
    {
        foreach (var number in numbers.Values)
        {
            hash.Add(number);
        }

        foreach (var colour in colours.Values)
        {
            hash.Add(colour);
        }

        foreach (var picture in pictures.Values)
        {
            // Number and colour are fixed here, so the picture alone makes the difference.
            hash.Add(PaintedLook.Of(0, Colour.White, picture));
        }
    }
}
