/*
 * Loads small XML documents given as text and checks the objects they build, the sentences logged
 * for mistakes, and the calls and data assets they bind. Give mounts the files, Open puts a scene
 * around its text and runs the frame that loads it, and then Log and TakeTrace show what came of
 * it. KernelTest begins a session for each test, so mounted files and traces belong to that test
 * alone.
 */
using Engine.Documents;
using Engine.Loading;
using Engine.Numerics;
using Engine.Objects;

namespace Engine.Tests.Kernel;

public sealed class DocumentTests : KernelTest
{
    /// <summary>
    /// The two clock cases matter because Enum.Parse would accept both "Game, Real" and "2", so the
    /// reader has to refuse them itself. An expected sentence may break off early, since only the
    /// start is compared.
    /// </summary>
    [Theory]
    [InlineData("""<Ghost/>""", """There is no component "Ghost".""")]
    [InlineData("""<HookProbe speed="1"/>""", """HookProbe has no field "speed". It has clock, hides, on,""")]
    [InlineData("""<HookProbe><on event="Sang"/></HookProbe>""", """HookProbe has no event "Sang". It has OnCounted, Rang.""")]
    [InlineData("""<object position="0 NaN 0"/>""", "\"NaN\" is not a number.")]
    [InlineData("""<HookProbe throws="yes"/>""", "\"yes\" is neither true nor false.")]
    [InlineData("""<HookProbe tint="mauve"/>""", "\"mauve\" is neither a colour")]
    [InlineData("""<HookProbe clock="Game, Real"/>""", "\"Game, Real\" is none of Game, Real.")]
    [InlineData("""<HookProbe clock="2"/>""", "\"2\" is none of Game, Real.")]
    [InlineData("""<HookProbe><records value="1, 2"/></HookProbe>""", "<records> is a list and has no attributes")]
    [InlineData("""<HookProbe partner="#Nobody"/>""", """There is no object "Nobody" """)]
    [InlineData("""<HookProbe partner="#After"/>""", "\"After\" has no HookProbe.")]
    [InlineData("""<HookProbe hides="#Twin"/><object name="Twin"/><object name="Twin"/>""", "\"Twin\" could be")]
    [InlineData("""<HookProbe><on event="Rang" method="Sing"/></HookProbe>""", "\"#\" has no public method Sing")]
    [InlineData("""<HookProbe><on event="Rang" method="Count" text="3"/></HookProbe>""", "\"#\" has no public method Count")]
    [InlineData("""<HookProbe><on event="Rang" metod="Allowed"/></HookProbe>""", "A call has no attribute \"metod\"")]
    [InlineData("""<HookProbe><on event="Rang" target="#After"/></HookProbe>""", "A call needs a method.")]
    [InlineData("""<HookProbe>Hello</HookProbe>""", "<HookProbe> takes no text")]
    [InlineData("""<object from="kit/nothing"/>""", """There is no file at "kit/nothing".""")]
    [InlineData("""<NeedyProbe/>""", """NeedyProbe needs its field "friend".""")]
    [InlineData("""<include src="scenes/test"/>""", "scenes/test.xml is placed inside itself.")]
    [InlineData("""<include folder="kit/none"/>""", """There are no documents in the folder "kit/none".""")]
    [InlineData("""<amend object="After" positon="1 2 3"/>""", "An object has no attribute \"positon\".")]
    [InlineData("""<amend object="Nobody"/>""", """There is no object "Nobody" in this document.""")]
    [InlineData("""<Namesake/>""", "\"Namesake\" could be Engine.Tests.Kernel.DocumentTests+Here+Namesake or ")]
    public void A_mistake_is_named_with_file_and_line_and_the_rest_loads(string content, string sentence)
    {
        Open($"\n<object name='Host'>\n{content}\n</object><object name='After'/>");

        // Single also demands that one mistake gives one message.
        Assert.StartsWith($"Error: scenes/test.xml(3): {sentence}", Assert.Single(Log), StringComparison.Ordinal);
        Assert.True(Find("After").ActiveInTree);
    }

