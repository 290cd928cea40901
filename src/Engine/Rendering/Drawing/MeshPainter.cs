/*
 * Draws a run of mesh sections in the order given. For each item, Draw finds the texture, picks a
 * shader variant through Use, calls Place if the renderer or program has changed, lets Dress set
 * the material's state, and issues the draw call. Programs are kept by variant together with the
 * number of the view whose scene values they hold. Matrices, lights and the bound mesh carry over
 * between items, so sections of one renderer are cheapest side by side.
 */
using Engine.Hosting;
using Silk.NET.OpenGL;

namespace Engine.Rendering.Drawing;

/// <summary>Draws mesh sections with the toon shader.</summary>
internal sealed class MeshPainter(GraphicsDevice device, View view, TextureCache textures)
{
    // By the numbers of BlendFactor.
    private static readonly BlendingFactor[] Factors =
    [
        BlendingFactor.Zero, BlendingFactor.One, BlendingFactor.DstColor, BlendingFactor.SrcColor, BlendingFactor.OneMinusDstColor,
        BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcColor, BlendingFactor.DstAlpha, BlendingFactor.OneMinusDstAlpha,
        BlendingFactor.SrcAlphaSaturate, BlendingFactor.OneMinusSrcAlpha,
    ];

    private readonly GL _gl = device.Gl;
    /// <summary>
    /// Indexed by the flags of Variant: five flags make 32 combinations, so another flag needs a
    /// longer array.
    /// </summary>
    private readonly (ShaderProgram? Program, long View)[] _variants = new (ShaderProgram?, long)[32];
    private readonly Vector4[] _boneRows = new Vector4[3 * Mesh.MostBones];

    /// <summary>
    /// The names matter as well as the numbers, since Use hands them in capitals to the shader
    /// program.
    /// </summary>
    [Flags]
    private enum Variant
    {
        Plain = 0,
        Skin = 1,
        Texture = 2,
        Cutout = 4,
        Coarse = 8,
        Billboard = 16,
    }

    public unsafe void Draw(ReadOnlySpan<DrawItem> items, RehearsalPace pace)
    {
        (MeshRenderer?, ShaderProgram?) prepared = default;
        foreach (ref readonly var item in items)
        {
            // When the pace refuses a step, the remaining items are left undrawn.
            if (!pace.TakesStep())
            {
                break;
            }

            var renderer = item.Renderer;
            var material = item.Material;
            var card = renderer.CardOf(item.Section);
            // The card's picture goes before the renderer's override, and that before the
            // material's own texture.
            var picture = card.Picture
                ?? renderer.Overrides?.Textures.GetValueOrDefault(ShaderNames.Texture)
                ?? material.Textures.GetValueOrDefault(ShaderNames.Texture);
            var region = picture.Alive() is { } source ? textures.Bind(source) : null;
            // A skinned renderer whose mesh has no bind poses is placed like a rigid one.
            var isSkinned = renderer is SkinnedRenderer && item.Mesh.BindPoses.Length > 0;
            var variant = (region is null ? 0 : Variant.Texture) | (material.Switches.Contains(ShaderNames.AlphaTest) ? Variant.Cutout : 0);
            var isBillboard = region is not null && !isSkinned && material.Shader == Shaders.Billboard;
            variant |= isBillboard ? Variant.Billboard : 0;
            // Coarse light is only for sections without texture, cutout or billboard; skin may be
            // added to it. A coarse skinned section gives 8 + 1 = 9, a textured one 2 + 1 = 3
            // whether coarse or not.
            var shader = Use((variant == Variant.Plain && item.IsLitCoarsely ? Variant.Coarse : variant) | (isSkinned ? Variant.Skin : 0));
            // Uniforms belong to a program, so the same renderer must be placed again when its
            // next section uses another variant.
            if (prepared != (renderer, shader))
            {
                prepared = (renderer, shader);
                Place(shader, item, isSkinned);
            }

            if (region is { } part)
            {
                shader.Set("u_region", part);
            }

            if (isBillboard)
            {
                shader.Set("u_card", new Vector3(card.Size, material.Switches.Contains(ShaderNames.LockY) ? 1f : 0f));
                shader.Set("u_camera_right", view.Camera.Placement.Right);
                shader.Set("u_camera_up", view.Camera.Placement.Up);
            }

            Dress(shader, item, isSkinned);
            var section = item.Mesh.Sections[item.Section];
            // The offset is in bytes: a section that starts at index 36 begins at byte 144.
            _gl.DrawElements(
                PrimitiveType.Triangles, (uint)section.Count, DrawElementsType.UnsignedInt, (void*)(section.Start * sizeof(int)));
        }

        _gl.Disable(EnableCap.CullFace);
    }

    /// <summary>
    /// An override wins even when it is 0; the fallback is used only if neither renderer nor
    /// material has the number.
    /// </summary>
    private static float Number(in DrawItem item, string name, float otherwise) =>
        item.Renderer.Overrides is { } overrides && overrides.Numbers.TryGetValue(name, out var own)
            ? own
            : item.Material.Numbers.GetValueOrDefault(name, otherwise);

