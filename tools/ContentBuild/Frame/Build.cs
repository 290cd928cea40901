namespace ContentBuild.Frame;

/// <summary>One run of the content build, as its steps see it.</summary>
public sealed class Build
{
    private const string ServerPrefix = "server/";

    private readonly List<ContentFile> _sources;
    private readonly HashSet<string> _claimed = [];
    private readonly JobLedger _ledger;

    internal Build(BuildOptions options)
    {
        Options = options;
        _ledger = new JobLedger(Path.Combine(options.OutputFolder, "jobs"), options.Force);
        var folder = Path.GetFileName(options.ContentFolder);
        _sources = [.. Folders.List(options.ContentFolder)
            .Where(path => !path.EndsWith(".md", StringComparison.Ordinal) && !path.Split('/').Any(part => part[0] == '.'))
            .Select(path => new ContentFile(path, Path.Combine(options.ContentFolder, path), $"{folder}/{path}"))];
    }

    public BuildOptions Options { get; }

    /// <summary>Survives every build: for downloads, which a job would otherwise fetch again after each change of code.</summary>
    public string CacheFolder => Directory.CreateDirectory(Path.Combine(Options.OutputFolder, "cache")).FullName;

    /// <summary>All that the game can load, by path. Whole once <see cref="BuildPhase.Convert"/> is over.</summary>
    public SortedDictionary<string, ContentFile> Assets { get; } = new(StringComparer.Ordinal);

    /// <summary>All that the local backend serves, by path.</summary>
    public SortedDictionary<string, ContentFile> Served { get; } = new(StringComparer.Ordinal);

    /// <summary>What the check of the documents found out about each asset, for bundling.</summary>
    internal List<ContentFile> Surveys { get; } = [];

    internal List<Problem> Problems { get; } = [];

    /// <summary>Ends the build, since it would drown in the faults that follow from it.</summary>
    internal Problem? UnmetNeed { get; private set; }

    internal List<string> JobsRun { get; } = [];

    /// <summary>The files under content/ that match a <see cref="Glob"/>, in order.</summary>
    public IReadOnlyList<ContentFile> Sources(string pattern) => _sources.FindAll(file => Glob.Matches(pattern, file.Path));

    /// <summary>As <see cref="Sources"/>, and keeps those files from being copied.</summary>
    public IReadOnlyList<ContentFile> Claim(string pattern)
    {
        var files = Sources(pattern);
        _claimed.UnionWith(files.Select(file => file.Path));
        return files;
    }

    /// <summary>
    /// Lets the steps that follow take a file as if it lay under content/, in place of the one that may lie there.
    /// </summary>
    public void AddSource(ContentFile file)
    {
        _sources.RemoveAll(source => source.Path == file.Path);
        _sources.Add(file);
    }

    /// <summary>A file of the repository outside content/, as the input of a job.</summary>
    public ContentFile RepositoryFile(string path) => new(path, Path.Combine(Options.RootFolder, path), path);

    public void Report(ContentFile file, int line, string sentence) => Problems.Add(new Problem(file.Origin, line, sentence));

    /// <summary>Tells whoever watches why this build takes longer.</summary>
    public void Note(string text) => Options.Notes.WriteLine(text);

    /// <summary>
    /// Runs the work, unless it ended without problems in an earlier build and its inputs are unchanged: then that run's
    /// results count again. What the work throws is a problem of its first input.
    /// </summary>
    /// <param name="name">The same in every build and unique in one: "story/day01".</param>
    /// <param name="inputs">Every file that the work reads.</param>
    /// <param name="work">Hands its results to the <see cref="Frame.Job"/>.</param>
    /// <param name="version">Without one, any change of code runs the work again; with one, only a change of this text does.</param>
    /// <returns>The files that the work made.</returns>
    public IReadOnlyList<ContentFile> Job(string name, IEnumerable<ContentFile> inputs, Action<Job> work, string? version = null)
    {
        var files = inputs.ToList();
        var origin = files.FirstOrDefault()?.Origin ?? name;
        var stamp = JobLedger.Stamp(files, version);
        var folder = _ledger.Open(name);
        if (_ledger.Recall(folder, stamp) is not { } results)
        {
            JobsRun.Add(name);
            _ledger.Forget(folder);
            var job = new Job(this, folder);
            var known = Problems.Count;
            Guard(origin, () => work(job));
            results = job.Results;
            if (Problems.Count == known)
            {
                _ledger.Record(folder, stamp, results);
            }
        }

        return [.. results.Select(result => Take(result, Path.Combine(folder, result), origin))];
    }

    internal void Guard(string origin, Action work)
    {
        try
        {
            work();
        }
        catch (UnmetNeedException failure)
        {
            UnmetNeed = new Problem(origin, 0, failure.Message);
            Problems.Add(UnmetNeed);
        }
        catch (Exception failure)
        {
            var line = failure switch
            {
                System.Xml.XmlException xml => xml.LineNumber,
                System.Text.Json.JsonException json => (int)(json.LineNumber + 1 ?? 0),
                _ => 0,
            };
            var isAboutTheFile = line > 0 || failure is IOException or InvalidDataException or FormatException;
            Problems.Add(new Problem(origin, line, isAboutTheFile ? failure.Message : failure.ToString()));
        }
    }

    internal void CopyUnclaimed()
    {
        foreach (var file in _sources.Where(file => !_claimed.Contains(file.Path)))
        {
            var isServed = file.Path.StartsWith(ServerPrefix, StringComparison.Ordinal);
            Add(isServed ? Served : Assets, isServed ? file with { Path = file.Path[ServerPrefix.Length..] } : file);
        }
    }

    internal void RemoveStaleJobs() => _ledger.RemoveUnopened();

    private ContentFile Take(string result, string diskPath, string origin)
    {
        var slash = result.IndexOf('/', StringComparison.Ordinal);
        var file = new ContentFile(result[(slash + 1)..], diskPath, origin);
        if (result[..slash] is not Frame.Job.KeptKind and var kind)
        {
            Add(kind == Frame.Job.AssetKind ? Assets : Served, file);
        }

        return file;
    }

    private void Add(SortedDictionary<string, ContentFile> files, ContentFile file)
    {
        if (!files.TryAdd(file.Path, file))
        {
            Report(file, 0, $"\"{file.Path}\" is also made from {files[file.Path].Origin}; rename one of them.");
        }
    }
}
