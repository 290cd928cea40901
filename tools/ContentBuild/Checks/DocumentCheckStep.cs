using System.Reflection;
using System.Text;
using ContentBuild.Frame;
using Engine.Runtime;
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

    public override void Run(Build build) => build.Survey = build.Job("documents", build.Assets.Values, job =>
    {
        using var session = Session.Begin(new SessionOptions { Assemblies = Assemblies ?? WholeGame.Assemblies, Seed = 0 });
        var facts = new DocumentSurvey(build, Rules ?? Builder.Discover<DocumentRule>()).Run();
        job.Keep("survey.json", Encoding.UTF8.GetBytes(Json.Write(facts)));
    }).SingleOrDefault();
}
