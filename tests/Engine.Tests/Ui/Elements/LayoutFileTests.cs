/*
 * Feeds the layout reader 20,000 nested elements and expects one problem that names the limit of
 * 64 levels, so the depth has to be refused before recursion could exhaust the stack.
 */
using Engine.Testing;
using Engine.Ui.Elements;

namespace Engine.Tests.Ui;

public sealed class LayoutFileTests
{
    [Fact]
    public void A_layout_nested_too_deep_is_refused_with_a_sentence()
    {
        using var game = GameHarness.Start();
        var text = $"<layout>{Repeated("<Element>")}{Repeated("</Element>")}</layout>";

        Assert.Contains("more than 64 levels deep", Assert.Single(new ElementLayout(text).Check()).Sentence, StringComparison.Ordinal);

        static string Repeated(string tag) => string.Concat(Enumerable.Repeat(tag, 20_000));
    }
}
