/*
 * Checks what a dialogue script may spend, keep, call and exchange with C#. Scripts go in through
 * Lua.Run and conditions through Lua.IsTrue, and their effects are read from Story, the dialogue
 * variables and the game's error list. A failing script is reported in that list and does not
 * throw at its caller.
 */
using Engine.Conversations;
using Engine.Objects;

namespace Engine.Tests.Conversations;

public sealed class LuaTests : DialogueTest
{
    /// <summary>
    /// Each pair is a script and a fragment of its error. The bare "too " serves where more than
    /// one limit could be hit first. Twelve doublings make a text of 4096 characters, too long for
    /// a variable. The scripts with 990 nested signs fail as Lua, while the one with 100,000 is
    /// turned down for its length.
    /// </summary>
    public static TheoryData<string, string> Hostile => new()
    {
        { "while true do end", "too many steps" },
        { "::again:: goto again", "too many steps" },
        { "local function f() return 1 + f() end f()", "too " },
        { "local s = 'x' while true do s = s .. s .. s .. s end", "too much memory" },
        { "local function f(...) return f(1, ..., ...) end f(1)", "too " },
        { "local t = {} for i = 1, 1e9 do t[i] = { i } end", "too " },
        { "while true do Note('again') end", "too many calls" },
        { "local s = 'x' for i = 1, 12 do s = s .. s end Variable['big'] = s", "short text" },
        { "Variable['kept'] = function() end", "a variable holds" },
        { "os.exit()", "Lua error" },
        { "io.open('x', 'w')", "Lua error" },
        { "return ('x'):rep(1e9)", "Lua error" },
        { "load('return 1')", "No Lua function is called load" },
        { "require('os')", "No Lua function is called require" },
        { "setmetatable(Variable, nil)", "No Lua function is called setmetatable" },
        { "return _MOONSHARP.version", "Lua error" },
        { "MoonSharp_dump_b64::AAAA", "Lua error" },
        { "Note({})", "must be a String" },
        { $"x = {new string('(', 990)}", "Lua error" },
        { $"x = {new string('{', 990)}", "Lua error" },
        { $"x = {new string('#', 990)}1", "Lua error" },
        { $"x = {new string('(', 100_000)}", "longer than" },
    };

    [Theory]
    [MemberData(nameof(Hostile))]
    public void A_hostile_script_is_ended_with_an_error_and_the_next_one_runs(string script, string error)
    {
        // A first run keeps one-time setup out of the measured bytes.
        Lua.Run("return");
        var before = GC.GetAllocatedBytesForCurrentThread();

        Lua.Run(script);

        // Counts what this thread allocated, whether or not it was freed since, and allows up to
        // 32 MiB.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 32 << 20);
        Assert.Contains(error, Assert.Single(Game.Errors).Text, StringComparison.Ordinal);
        Assert.Equal(0, Dialogue.Variables.Count);
        Assert.True(Lua.IsTrue("1 + 1 == 2"));
    }

    [Fact]
    public void Nothing_but_a_bounded_number_of_variables_outlasts_a_script()
    {
        // Overwriting Note and Variable must last only as long as this script.
        Lua.Run("Note = nil; Variable = {}; kept = 1");
        Lua.Run("Variable['n'] = 0; Note('still there')");
        Assert.False(Lua.IsTrue("kept == 1"));
        Assert.Equal("still there", Story);

        // More scripts than one interpreter compiles before it is replaced.
        for (var run = 0; run < 500; run++)
        {
            Lua.Run($"Variable['n'] = Variable['n'] + 1; for i = 1, 10 do Variable['v{run}-' .. i] = i end");
        }

        // The scripts ask for 5,001 names: n, and ten new ones in each of 500 runs. The limit of
        // 4096 is reached in the 410th run, yet n already exists and goes on counting to 500.
        Assert.Equal((500, 4096), (Dialogue.Variables.GetInt("n"), Dialogue.Variables.Count));
    }

    [Fact]
    public void Functions_take_and_give_plain_values_and_what_they_allocate_is_not_the_scripts()
    {
        // Allocates 8 MiB per call, which must not be charged to the script's memory.
        Lua.Register("Affords", (double price) => new byte[8 << 20].Length > 0 && price <= 2.5);
        Lua.Register("Fails", new Action(() => throw new InvalidOperationException("Broken")));
        Dialogue.Variables.Set("NAME_BABY", "Ann");

        // The failure is logged and the script goes on. The text '3' is taken as the number 3,
        // which is above 2.5.
        Lua.Run("Fails(); if Affords(2.5) and not Affords('3') then Note(Variable['NAME_BABY'] .. ' ' .. 3) end");

        Assert.Equal("Ann 3", Story);
        Assert.Contains("Broken", Assert.Single(Game.Errors).Text, StringComparison.Ordinal);
        // A return type that is no plain value is refused on registration, before a script can
        // call the function.
        Assert.Throws<ArgumentException>(() => Lua.Register("Leaks", () => Game));
    }

    /// <summary>
    /// A condition that fails counts as false, so the true results show that the unknown name was
    /// evaluated and not rejected.
    /// </summary>
    [Theory]
    [InlineData("MetRico", false)]
    [InlineData("not MetRico", true)]
    [InlineData("MetRico == nil", true)]
    [InlineData("Note ~= nil", true)]
    public void An_unknown_name_is_nil(string condition, bool holds) => Assert.Equal(holds, Lua.IsTrue(condition));

    [Fact]
    public void A_function_is_gone_with_its_registration_or_its_object()
    {
        Lua.Register("Call", Hooks.Call);
        Lua.Run("Call('first')");

        // Call stays registered but loses its object, while Note loses its registration. Two
        // errors show that the script went on after the first.
        Things.DestroyNow(Hooks);
        Lua.Unregister("Note");
        Lua.Run("Call('second'); Note('third')");

        Assert.Equal("first", Story);
        Assert.Equal(2, Game.Errors.Count);
    }
}
