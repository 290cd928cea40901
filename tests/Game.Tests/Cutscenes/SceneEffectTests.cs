/*
 * Puts visual effects into small scenes and checks the numbers they produce: layer positions, fog
 * and sky, animated properties, billboards, materials and camera movement. Start supplies the
 * template and tile documents that the scenes name, and runs one frame before handing the game
 * over, so the components have already begun when a test changes anything. The tests then move the
 * camera, switch objects or call a component, step again and compare. Shared settings such as the
 * current sky and the shader globals are read after such a step.
 */
using Engine.Collisions;
using Engine.Inputs;
using Engine.Rendering;
using Engine.Testing;
using Game.Cutscenes.Billboards;
using Game.Cutscenes.Effects;
using GameAssets.Shaders;

namespace Game.Tests.Cutscenes;

public sealed class SceneEffectTests
{
    private const string Lens = "<object name='Lens' tag='MainCamera' position='0 0 -5'><Camera/></object>";

    [Fact]
    public void A_parallax_layer_lags_and_is_swapped_for_its_templates_in_turn()
    {
        using var game = Start(Lens + """
            <object name="Hills">
              <DynamicParallax>
                <layers><item layerTransform="#First" parallaxSpeed="0.5" layerWidth="10" replacementLayers="a, b"/></layers>
              </DynamicParallax>
              <object name="First"/>
            </object>
            """);
        var hills = game.Find<DynamicParallax>("Hills");
        // The only layer has index 0, so both calls are out of range and must change nothing.
        hills.SetLayerActive(-1, false);
        hills.SetLayerActive(1, false);
        // The layer moves half as far as the camera and is replaced one width of 10 ahead when it
        // is that far off. At 21, First would be at 10.5 and gives way to A at 20.5. At 42, A
        // would be at 31 and gives way to B at 41. Back at 0, B would be at 20, so the next
        // template, A again, appears one width nearer, at 10.
        foreach (var (camera, name, x) in new[] { (2f, "First", 1f), (21f, "A", 20.5f), (42f, "B", 41f), (0f, "A", 10f) })
        {
            game.Find("Lens").Placement.Position = new Vector3(camera, 0f, 0f);
            game.Step();
            // A replaced layer has to be gone after the step, or there would be two children.
            var layer = Assert.Single(hills.Placement.Children);
            Assert.StartsWith(name, layer.Name);
            Assert.Equal(x, layer.Position.X, 0.001f);
        }
    }

    [Fact]
    public void A_light_takes_its_sky_fog_and_flashback_with_it()
    {
        using var game = Start("""
            <object name="Day"><Atmosphere><preset fogDensity="0.02"/></Atmosphere></object>
            <object name="Memory">
              <Atmosphere><preset/></Atmosphere>
              <EnvironmentController_Gradient fogEnabled="true" fogDensity="0.5"/><FlashbackDesaturateController amount="1.4"/>
            </object>
            """);
        (string?, float, float) Seen() =>
            (SceneSettings.Current.SkyMaterial?.Shader, SceneSettings.Current.FogDensity, ShaderGlobals.Get(ShaderNames.Flashback));
        // While Memory is on, its controller's fog of 0.5 wins over the presets, and the flashback
        // amount of 1.4 is held to 1.
        Assert.Equal((Shaders.GradientSky, 0.5f, 1f), Seen());
        // Switching the object off must give back what Day had set: no sky material, its own fog
        // of 0.02 and no flashback.
        game.Find("Memory").SetActive(false);
        game.Step();
        Assert.Equal((null, 0.02f, 0f), Seen());
    }

    /// <summary>
    /// The paths fail at different depths: the format, the component, the member, a null on the
    /// way, a missing setter, an unsupported type and an unknown material property.
    /// </summary>
    [Theory]
    [InlineData("Placement", "Invalid property path format")]
    [InlineData("SceneObject.Layer", "Component Type 'SceneObject' not found")]
    [InlineData("Camera.FieldOfView", "Component 'Camera' not found")]
    [InlineData("Light.Nothing", "Member 'Nothing' not found in type 'Light'")]
    [InlineData("Placement.Parent.Position.x", "Intermediate member 'Parent' is null")]
    [InlineData("Placement.Version.x", "Member 'x' not found")]
    [InlineData("Placement.Forward", "has no setter")]
    [InlineData("Placement.Position", "Disabling animation")]
    [InlineData("Renderer._Nothing.g", "does not have Color property '_Nothing'")]
    public void A_bad_path_is_reported_once_and_the_others_go_on(string path, string report)
    {
        using var game = Start($"""
            <object name="Lamp">
              <Light/><MeshRenderer><materials><item/></materials></MeshRenderer>
              <ContinuousPropertyAnimator>
                <item propertyPath="{path}"/>
                <item propertyPath="placement.localposition.y" speed="0" maxValue="4"/>
                <item propertyPath="Light.LayerMask" speed="0" maxValue="5"/>
                <item propertyPath="Renderer._Color.r" animationType="Sawtooth" speed="-1" minValue="0.25"/>
              </ContinuousPropertyAnimator>
            </object>
            """);
        game.Step(3);
        // Four frames have run by now, one of them in Start, so a path tried again each frame
        // would be reported more than once.
        Assert.Single(game.Log, line => line.Text.Contains(report, StringComparison.Ordinal));
        // At speed 0 the value rests halfway between its limits: 0 and 4 give 2. The path in small
        // letters is accepted as well.
        Assert.Equal(new Vector3(0f, 2f, 0f), game.Find("Lamp").Placement.LocalPosition);
        // Halfway to 5 is 2.5, which becomes 2 in a whole-number member.
        Assert.Equal(2, game.Find<Light>("Lamp").LayerMask);
        // With a negative speed the sawtooth stays at its minimum: 0.25 of 255 is 64, or 40 in
        // hexadecimal, in the red part alone.
        Assert.Equal("#40FFFFFF", game.Find<MeshRenderer>("Lamp").OwnMaterial.Colour.ToString());
    }

