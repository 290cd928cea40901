/*
 * Checks models made from the game's art: which way they face, how bones, skin matrices, shapes
 * and clothes behave, that packing loses nothing, and that broken files are refused. A test starts
 * a harness through World.Start, then finds objects in its scene or loads assets, and asserts on
 * positions, vertices or materials. The tests of bad files build the bytes in memory, mount them
 * as an asset source and expect a null result plus one reported sentence. Hostile supplies the
 * rows for one of them.
 */
using System.Text;
using Engine.Loading;
using Engine.Objects;
using Engine.Rendering;
using Engine.Rendering.Import;
using static Engine.Tests.Rendering.World;

namespace Engine.Tests.Rendering;

public sealed class ModelTests
{
    [Fact]
    public void A_person_looks_along_z_with_the_left_hand_on_the_left_at_rest_and_in_a_clip()
    {
        using var game = Start("""
            <object name="Rest" from="art/people/wren"><Animator state=""/></object>
            <object name="Caller" from="art/people/wren"><Animator state="M_Phone_Ear"/></object>
            """);

        // Left is negative x: with the scale of 0.965 the expected hand lies near (-0.446, 0.924,
        // -0.005).
        AssertNear(new Vector3(-0.462f, 0.957f, -0.005f) * 0.965f, game.At("Rest", "LeftHand").Position);
        Assert.True(game.At("Rest", "LeftToes").Position.Z > game.At("Rest", "LeftFoot").Position.Z);
        Assert.True(game.At("Caller", "RightHand").Position is { X: > 0f, Y: > 1.2f });

        var outfit = game.Find<SkinnedRenderer>("Rest/Person/OutfitMesh");
        var point = new Vector3(0.3f, 1f, 0.1f);
        // At rest a bone's pose must cancel its bind pose, so that only the scale is left: (0.3,
        // 1, 0.1) has to land on (0.2895, 0.965, 0.0965) whichever bone carries it. One wrong bind
        // matrix shows up here.
        Assert.All(Enumerable.Range(0, outfit.Bones.Length), bone =>
            AssertNear(point * 0.965f, Vector3.Transform(point, outfit.SkinMatrix(bone))));
    }

    [Fact]
    public void A_turned_place_runs_to_the_right_and_its_camera_mark_looks_along_z_at_its_target()
    {
        using var game = Start("""
            <object name="Street" from="art/places/street_a" rotation="0 180 0"/>
            <object name="Quay" from="art/places/quay" rotation="0 180 0"/>
            """);

        // Half a turn about y negates x and z, so this mark lies at x = -8 in the unturned street.
        AssertNear(new Vector3(8, 0, 0), game.At("Street", "AttachmentPoint").Position);
        AssertNear(new Vector3(0, 1.5f, -6), game.At("Quay", "Camera").Position);
        // From (0, 1.5, -6) this direction reaches (0, 1.85, 0), the point that the mark looks at.
        // The mark alone must not become the live virtual camera.
        AssertNear(Vector3.Normalize(new Vector3(0, 0.35f, 6)), game.At("Quay", "Camera").Forward);
        Assert.Null(VirtualCamera.Live);
        Assert.True(game.Find<Light>("Quay/Lamp3") is { Range: 6.2f, Intensity: 1.9f, Glow: 1.1f });
    }

    [Fact]
    public void Every_model_imports_with_its_light_twin()
    {
        using var game = Start("");
        var models = "people outfits props places".Split(' ').SelectMany(kind =>
            Packaged.List($"art/{kind}")).Select(Assets.Load<Model>).OfType<Model>().ToArray();

        // OfType drops models that failed to load, and Assert.All passes on an empty list. The
        // count and the empty error list keep such failures from going unnoticed.
        Assert.True(models.Length > 150);
        Assert.All(models.Where(model => Assets.Exists(model.Address + "_light")).SelectMany(model => model.Meshes), mesh =>
            Assert.NotNull(mesh.LightTwin));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_packed_model_is_half_as_large_and_gives_back_every_bit()
    {
        using var game = Start("");
        var mesh = Assets.Require<Model>("art/props/crate").Meshes[0];
        // The arrays are copies taken before packing, so the later comparison is with the unpacked
        // data.
        var (size, vertices, indices) = (mesh.MemorySize, mesh.ReadVertices().ToArray(), mesh.ReadIndices().ToArray());
        game.Finish(MeshPacking.Current.RunAsync());

        Assert.InRange(mesh.MemorySize, 1, size / 2);
        Assert.Equal(vertices, mesh.ReadVertices().ToArray());
        Assert.Equal(indices, mesh.ReadIndices().ToArray());
    }

    [Fact]
    public void The_fronts_of_imported_and_plain_meshes_agree_with_their_normals()
    {
        using var game = Start("");
        foreach (var mesh in Enum.GetValues<Primitive>().Select(Primitives.Of).Append(Assets.Require<Model>("art/props/crate").Meshes[0]))
        {
            var vertices = mesh.ReadVertices().ToArray();
            // The cross product of two edges gives the side a triangle faces. Corners (0,0,0),
            // (1,0,0), (0,1,0) give (0,0,1); with three normals of (0,0,-1) the dot product is -3
            // and the triangle counts as inverted. The small negative limit lets triangles without
            // area pass, whose product is only rounding noise.
            var inverted = mesh.ReadIndices().ToArray().Chunk(3).Select(corners => corners.Select(i => vertices[i]).ToArray())
                .Count(v => Vector3.Dot(Vector3.Cross(v[1].Position - v[0].Position, v[2].Position - v[0].Position),
                    v[0].Normal + v[1].Normal + v[2].Normal) < -1e-7f);
            Assert.True(inverted == 0, $"{mesh.Name} has {inverted} triangles inside out.");
        }
    }

    [Fact]
    public void A_cut_off_file_is_reported_and_loads_as_none()
    {
        using var game = Start("");
        // The header survives the cut, but the length it states is now more than the file holds.
        // The crate has to be at least 9000 bytes long, or the range throws.
        var half = Assets.Find("art/props/crate")!.ReadAllBytes()[..9000];
        Assets.Mount(new AssetSource([new AssetFile("broken.glb", () => new MemoryStream(half))]));

        Assert.Null(Assets.Load<Model>("broken"));
        Assert.Equal("broken.glb can't be read: It is not a whole binary glTF file.", Assert.Single(game.Errors).Text);
    }

    /// <summary>
    /// Each row holds the members of a glTF root object, without its braces, and a part of the
    /// expected sentence. The first row gives node 1 two parents, the second leaves no root, and
    /// the chain nests 501 nodes. The last row claims 100 million triples with no data behind them,
    /// so the count has to be refused before an array is made for it.
    /// </summary>
    public static TheoryData<string, string> Hostile => new()
    {
        { """ "nodes":[{"children":[1]},{"children":[2]},{"children":[1]}] """, "Its nodes are no tree" },
        { """ "nodes":[{"children":[1]},{"children":[0]}] """, "Its nodes are no tree" },
        { """ "nodes":[{"children":[7]}] """, "It names a node, a mesh or numbers that it doesn't have" },
        { """ "nodes":[{"mesh":7}] """, "It names a node, a mesh or numbers that it doesn't have" },
        { """ "nodes":[{"mesh":0,"skin":0}],"meshes":[{}],"skins":[{"joints":[7]}] """, "that it doesn't have" },
        { $"\"nodes\":[{string.Concat(Enumerable.Range(1, 500).Select(next => $"{{\"children\":[{next}]}},"))}{{}}]", "levels deep" },
        {
            """
            "nodes":[{"mesh":0}],"meshes":[{"primitives":[{"attributes":{"POSITION":0}}]}],
            "accessors":[{"type":"VEC3","componentType":5126,"count":100000000}]
            """,
            "more numbers than"
        },
    };

