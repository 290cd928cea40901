using System.Reflection;
using ContentBuild.Frame;
using Engine.Documents;
using Engine.Loading;
using Engine.Runtime;
using Engine.Ui.Elements;
using Game;

namespace ContentBuild.Checks;

/// <summary>Reads every layout and style sheet as a UI document would.</summary>
public sealed class ElementCheckStep : BuildStep
{
    public override BuildPhase Phase => BuildPhase.Check;

    /// <summary>Whose elements layouts may name; the game's by default.</summary>
    public IReadOnlyList<Assembly>? Assemblies { get; init; }

    public override void Run(Build build)
    {
        var all = build.Assets.Values;
        var files = all.Where(file => file.Extension is ".layout" or ".css").ToList();
        if (files.Count == 0)
        {
            return;
        }

        // Any other file may be a picture, font or palette that they name.
        build.Job("elements", all, job =>
        {
            using var session = Session.Begin(new SessionOptions { Assemblies = Assemblies ?? GameAssemblies.All, Seed = 0 });
            Assets.Mount(new AssetSource(all.Select(file => new AssetFile(file.Path, () => File.OpenRead(file.DiskPath)))));
            foreach (var file in files)
            {
                foreach (var problem in ProblemsOf(file))
                {
                    job.Report(file, problem.Line, problem.Sentence);
                }
            }
        });
    }

    private static IReadOnlyList<DocumentProblem> ProblemsOf(ContentFile file) =>
        file.Extension == ".css" ? Assets.Require<StyleSheet>(file.Path).Problems : Assets.Require<ElementLayout>(file.Path).Check();
}
