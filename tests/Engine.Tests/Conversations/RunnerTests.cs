/*
 * Checks how dialogue moves from entry to entry: following links, waiting for a continue or a
 * choice, running scripts and events, and ending. Tests build entries with Add, start the
 * conversation and compare Story with the order expected. Scripts, hooks and screens can call back
 * into Dialogue while it is at work, and several tests pin down what such calls do. Others cover
 * how long variables live and whether cloned data is independent.
 */
using Engine.Conversations;
using Engine.Documents;
using Engine.Objects;

namespace Engine.Tests.Conversations;

public sealed class RunnerTests : DialogueTest
{
    [Fact]
    public void Every_line_waits_for_a_continue_and_the_selection_comes_before_the_chosen_line()
    {
        Add(0, 0, 1);
        Add(1, Wren, 2, 3);
        Add(2, You);
        Add(3, You);

        Dialogue.Start("Talk");
        Assert.Equal("line 1", Story);
        Assert.True(Dialogue.CurrentState is { HasResponses: true, HasAutoResponse: false });
        var answers = Dialogue.CurrentState.Responses;
        Dialogue.Choose(answers[0]);
        Dialogue.Continue();
        Dialogue.Continue();
        Assert.Equal("line 1, menu 2/3", Story);

        Dialogue.Choose(answers[1]);
        // The choice before has closed the menu, so this one does nothing.
        Dialogue.Choose(answers[0]);
        Assert.True(Dialogue.WaitsForContinue);
        Dialogue.Continue();
        Dialogue.Continue();
        Assert.Equal("line 1, menu 2/3, picked 3, line 3, end", Story);
        Assert.Equal((false, "Talk", 7), (Dialogue.IsActive, Dialogue.LastConversationTitle, Dialogue.LastConversationId));
    }

    [Theory]
    [InlineData(new[] { 20, 10, 11 }, "line 10")]
    [InlineData(new[] { 12, 11 }, "line 11")]
    [InlineData(new[] { 12, 21, 22, 20 }, "menu 21/20")]
    [InlineData(new[] { 20 }, "menu 20")]
    [InlineData(new[] { 23, 22 }, "line 23")]
    [InlineData(new[] { 23, 20 }, "menu 23/20")]
    [InlineData(new[] { 30, 20 }, "menu 21/20")]
    [InlineData(new[] { 31, 20 }, "menu 20")]
    [InlineData(new[] { 99, 11 }, "line 11")]
    [InlineData(new[] { 1 }, "line 1")]
    [InlineData(new[] { 0 }, "line 1")]
    [InlineData(new[] { 12, 22 }, "end")]
    public void Links_are_followed_in_order(int[] links, string expected)
    {
        Add(0, 0, 1);
        Add(1, Wren, links);
        Add(10, Wren);
        // An unset variable is nil, so this condition holds and the one of entry 12 does not.
        Add(11, Wren).Conditions = "Variable['missing'] ~= 1";
        Add(12, Wren).Conditions = "Variable['missing'] == 1";
        Add(20, You);
        Add(21, You);
        // A condition that cannot be compiled counts as false.
        Add(22, You).Conditions = "this is not Lua";
        Add(23, You).Fields.Set(DialogueEntry.MenuTextField, "");
        // Group 30 links to itself and to 32, which links back. Expanding it must not go round for
        // ever and yields only 21.
        Add(30, 0, 32, 30);
        // A false condition on a group shuts off its links too, so 10 is not reached through it.
        Add(31, 0, 10).Conditions = "false";
        Add(32, 0, 30, 21);

        Dialogue.Start("Talk", entryId: 1);
        Dialogue.Continue();

        Assert.Equal($"line 1, {expected}", Story);
    }

    [Fact]
    public void An_entry_runs_script_own_event_and_scene_event_before_its_line_and_a_failing_call_stops_nothing()
    {
        var entry = Add(1, Wren, 2);
        // Starting at an entry by its id does not ask its condition.
        entry.Conditions = "false";
        // Missing() is logged and the rest still runs. The variable is set before the link to
        // entry 2 is judged, and that entry's condition needs it.
        entry.Script = "Missing(); Note('script'); Variable['met'] = 1";
        entry.OnExecute.Bind(Hook("own"));
        entry.Fields.Set(DialogueEntry.EventGuidField, "key");
        Add(2, Wren).Conditions = "Variable['met'] == 1";
        Database.SceneEvents.Add(EventOf("packaged"));
        var holder = new SceneObject("Events").Add<SceneEventHolder>();
        // Shares its key with the packaged event and is preferred while the holder exists.
        holder.TryAdd(EventOf("fails", "held"));
        Hooks.Called += static text =>
        {
            if (text == "fails")
            {
                throw new InvalidOperationException("Broken hook");
            }
        };

        Dialogue.Start("Talk", entryId: 1);
        Dialogue.Continue();
        Assert.Equal("script, own, fails, held, line 1, line 2", Story);
        Assert.Equal(2, Game.Errors.Count);

        Heard.Clear();
        Things.DestroyNow(holder.Owner);
        Dialogue.Start("Talk", entryId: 1);
        Assert.Equal("end, script, own, packaged, line 1", Story);

        static SceneEvent EventOf(params string[] calls)
        {
            var made = new BoundEvent();
            Array.ForEach(calls, call => made.Bind(Hook(call)));
            return new SceneEvent("key", made);
        }
    }

