/*
 * Writes one faulty style sheet or layout into a temporary content folder, builds it with the
 * element check as the only step and compares the problem that comes out. The cases vary the kind
 * of mistake and the line it stands on.
 */
using ContentBuild.Checks;
using ContentBuild.Frame;
using Engine.Testing;

namespace ContentBuild.Tests;

public sealed class ElementCheckTests
{
    [Theory]
    [InlineData("a.css", "/* one\ntwo */\n.a {\n  width: 3pz;\n}", "4: error: \"3pz\" is not a length")]
    [InlineData("a.css", ".a { color: white;\n  colour: white }", "2: error: There is no style property \"colour\".")]
    [InlineData("a.css", ".a { color: embers }", "1: error: \"embers\" is neither a colour")]
    [InlineData("a.css", ".a { background-image: url(icons/gone) }", "1: error: There is no picture at \"icons/gone\".")]
    [InlineData("a.css", ".a,\n.b:hovered { width: 1 }", "2: error: \":hovered\" is none of")]
    [InlineData("a.css", ".a { width: 1 }\n\n.b { width: 1", "3: error: This rule's { is never closed.")]
    [InlineData("a.layout", "<layout>\n<Buton/></layout>", "2: error: There is no element <Buton>.")]
    [InlineData("a.layout", "<layout><Button\n txt=\"Go\"/></layout>", "2: error: <Button> has no \"txt\".")]
    [InlineData("a.layout", "<layout>\n\n<Slider high=\"much\"/></layout>", "3: error: \"much\" is not a number.")]
    [InlineData("a.layout", "<layout>\n<Label style=\"display: grid\"/></layout>", "2: error: \"grid\" is none of")]
    [InlineData("a.layout", "<layout sheets=\"gone\"/>", "1: error: There is no style sheet at \"gone\".")]
    [InlineData("a.layout", "<layout>\n<Element>\n</layout>", "3: error: ")]
    public void A_mistake_is_named_with_file_and_line(string file, string text, string problem)
    {
        using var folder = new TemporaryFolder();
        var content = Directory.CreateDirectory(Path.Combine(folder.Path, "content")).FullName;
        File.WriteAllText(Path.Combine(content, file), text);

        // The step gets no assemblies, so the elements in the cases must be known without them.
        var result = Builder.Run(new BuildOptions(content, Path.Combine(folder.Path, "out")), [new ElementCheckStep { Assemblies = [] }]);

        // The file has to be found faulty exactly once. Only the beginning is compared, so the
        // message may go on, for instance with a list of the allowed words.
        Assert.StartsWith($"content/{file}:{problem}", Assert.Single(result.Problems).ToString(), StringComparison.Ordinal);
    }
}