    [Fact]
    public void Painted_cells_become_one_set_of_templates_and_billboards()
    {
        using var game = Start("""
            <object name="Map">
              <Tilemap rows="s. .t" left="2" bottom="-2"><tiles><item key="t" value="tree"/><item key="s" value="shrub"/></tiles></Tilemap>
              <TilemapRenderer/>
            </object>
            <object name="Wood">
              <TilemapBillboardSpawner tilemap="#Map">
                <billboardMaterial/>
                <mappings><item tile="tree"/><item tile="tree" prefab="a" scaleOverride="2"/><item tile="tree" prefab="b"/></mappings>
              </TilemapBillboardSpawner>
            </object>
            """);
        // Two children in all are expected after this call, so building must not leave a second
        // set beside the first.
        game.Find<TilemapBillboardSpawner>("Wood").Build();
        game.Step();
        var built = game.Find("Wood").Placement.Children;
        // The tree is painted in cell (3, -2) and the shrub in (2, -1). Each is centred across its
        // cell and stands on its lower edge, so half its scale is added to y: -2 + 1 for the tree
        // at scale 2, -1 + 0.5 for the shrub. The lower row comes first.
        Assert.Equal([new Vector3(3.5f, -1f, 0f), new Vector3(2.5f, -0.5f, 0f)], built.Select(item => item.Position));
        // Of the three mappings for the tree, the one without a prefab is passed over and the
        // first with one is used, so B never appears. The shrub has no mapping and becomes a plain
        // billboard named after its tile.
        Assert.Matches("^A.*_3_-2$", built[0].Name);
        Assert.Equal("shrub_2_-1", built[1].Name);
        // The flat map is no longer drawn, or it would show together with the billboards.
        Assert.False(game.Find<TilemapRenderer>("Map").On);
    }

    [Fact]
    public void A_map_without_a_billboard_material_is_given_one_and_can_lie_flat_again()
    {
        using var game = Start("""
            <object name="Map">
              <Tilemap rows="t"><tiles><item key="t" value="tree"/></tiles></Tilemap><TilemapRenderer/>
              <TilemapBillboardSetup surfaceMode="Transparent"/>
            </object>
            """);
        var (setup, renderer) = (game.Find<TilemapBillboardSetup>("Map"), game.Find<TilemapRenderer>("Map"));

        setup.Apply();
        var material = renderer.Material!;
        Assert.Equal(("TilemapBillboard_Map", Shaders.Billboard, 3000), (material.Name, material.Shader, material.DrawOrder));
        Assert.Equal([5f, 10f, 0f], new[] { "_SrcBlend", "_DstBlend", "_ZWrite" }.Select(name => material.Numbers[name]));

        setup.Revert();
        // The renderer had no material before Apply, so going back means null and not some
        // default.
        Assert.Null(renderer.Material);
    }

    [Fact]
    public void A_walker_has_two_jumps_in_the_air_is_followed_and_is_watched()
    {
        using var game = Start("""
            <object name="Walker"><Body/><CharacterMovement3D autoWalk="true" walkAxis="X" moveSpeed="2"/></object>
            <object name="Lens" tag="MainCamera" position="0 1 -50"><Camera/><AutoCameraMovement player="#Walker" smoothSpeed="3"/></object>
            <object name="Watcher"><FaceMainCamera/></object>
            """);
        var body = game.Find<Body>("Walker");
        foreach (var speed in new[] { 10f, 10f, 0f })
        {
            // Velocity is cleared before each key press, so what is read afterwards comes from
            // that jump alone. There is no ground to land on, so the third press finds both jumps
            // used up and adds nothing.
            body.Velocity = Vector3.Zero;
            game.Key(Key.Space);
            Assert.Equal(speed, body.Velocity.Y);
        }

        var start = body.Placement.Position.X;
        game.Wait(1);
        Assert.Equal(start + 2f, body.Placement.Position.X, 0.1f);
        // The camera follows along X and keeps its own height and depth. It glides after the
        // walker, so it may still be a little behind.
        Assert.InRange(Vector3.Distance(new Vector3(start + 2f, 1f, -50f), game.Find("Lens").Placement.Position), 0f, 0.15f);
        Assert.Equal(125f, game.Find("Watcher").Placement.Euler.Y, 0.01f);
    }

    /// <summary>
    /// The documents' names are what the scenes refer to: a and b as templates for layers and
    /// prefabs, tree and shrub as tiles.
    /// </summary>
    private static GameHarness Start(string objects)
    {
        var game = GameHarness.StartScene(
            $"<scene>{objects}</scene>",
            new() { Assemblies = [typeof(DynamicParallax).Assembly] },
            ("a.xml", "<template><object name='A'/></template>"),
            ("b.xml", "<template><object name='B'/></template>"),
            ("tree.xml", "<asset type='Tile'/>"),
            ("shrub.xml", "<asset type='Tile'/>"));
        game.Step();
        return game;
    }
}