    [Theory]
    [MemberData(nameof(Hostile))]
    public void A_hostile_model_is_refused_with_a_sentence_before_it_costs_memory(string members, string sentence)
    {
        using var game = Start("");
        var json = Encoding.UTF8.GetBytes($"{{{members}}}");
        // Version, length of the whole file, length of the JSON chunk. The 20 bytes are the 12 of
        // the file header and the 8 of the chunk header, so 40 bytes of JSON give 2, 60, 40.
        int[] header = [2, 20 + json.Length, json.Length];
        byte[] file = [.. "glTF"u8, .. header.SelectMany(BitConverter.GetBytes), .. "JSON"u8, .. json];
        Assets.Mount(new AssetSource([new AssetFile("hostile.glb", () => new MemoryStream(file))]));
        // Read after the file is built, so that its own bytes don't count. The limit below is 8
        // MiB of allocations on this thread, garbage included.
        var before = GC.GetAllocatedBytesForCurrentThread();

        Assert.Null(Assets.Load<SceneObject>("hostile"));

        Assert.Contains(sentence, Assert.Single(game.Errors).Text, StringComparison.Ordinal);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 8 << 20);
    }

    [Fact]
    public void The_left_eyelid_is_on_the_left_and_shapes_scale_with_their_weight()
    {
        using var game = Start("");
        var face = Assets.Require<Mesh>("art/companion/companion#FaceMesh");
        var (weights, positions) = (new float[face.Shapes.Count], new Vector3[face.VertexCount]);
        var blink = face.Shapes[face.ShapeIndex("eyeBlinkLeft")];
        weights[face.ShapeIndex("eyeBlinkLeft")] = 0.5f;

        face.Deform(weights, positions);

        Assert.Equal(61, face.Shapes.Count);
        Assert.All(blink.Vertices, i => Assert.True(positions[i].X < 0f));
        // Offsets run parallel to Vertices. The other weights are zero, so at weight 0.5 the
        // vertex must have moved by exactly half its offset.
        AssertNear(blink.Offsets[0] / 2f, positions[blink.Vertices[0]] - face.ReadVertices()[blink.Vertices[0]].Position, 1e-6f);
    }

    [Fact]
    public void Clothes_follow_the_wearers_bones_show_their_skin_and_replace_each_other_also_on_a_clone()
    {
        using var game = Start("""
            <object name="Hero" from="art/people/hero_f_dark"><Wardrobe wears="art/outfits/suit_f, art/outfits/patient_f, art/outfits/hat_cap"/></object>
            """);
        // Cloned while the hat is on. The loop takes off the hero's hat first, so the twin's hair
        // must still have its own "underHat" weight of 1 when its turn comes.
        var twin = Things.Clone(game.Find("Hero"));

        foreach (var person in new[] { game.Find("Hero"), twin })
        {
            var meshes = person.AllInChildren<SkinnedRenderer>();
            // Two outfits are listed but only one OutfitMesh may be left.
            var (gown, hair) =
                (Assert.Single(meshes, mesh => mesh.Name == "OutfitMesh"), Assert.Single(meshes, mesh => mesh.Name == "HairMesh"));
            Assert.Equal(hair.Bones, gown.Bones);
            // A clone whose clothes still hung on the first hero's bones would fail here.
            Assert.All(gown.Bones, bone => Assert.True(bone!.IsWithin(person.Placement)));
            Assert.Equal(["Body_Dark", "Cloth"], gown.Materials.Select(material => material!.Name).Order());
            Assert.Equal(1f, hair.GetShape("underHat"));

            person.Require<Wardrobe>().TakeOff("HatMesh");
            Assert.Equal(0f, hair.GetShape("underHat"));
        }
    }
}
