using System.Reflection;
using System.Text;
using ContentBuild.Frame;
using Engine.Serialisation;
using Simulation;

namespace ContentBuild.Checks;

/// <summary>Builds every scene, template and data asset as the game would, without waking anything.</summary>
public sealed class DocumentCheckStep : BuildStep
{
    public override BuildPhase Phase => BuildPhase.Check;

    /// <summary>Whose types documents may name; by default the game's, and those of the simulated SDKs' screens.</summary>
    public IReadOnlyList<Assembly>? Assemblies { get; init; }

    /// <summary>By default, all in this project.</summary>
    public IReadOnlyList<DocumentRule>? Rules { get; init; }

    public override void Run(Build build)
    {
        using var survey = new DocumentSurvey(build, Assemblies ?? WholeGame.Assemblies);
        var days = build.Assets.Values.Where(IsDirected).ToLookup(file => file.Origin);
        var common = build.Assets.Values.Where(file => !IsDirected(file)).ToList();
        Check("documents", common, [], Rules ?? Builder.Discover<DocumentRule>());

        // No day needs another's files, so a changed one is checked alone. Lines and recordings say nothing about a directed scene.
        var stamp = JobLedger.Stamp(common.Where(file => file.Path.Split('/')[0] is not ("story" or "vo")), version: "");
        var stock = build.Job("documents/stock", [], job => job.Keep("stamp", Encoding.UTF8.GetBytes(stamp)), stamp);
        foreach (var day in days)
        {
            Check($"documents/{day.Key}", [.. day], stock, [new DayRule(), new ContentRefRule()]);
        }

        void Check(string name, List<ContentFile> files, IEnumerable<ContentFile> needs, IReadOnlyList<DocumentRule> rules) =>
            build.Surveys.AddRange(build.Job(name, [.. files, .. needs], job =>
                job.Keep("survey.json", Encoding.UTF8.GetBytes(Json.Write(survey.Run(files, rules))))));
    }

    private static bool IsDirected(ContentFile file) =>
        file.Path.StartsWith("days/", StringComparison.Ordinal) && file.Origin.EndsWith(".chat", StringComparison.Ordinal);
}