    /// <summary>
    /// The number is cut to an integer and held within the table, so 5 gives SrcAlpha and anything
    /// above 10 gives OneMinusSrcAlpha.
    /// </summary>
    private static BlendingFactor Factor(in DrawItem item, string name, BlendFactor otherwise) =>
        Factors[Math.Clamp((int)Number(item, name, (float)otherwise), 0, Factors.Length - 1)];

    private ShaderProgram Use(Variant variant)
    {
        ref var entry = ref _variants[(int)variant];
        // Built on first use. Skin with Texture becomes the two names SKIN and TEXTURE.
        entry.Program ??= new ShaderProgram(device, "toon", "toon", variant.ToString().ToUpperInvariant().Split(", "));
        entry.Program.Use();
        if (entry.View != view.Number)
        {
            entry.View = view.Number;
            Lighting.WriteScene(entry.Program, view);
        }

        return entry.Program;
    }

    private void Place(ShaderProgram shader, in DrawItem item, bool isSkinned)
    {
        var skinned = item.Renderer as SkinnedRenderer;
        var toWorld = item.Renderer.Placement.ToWorld;
        if (isSkinned && skinned is not null)
        {
            var count = Math.Min(item.Mesh.BindPoses.Length, Mesh.MostBones);
            for (var bone = 0; bone < count; bone++)
            {
                // The transpose moves the translation into the W of the first three rows, and the
                // fourth row of an affine matrix needs no sending. A move by (1, 2, 3) gives (1,
                // 0, 0, 1), (0, 1, 0, 2) and (0, 0, 1, 3).
                var rows = Matrix4x4.Transpose(skinned.SkinMatrix(bone));
                (_boneRows[3 * bone], _boneRows[(3 * bone) + 1], _boneRows[(3 * bone) + 2]) = (rows.X, rows.Y, rows.Z);
            }

            shader.SetAffine("u_bones", _boneRows.AsSpan(0, 3 * count));
        }
        else
        {
            shader.Set("u_model", toWorld);
            // The inverse transpose keeps normals perpendicular under uneven scale; a matrix
            // without an inverse, as with a scale of 0, is used as it is.
            shader.Set("u_normals", Matrix4x4.Invert(toWorld, out var inverse) ? Matrix4x4.Transpose(inverse) : toWorld);
        }

        // A mirrored placement, such as a scale of (-1, 1, 1), reverses the winding, so the front
        // face is swapped to keep culling the back.
        _gl.FrontFace(toWorld.GetDeterminant() < 0f ? FrontFaceDirection.Ccw : FrontFaceDirection.CW);
        Lighting.WriteLights(shader, view, item.Renderer.Owner.Layer, item.Bounds);
        MeshBuffers.Bind(device, item.Mesh, skinned is null ? 0 : ShapedPositions.BufferFor(device, skinned, item.Mesh));
    }

    private void Dress(ShaderProgram shader, in DrawItem item, bool isSkinned)
    {
        var (source, destination) =
            (Factor(item, ShaderNames.SourceBlend, BlendFactor.One), Factor(item, ShaderNames.DestinationBlend, BlendFactor.Zero));
        var isOpaque = (source, destination) == (BlendingFactor.One, BlendingFactor.Zero);
        Switch(EnableCap.Blend, !isOpaque);
        Switch(EnableCap.CullFace, Number(item, ShaderNames.TwoSided, 0f) == 0f && item.Material.Shader != Shaders.Billboard);
        // Alpha blends apart from colour. Additive sections leave the target's alpha alone; others
        // add coverage, so 0.5 over 0.5 gives 0.5 + 0.5 * 0.5 = 0.75.
        _gl.BlendFuncSeparate(source, destination, destination == BlendingFactor.One ? BlendingFactor.Zero : BlendingFactor.One,
            destination == BlendingFactor.One ? BlendingFactor.One : BlendingFactor.OneMinusSrcAlpha);
        _gl.DepthMask(Number(item, ShaderNames.WritesDepth, 1f) != 0f);

        var colour = item.Renderer.Overrides is { } overrides && overrides.Colours.TryGetValue(ShaderNames.Colour, out var own)
            ? own
            : item.Material.Colour;
        var wash = view.Settings.WindowWash;
        var window = Number(item, ShaderNames.Window, 0f);
        shader.Set("u_base", colour.ToLinear());
        // A window number of 0 turns the wash off, and 1 gives the wash its own alpha. In between
        // it grows stronger: 0.5 with an alpha of 0.6 gives 1 - 0.5 * 0.4 = 0.8.
        shader.Set("u_wash", wash.WithAlpha(window == 0f ? 0f : Math.Max(0f, 1f - (window * (1f - wash.A)))).ToLinear());
        shader.Set("u_surface", new Vector4(
            Number(item, ShaderNames.Glow, 0f),
            Number(item, ShaderNames.Scenery, isSkinned ? 0f : 1f),
            Number(item, ShaderNames.Cutoff, 0.5f),
            isOpaque ? 1f : 0f));
    }

    private void Switch(EnableCap feature, bool on)
    {
        if (on)
        {
            _gl.Enable(feature);
        }
        else
        {
            _gl.Disable(feature);
        }
    }
}