    [Theory]
    [InlineData("deep", "is nested more than 64 levels deep")]
    [InlineData("long", "MaxCharactersInDocument")]
    [InlineData("entities", "DTD is prohibited")]
    [InlineData("chain", "is placed more than 32 documents deep")]
    [InlineData("doubling objects", "makes more than 100000 objects and components")]
    [InlineData("doubling texts", "grows beyond")]
    [InlineData("own template", "is needed to build itself")]
    public void A_hostile_document_is_refused_with_a_sentence(string kind, string sentence)
    {
        static string Times(int count, string text) => string.Concat(Enumerable.Repeat(text, count));
        // Thirty links make 31 documents, below the limit of 32, so the doubling cases fail by
        // size and not by depth: two placements per link would come to 2^30, about a billion
        // objects, and p would grow to 2 * 3^30 characters. The chain of 5000 places one object
        // per link and fails by depth.
        var texts = kind switch
        {
            "deep" => [$"<template>{Times(20_000, "<object>")}{Times(20_000, "</object>")}</template>"],
            "long" => [$"<template><object>{Times(1_000_000, "<object/>")}</object></template>"],
            "entities" => ["<!DOCTYPE template [<!ENTITY a 'a'>]><template><object name='&a;'/></template>"],
            "chain" => Chain(5000, "<template><object from='NEXT'/></template>"),
            "doubling objects" => Chain(30, "<template><object><object from='NEXT'/><object from='NEXT'/></object></template>"),
            "doubling texts" => Chain(30, "<template p='ab'><object from='NEXT' p='{p}{p}{p}'/></template>"),
            _ => ["<template><object><HookProbe hides='kit/0'/></object></template>"],
        };
        Give([.. texts.Select((text, number) => ($"kit/{number}.xml", text))]);

        Assets.Load<SceneObject>("kit/0");

        Assert.Contains(Log, line => line.Contains(sentence, StringComparison.Ordinal));

        // Document n refers to n + 1, counting from kit/0, and the plain template at the end
        // closes the chain.
        static string[] Chain(int length, string link) =>
        [
            .. Enumerable.Range(1, length).Select(next => link.Replace("NEXT", $"kit/{next}", StringComparison.Ordinal)),
            "<template><object/></template>",
        ];
    }

    [Fact]
    public void A_folder_of_fragments_stands_in_their_own_order_and_each_may_amend_any_other()
    {
        Give(
            ("rooms/attic.xml", """<fragment order="100"><object name="Attic"><HookProbe tint="#FF0000"/></object></fragment>"""),
            ("rooms/cellar.xml", """
                <fragment order="20">
                  <object name="Cellar"/>
                  <amend object="Attic" position="0 9 0"><HookProbe partner="#Trunk"/><object name="Trunk"><HookProbe/></object></amend>
                </fragment>
                """),
            ("rooms/shed.xml", """<fragment><object name="Shed"/></fragment>"""),
            ("rooms/far/barn.xml", """<fragment order="1"><object name="Barn"/></fragment>"""));
        // Order sorts the fragments, 20 before 100, whatever the files are called. Cellar amends
        // Attic, which comes after it, so amendments have to wait until the fragments stand.
        Open("""<object name="House"><include folder="rooms"/></object>""");
        var attic = Find("Attic").Require<HookProbe>();

        // Shed is missing because it gives no order, and Barn because subfolders are not searched.
        Assert.Equal(["House", "Cellar", "Attic", "Trunk"], Find("House").Walk(inactive: true).Select(item => item.Name));
        // The amending HookProbe went into the one already there, so the tint is kept next to the
        // new partner.
        Assert.Equal(new Colour(1f, 0f, 0f, 1f), attic.tint);
        Assert.Same(Find("Attic/Trunk").Require<HookProbe>(), attic.partner);
        Assert.Equal(9f, attic.Placement.Position.Y);
        Assert.Contains(Log, line => line.StartsWith("Error: rooms/shed.xml(1): Say where it stands", StringComparison.Ordinal));
    }

