/*
 * Checks in which order objects wake, are enabled, run and end, and what happens when code moves,
 * hides, clones or destroys them in between. Probes note each hook as "Name.hook", and tests
 * compare the line from TakeTrace. Open runs the frame that wakes and enables a scene, so first
 * hooks need another Step. Destroy only marks an object until the frame ends; DestroyNow acts at
 * once.
 */
using Engine.Objects;
using Engine.Runtime;

namespace Engine.Tests.Kernel;

public sealed class LifecycleTests : KernelTest
{
    [Fact]
    public void A_scene_wakes_whole_before_anything_is_enabled_and_run_order_sorts_only_the_first_runs()
    {
        Open("""<object name="A"><HookProbe/><object name="B"><HookProbe/></object></object><object name="C"><EarlyProbe/></object>""");
        // EarlyProbe has run order -1, yet C wakes and is enabled last, as in the document; only
        // the first runs put it ahead.
        Assert.Equal("A.wake B.wake C.wake A.on B.on C.on", TakeTrace());

        Step(2);
        Assert.Equal("C.first A.first B.first", TakeTrace());
    }

    /// <summary>
    /// B is moved, or D is moved before it has woken, or a component that was off switches itself
    /// on. The trace has to be the same each time, with both probes woken and enabled once.
    /// </summary>
    [Theory]
    [InlineData("keeps='#'")]
    [InlineData("keeps='#D'")]
    [InlineData("on='false' switchesOn='true'")]
    public void Moving_and_switching_while_a_scene_wakes_leaves_nobody_out_and_enables_nobody_early(string meddling)
    {
        Open($"""
            <object name="A"><object name="B"><MeddlingProbe {meddling}/></object></object>
            <object name="C"><object name="D"><HookProbe/></object></object>
            """);

        Assert.Equal("B.wake D.wake B.on D.on", TakeTrace());
    }

    [Fact]
    public void A_child_taken_from_its_marked_parent_is_destroyed_all_the_same()
    {
        Open("""<object name="Parent"><object name="Child"><HookProbe/></object></object><object name="Other"/>""");
        var (child, other) = (Find("Child"), Find("Other").Placement);

        Things.Destroy(Find("Parent"));
        // The child leaves its parent before the frame ends, and must not escape the mark by that.
        child.Placement.SetParent(other);
        Step();

        // The == is overloaded: a destroyed object equals null though the variable still holds it.
        Assert.True(child == null);
        Assert.Empty(other.Children);
    }

    [Fact]
    public void A_destroyed_object_never_enters_the_tree_again_and_as_a_parent_counts_as_none()
    {
        Open("""<object name="Gone"/><object name="List"/>""");
        var (gone, list) = (Find("Gone"), Find("List").Placement);
        Things.DestroyNow(gone);

        gone.Placement.SetParent(list);
        // With a destroyed parent the new object becomes a root, and so the search for active
        // objects finds it.
        var orphan = new SceneObject("Orphan", gone.Placement);

        Assert.Empty(list.Children);
        Assert.Same(orphan, Finder.FindActive("Orphan"));
    }

    [Fact]
    public void What_a_leaving_scene_makes_on_its_way_out_belongs_to_the_next()
    {
        Open("""<object name="Old"><MeddlingProbe leavesSomethingBehind="true"/></object>""");

        Open("");

        Assert.Same(Scenes.Active, Find("Leftover").Scene);
    }

    [Fact]
    public void A_child_hidden_by_its_waking_parent_sleeps_until_shown_and_is_told_of_its_end_all_the_same()
    {
        Open("""
            <object name="A"><HookProbe hides="#B"/>
              <object name="B"><HookProbe/></object>
              <object name="Never" active="false"><HookProbe/></object>
            </object>
            """);
        Assert.Equal("A.wake A.on", TakeTrace());

        Find("B").SetActive(true);
        Things.DestroyNow(Find("A"));
        // B wakes only when first shown. Off comes for the whole tree before any gone, and Never,
        // which was not shown at all, gets gone without an off.
        Assert.Equal("B.wake B.on A.off B.off A.gone B.gone Never.gone", TakeTrace());
    }

    [Fact]
    public void A_destroyed_object_is_hidden_from_finders_at_once_and_reads_as_none_after_the_frame()
    {
        Open("""<object name="List"><object name="First"><HookProbe/></object><object name="Second"/></object>""");
        var (first, second) = (Find("First"), Find("Second"));
        var probe = first.Require<HookProbe>();
        var life = probe.LifeToken;

        Things.Destroy(first);
        // Until the frame ends the object keeps its place among its siblings and its token stays
        // uncancelled; only the finders skip it already.
        Assert.True(
            first != null && Finder.First<HookProbe>() == null && second.Placement.ChildIndex == 1 && !life.IsCancellationRequested);

        Step();
        Assert.True(first == null && probe == null && second.Placement.ChildIndex == 0 && life.IsCancellationRequested);
    }

