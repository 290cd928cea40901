/*
 * Feeds small JSON texts to the configuration generator and looks at the JSON it returns or at the
 * sentences it reports. Every test goes through the Generate helper, which gathers the sentences
 * in a list that the test then compares.
 */
using ContentBuild.Configuration;
using Kestrum.CrossPromo;
using Kestrum.Serialization.Json;

namespace ContentBuild.Tests;

public sealed class ConfigurationStepTests
{
    /// <summary>
    /// Filled by the callback in Generate. xUnit makes a new instance for each test case, so the
    /// list starts out empty.
    /// </summary>
    private readonly List<string> _problems = [];

    [Fact]
    public void Every_field_is_written_also_inside_the_elements_of_a_list()
    {
        var config = Json.GetPropertyTreeFromJson(Generate("""{"logger":{"customCategories":[{"category":"Kestrum"}]}}"""));

        Assert.Empty(_problems);
        Assert.Equal("Kestrum", config.GetProperty("logger/customCategories/0/category")?.Value);
        // The input doesn't mention this field or the two below; their values must be filled in
        // from the defaults, even within a list element.
        Assert.Equal("0", config.GetProperty("logger/customCategories/0/minimumPriority")?.Value);
        Assert.Equal("6", config.GetProperty("logger/releaseBuildFilterSettings/typeFilter")?.Value);
        Assert.Equal("", config.GetProperty("servicesFacade/servicesConfig/storeServiceType")?.Value);
    }

    [Fact]
    public void A_node_corrects_its_values_before_they_are_written()
    {
        // The empty source is given on purpose: the node has to replace it with its default before
        // the JSON is written.
        var config = Json.GetPropertyTreeFromJson(Generate("""{"CrossPromo":{"waterfallsSource":""}}"""));

        Assert.Equal(CrossPromoConfigNode.DefaultCrossPromoWaterfallSourceType, config.GetProperty("CrossPromo/waterfallsSource")?.Value);
    }

    [Theory]
    [InlineData("""{"loger":{}}""", "There is no configuration node \"loger\".")]
    [InlineData("""{"servicesFacade":{"servicesConfig":{"shop":""}}}""", "\"servicesFacade/servicesConfig\" has no field \"shop\".")]
    [InlineData("""{"diagnostics":{"throwExceptions":"maybe"}}""", "Can't parse and match type for field: throwExceptions with value 'maybe'")]
    [InlineData(
        """{"usercentrics":{"generalRuleSetId":"general"}}""",
        "\"usercentrics\" lacks a value that it needs, or has one that it can't use.")]
    public void A_value_that_no_node_takes_fails_the_build(string values, string problem)
    {
        Generate(values);

        // The whole list is compared, so one wrong value must lead to exactly one sentence.
        Assert.Equal([problem], _problems);
    }

    private string Generate(string values) => ConfigurationStep.Generate(values, (_, sentence) => _problems.Add(sentence));
}