    [Fact]
    public void A_placed_template_takes_parameters_and_changes_and_refers_to_its_own_parts()
    {
        Give(
            ("ui/palette.xml", """<asset type="Palette"><colour key="ember" value="#FF8442"/></asset>"""),
            ("kit/card.xml", """
                <template paint="white"><object name="Card">
                  <HookProbe tint="{paint}" partner="#Face"/><object name="Face"><HookProbe/></object>
                </object></template>
                """));
        // Warm gives paint another value, switches the probe off and moves a part that the
        // template already has; Plain falls back on the template's white.
        Open("""
            <object name="Plain" from="kit/card"/>
            <object name="Warm" from="kit/card" paint="ember/50" layer="UI"><HookProbe on="false"/><part name="Face" position="0 5 0"/></object>
            """);
        var (plain, warm) = (Find("Plain").Require<HookProbe>(), Find("Warm").Require<HookProbe>());
        var face = Find("Warm/Face");

        Assert.Empty(Log);
        Assert.Equal((Colour.White, true), (plain.tint, plain.On));
        // ember/50 is the palette's colour at 50 %: half of 255 is about 128, or 80 in hex.
        Assert.Equal(("#FF844280", false), (warm.tint.ToString(), warm.On));
        // Both cards hold a Face, and #Face means the one in the same card.
        Assert.Same(face, warm.partner.Alive()?.Owner);
        Assert.Equal((5f, Layers.UI), (face.Placement.Position.Y, face.Layer));
    }

    [Fact]
    public void Bound_calls_run_before_listeners_and_survive_their_removal()
    {
        Open("""
            <object name="A"><HookProbe>
              <on event="Counted"><call method="Count"/><call method="Count" int="1"/><call method="Allowed"/></on>
            </HookProbe></object>
            """);
        var counted = Find("A").Require<HookProbe>().OnCounted;
        counted.Add(number => Trace.Add($"listener{number}"));
        TakeTrace();

        counted.Invoke(7);
        counted.RemoveAll();
        counted.Invoke(8);

        // Count without an argument gets the event's number, 7 and then 8; int="1" puts a fixed
        // one in its place, and Allowed takes none. RemoveAll drops the listener but leaves the
        // calls from the document.
        Assert.Equal("A.count7 A.count1 A.allowed listener7 A.count8 A.count1 A.allowed", TakeTrace());
    }

    [Fact]
    public void A_call_from_outside_finds_its_target_late_and_reaches_only_hooks()
    {
        var target = ThingRef.ByName(nameof(HookProbe), "Day");
        var allowed = new BoundCall(target, "Allowed") { IsFromOutside = true };
        // Nobody is called Day yet, which costs the first of the three warnings.
        allowed.Invoke();

        // The second round replaces the scene, so a target remembered from the first would be
        // dead. Day is found although it is inactive and holds an EarlyProbe, a subclass of the
        // type asked for.
        for (var day = 0; day < 2; day++)
        {
            Open("""<object name="Day" active="false"><EarlyProbe/></object>""");
            TakeTrace();
            allowed.Invoke();
            (allowed with { Method = "Count", Mode = ArgumentMode.Whole, Value = 1 }).Invoke();
            // Count lacks ContentHook and is refused with a warning in each round, which makes 1 +
            // 2 = 3.
            Assert.Equal("Day.allowed", TakeTrace());
        }

        Assert.Equal(3, Log.Count(line => line.StartsWith("Warning", StringComparison.Ordinal)));
    }

    [Fact]
    public void Data_assets_are_shared_may_refer_to_each_other_and_clone_deeply()
    {
        Give(
            ("data/a.xml", """<asset type="ProbeData" other="data/b"><records><item amount="2"/></records></asset>"""),
            ("data/b.xml", """<asset type="ProbeData" other="data/a"/>"""),
            ("data/c.xml", """<asset type="ProbeData"><other other="data/a"><records><item amount="3"/></records></other></asset>"""));
        var original = Assets.Require<ProbeData>("data/a");
        var outer = Assets.Require<ProbeData>("data/c");

        // The item itself must be copied, not only the list, or the shared asset would read 9.
        Things.Clone(original).records[0].amount = 9;
        var inner = Things.Clone(outer).other;
        inner!.records[0].amount = 9; // The document has one.

        Assert.Same(original, original.other.Alive()?.other);
        Assert.Same(original, LoadedThings.Find(nameof(ProbeData), "a"));
        Assert.Equal((2, 3), (original.records[0].amount, outer.other?.records[0].amount));
        // An asset referred to by path stays shared when its holder is cloned, whereas the one
        // written inside data/c is copied.
        Assert.Same(original, inner.other);
    }

    /// <summary>
    /// Here and There hold components of the same short name, which makes Namesake ambiguous in a
    /// document; both have to stay.
    /// </summary>
    private static class Here
    {
        internal sealed class Namesake : Component;
    }

    private static class There
    {
        internal sealed class Namesake : Component;
    }
}
