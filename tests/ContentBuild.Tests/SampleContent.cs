/*
 * Gives a test a content folder on disk and the standard steps to build it with. The constructor
 * writes the files, Build runs the steps into the folder "out" beside them, and Catalogue reads
 * the outcome back. Folders and output live under one temporary root that goes away on Dispose.
 * The component and the asset at the end are types for the sample documents to name.
 */
using ContentBuild.Bundles;
using ContentBuild.Checks;
using ContentBuild.Frame;
using Engine.Content;
using Engine.Documents;
using Engine.Loading;
using Engine.Objects;
using Engine.Testing;

namespace ContentBuild.Tests;

/// <summary>A content folder of a test's own, with the steps that check and bundle it.</summary>
internal sealed class SampleContent : IDisposable
{
    private readonly TemporaryFolder _root = new();

    public SampleContent(params (string Path, string Text)[] files)
    {
        Options = new BuildOptions(Path.Combine(_root.Path, "content"), Path.Combine(_root.Path, "out"));
        // Write needs the content folder from Options, so Options has to be set first.
        Array.ForEach(files, file => Write(file.Path, file.Text));
    }

    public BuildOptions Options { get; }

    public string Profile => Path.Combine(_root.Path, "profile");

    /// <summary>
    /// Parsed again on each use, so it shows the latest build. Before the first one there is no
    /// file to read, and this throws.
    /// </summary>
    public Catalogue Catalogue => Catalogue.Parse(File.ReadAllBytes(Path.Combine(Options.DataFolder, Catalogue.FileName)));

    public void Write(string path, string text)
    {
        var file = new FileInfo(Path.Combine(Options.ContentFolder, path));
        file.Directory?.Create();
        File.WriteAllText(file.FullName, text);
    }

    public void Delete(string path) => File.Delete(Path.Combine(Options.ContentFolder, path));

    /// <summary>
    /// The steps of the test stand first in the list, ahead of the standard ones that also claim
    /// files.
    /// </summary>
    public BuildResult Build(params BuildStep[] further) => Builder.Run(Options,
    [
        .. further,
        new BundleClaimStep(),
        new DocumentCheckStep { Assemblies = [typeof(SampleContent).Assembly], Rules = [new ContentRefRule()] },
        new RemoteValuesStep(),
        new BundleStep(),
    ]);

    public void Dispose() => _root.Dispose();
}

/// <summary>
/// The properties are what documents set by name. Script holds the asset itself, while Next and
/// Tables hold references, which documents write with an @.
/// </summary>
internal sealed class SampleDay : Component
{
    public TextAsset? Script { get; set; }

    public ContentRef<SceneObject> Next { get; set; } = new();

    public List<ContentRef<SampleTable>> Tables { get; set; } = [];

    public BoundEvent Ended { get; } = new();

    public bool WasWoken { get; private set; }

    protected override void OnWake() => WasWoken = true;
}

internal sealed class SampleTable : DataAsset
{
    public int Goal { get; set; }
}