    [Fact]
    public void A_throwing_hook_is_logged_and_the_next_one_runs()
    {
        Open("""<object name="A"><HookProbe throws="true"/></object><object name="B"><HookProbe/></object>""");
        Step();

        Assert.EndsWith("A.first B.first", TakeTrace(), StringComparison.Ordinal);
        Assert.Equal(["Exception: InvalidOperationException: on purpose"], Log);
    }

    [Fact]
    public void A_clone_points_at_its_own_parts_and_keeps_bound_calls_but_no_listeners()
    {
        Open("""
            <object name="Outside"><HookProbe/></object>
            <object name="Card" active="false" position="1 2 3">
              <HookProbe partner="#Outside"><records><item amount="4" target="#Inner"/></records>
                <on event="Rang" target="#Inner" method="Note" text="rang"/>
              </HookProbe>
              <object name="Inner"><HookProbe/></object>
            </object>
            """);
        var template = Find("Card").Require<HookProbe>();
        template.Rang.Add(() => Trace.Add("listener"));
        TakeTrace();

        // Cloning a component copies its whole object with the children. References inside Card,
        // such as #Inner, are turned to the copy's own parts, while #Outside stays shared.
        var copy = Things.Clone(template);
        // The new name tells the copied Inner from the template's in the trace.
        copy.Placement.Children[0].Name = "Copied";
        copy.Rang.Invoke();

        Assert.Equal("Copied.rang", TakeTrace());
        Assert.Equal(("Card(Clone)", new Vector3(1, 2, 3)), (copy.Name, copy.Placement.LocalPosition));
        Assert.Same(template.partner, copy.partner);
        Assert.Equal(("Copied", "Inner"), (copy.records[0].target.Alive()?.Name, template.records[0].target.Alive()?.Name));
    }

    [Fact]
    public void A_switch_waits_for_its_activation_and_spares_what_is_kept()
    {
        Open("""<object name="Old"><HookProbe/></object><object name="Kept"><HookProbe/></object>""");
        Give(("scenes/next.xml", """<scene><object name="New"><HookProbe/></object></scene>"""));
        Scenes.KeepAcrossScenes(Find("Kept"));
        Scenes.Loaded += (scene, _) => Trace.Add($"loaded:{scene.Name}");

        var operation = Assert.IsType<SceneOperation>(Scenes.LoadAsync("next", activate: false));
        BackgroundWork.WaitUntilIdle();
        Step(2);
        TakeTrace();
        // The scene is read but waits here; the last tenth comes only with activation.
        Assert.Equal(0.9f, operation.Progress);

        operation.AllowActivation = true;
        // The first frame switches scenes and the second runs New's first hook. Kept writes
        // nothing, as no hook of it runs.
        Step(2);
        Assert.Equal("Old.off Old.gone New.wake New.on loaded:next New.first", TakeTrace());
    }

    [Fact]
    public void A_scene_that_cannot_be_read_leaves_the_running_one_alone()
    {
        Open("""<object name="Old"/>""");
        Give(("scenes/torn.xml", "<scene><object"));

        // The text breaks off inside a tag, so it fails while being read, before Old's scene is
        // touched.
        Scenes.Load("torn");
        Step();

        Assert.Equal("test", Scenes.Active.Name);
        Assert.StartsWith("Error: scenes/torn.xml(1)", Assert.Single(Log), StringComparison.Ordinal);
    }

    [Fact]
    public void Re_parenting_can_keep_the_world_pose()
    {
        Open(
            """<object name="Turned" position="1 0 0" rotation="0 90 0" scale="2"/><object name="Item" position="1 0 4" rotation="30 10 0"/>""");
        var item = Find("Item").Placement;

        item.SetParent(Find("Turned").Placement, keepWorldPose: true);

        // Item lies 4 along z from Turned. Undoing the turn of 90 degrees gives -4 along x, and
        // the scale of 2 halves that to -2.
        Assert.True(Vector3.Distance(item.LocalPosition, new(-2, 0, 0)) < 1e-4f, $"{item.LocalPosition}");
        Assert.True(Vector3.Distance(item.Euler, new(30, 10, 0)) < 1e-2f, $"{item.Euler}");
        Assert.Equal(Vector3.One, item.WorldScale);
    }

    [Fact]
    public void A_frame_at_rest_allocates_nothing()
    {
        Open("""<object name="A"><HookProbe/></object>""");
        var probe = Find("A").Require<HookProbe>();
        // The routine's 1000 steps, the call and the delay have to outlast 105 frames, about 1.75
        // s, so that they are still pending while the test measures.
        probe.StartRoutine(Enumerable.Repeat<object?>(null, 1000).GetEnumerator());
        probe.CallAfter(100, () => { });
        Frames.Delay(100).Forget();
        // Gets allocations that happen only once out of the way.
        Step(5);

        // Counts this thread alone, so work on other threads does not disturb the result.
        var before = GC.GetAllocatedBytesForCurrentThread();
        Step(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