    [Theory]
    [InlineData("Jump()", "end, line 5")]
    [InlineData("", "jump, end, line 5")]
    public void Starting_elsewhere_from_inside_an_entry_drops_the_rest_of_it(string script, string expected)
    {
        var entry = Add(1, Wren);
        entry.Script = script;
        entry.OnExecute.Bind(Hook("jump"));
        entry.OnExecute.Bind(Hook("dropped"));
        Add(5, Wren).Script = "Variable['arrived'] = true";
        Lua.Register("Jump", () => Dialogue.Start("Talk", entryId: 5));
        Hooks.Called += _ => Dialogue.Start("Talk", entryId: 5);

        Dialogue.Start("Talk", entryId: 1);

        Assert.Equal(expected, Story);
        Assert.True(Dialogue.WaitsForContinue && Dialogue.Variables.GetFlag("arrived"));
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void A_conversation_that_follows_on_an_end_stands_and_has_an_end_of_its_own()
    {
        Add(1, Wren);
        Add(5, Wren);
        Add(9, Wren);
        Dialogue.Start("Talk", entryId: 1);
        var sequel = new Sequel();
        Dialogue.AddScreen(sequel);

        Dialogue.Start("Talk", entryId: 9);
        // Left in place, Sequel would start entry 5 again at the next end.
        Dialogue.RemoveScreen(sequel);
        Dialogue.Continue();

        Assert.Equal("line 1, end, line 5, end", Story);
    }

    [Fact]
    public void A_continue_from_a_hook_is_ignored_because_no_line_waits_yet()
    {
        Add(1, Wren, 2);
        Add(2, Wren, 3).OnExecute.Bind(Hook("signal"));
        Add(3, Wren);
        Hooks.Called += _ => Dialogue.Continue();

        Dialogue.Start("Talk", entryId: 1);
        Dialogue.Continue();

        Assert.Equal("line 1, signal, line 2", Story);
    }

    [Fact]
    public void An_entry_that_keeps_starting_itself_is_stopped()
    {
        // Each call of Again starts the same entry, whose script calls Again in turn, so the chain
        // has to be broken from outside the script.
        Add(1, Wren).Script = "while true do Again() end";
        Lua.Register("Again", () => Dialogue.Start("Talk", entryId: 1));

        Dialogue.Start("Talk", entryId: 1);

        Assert.False(Dialogue.IsActive);
        Assert.Contains(Game.Errors, line => line.Text.Contains("keeps starting itself", StringComparison.Ordinal));
    }

    /// <summary>
    /// One case has an unknown title, the other an unknown entry. No "end" may be heard, so the
    /// running conversation must not be stopped before the lookup succeeds.
    /// </summary>
    [Theory]
    [InlineData("Nothing", 1)]
    [InlineData("Talk", 9)]
    public void Starting_what_is_not_there_leaves_the_running_conversation_alone(string title, int entry)
    {
        Add(1, Wren);
        Dialogue.Start("Talk", entryId: 1);

        Dialogue.Start(title, entryId: entry);

        Assert.Equal("line 1", Story);
        Assert.True(Dialogue.WaitsForContinue);
        Assert.Single(Game.Errors);
    }

    [Fact]
    public void Variables_outlive_their_database_but_not_the_host()
    {
        var host = new SceneObject("Host").Add<DialogueHost>();
        var day = new DialogueDatabase { Variables = [new("CASH", "300", FieldType.Number)] };
        Dialogue.AddDatabase(day);
        Lua.Run("Variable['CASH'] = Variable['CASH'] - 20");
        Dialogue.RemoveDatabase(day);
        // CASH already stands at 280, and adding its database again must not bring back the 300.
        Dialogue.AddDatabase(day.Clone());
        new SceneObject("Later copy").Add<DialogueHost>();
        Game.Step();
        Assert.Equal(280, Dialogue.Variables.GetInt("CASH"));
        Assert.Same(host, Finder.All<DialogueHost>().Single());

        Things.Destroy(host.Owner);
        new SceneObject("Successor").Add<DialogueHost>();
        // The variables go with the old host, so CASH starts again from the 300 that day still
        // holds.
        Dialogue.AddDatabase(day);
        Game.Step();
        Assert.Equal(300, Dialogue.Variables.GetInt("CASH"));
        Assert.True(Dialogue.IsReady && Lua.IsRegistered("Note"));
    }

    [Fact]
    public void Changing_a_clone_leaves_the_original_alone()
    {
        Add(1, Wren, 2);
        var copy = Database.Clone().Conversations[0].Entries[0];

        // Fields, links and bound calls are each changed, because a shallow copy would share them
        // with the database.
        copy.Fields.Set(DialogueEntry.DialogueTextField, "Changed");
        copy.Links.Clear();
        copy.OnExecute.Bind(Hook("added"));

        Assert.True(Database.Conversations[0].Entries[0] is { DialogueText: "Line 1", Links.Count: 1, OnExecute.Bound.Count: 0 });
    }

    private sealed class Sequel
    {
        public void OnConversationEnd() => Dialogue.Start("Talk", entryId: 5);
    }
}
