using System.Text;

namespace ContentBuild.Frame;

/// <summary>Takes the results of one piece of work. Paths have forward slashes and an extension.</summary>
public sealed class Job
{
    internal const string AssetKind = "asset";
    internal const string ServedKind = "served";
    internal const string KeptKind = "kept";

    private readonly Build _build;
    private readonly string _folder;

    internal Job(Build build, string folder) => (_build, _folder) = (build, folder);

    internal List<string> Results { get; } = [];

    /// <summary>A file that the game loads as if it lay under content/. It is packaged unless a bundle takes it.</summary>
    public void Asset(string path, byte[] bytes) => Write(AssetKind, path, bytes);

    /// <inheritdoc cref="Asset(string, byte[])"/>
    public void Asset(string path, string text) => Asset(path, Encoding.UTF8.GetBytes(text));

    /// <summary>A file that the local backend serves, as if it lay under content/server/.</summary>
    public void Serve(string path, byte[] bytes) => Write(ServedKind, path, bytes);

    /// <inheritdoc cref="Serve(string, byte[])"/>
    public void Serve(string path, string text) => Serve(path, Encoding.UTF8.GetBytes(text));

    /// <summary>A file only for the step itself, which gets it back from <see cref="Build.Job"/>.</summary>
    public void Keep(string path, byte[] bytes) => Write(KeptKind, path, bytes);

    /// <summary>Fails the build; the job runs again next time.</summary>
    public void Report(ContentFile file, int line, string sentence) => _build.Report(file, line, sentence);

    private void Write(string kind, string path, byte[] bytes)
    {
        if (!Engine.Storage.Files.IsPlainRelativePath(path))
        {
            throw new InvalidDataException($"\"{path}\" can't be the path of a result.");
        }

        // A result that comes out the same keeps its time, so that nothing made from it runs again.
        Folders.WriteIfChanged(Path.Combine(_folder, kind, path), bytes);
        Results.Add($"{kind}/{path}");
    }
}
