/*
 * Keeps a folder for each job under root, with the job's results and a record: the stamp on the
 * first line, then the results' paths. The calls have an order: Open gives the folder, Recall
 * tells whether its results still hold, and if not, Forget comes before the work and Record after
 * it. RemoveUnopened must come last, as it deletes what Open did not hand out.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Engine.Runtime;
using Simulation;

namespace ContentBuild.Frame;

/// <summary>Remembers between builds what each job was made from and what it made. Each job has a folder.</summary>
internal sealed class JobLedger(string root, bool force)
{
    private const string RecordName = "record";

    /// <summary>
    /// Changed code gets new module ids when it is built, so jobs without a version of their own
    /// run again.
    /// </summary>
    private static readonly string CodeVersion = string.Join(
        ' ',
        WholeGame.Assemblies.Append(typeof(Session).Assembly).Append(typeof(JobLedger).Assembly)
            .Select(assembly => assembly.ManifestModule.ModuleVersionId));

    private readonly HashSet<string> _opened = [];

    public static string Stamp(IEnumerable<ContentFile> inputs, string? version)
    {
        // Length and write time stand for the content, so no input is read here. The order of the
        // inputs counts too.
        var text = string.Join('\n', inputs.Select(file => $"{file.Path} {Describe(file.DiskPath)}").Append(version ?? CodeVersion));
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));
    }

    public string Open(string name)
    {
        // Escaping turns a slash in a name into plain characters, so each job's folder lies
        // directly under root, where RemoveUnopened looks.
        var folder = Path.Combine(root, Uri.EscapeDataString(name));
        return _opened.Add(folder) ? folder : throw new InvalidOperationException($"Two jobs are named \"{name}\".");
    }

    public List<string>? Recall(string folder, string stamp)
    {
        var record = Path.Combine(folder, RecordName);
        return !force && File.Exists(record) && File.ReadAllLines(record) is [var known, .. var results] && known == stamp
            && results.All(result => File.Exists(Path.Combine(folder, result)))
                ? [.. results]
                : null;
    }

    /// <summary>Before a job runs, so that one that fails or is cut off never counts as done.</summary>
    public void Forget(string folder) => File.Delete(Path.Combine(Directory.CreateDirectory(folder).FullName, RecordName));

    public void Record(string folder, string stamp, List<string> results)
    {
        Folders.KeepOnly(folder, results.Contains);
        Folders.WriteIfChanged(Path.Combine(folder, RecordName), Encoding.UTF8.GetBytes(string.Join('\n', results.Prepend(stamp))));
    }

    public void RemoveUnopened()
    {
        // Full names are compared with the paths that Open joined, so root must itself be a full
        // path.
        foreach (var folder in Directory.CreateDirectory(root).GetDirectories().Where(folder => !_opened.Contains(folder.FullName)))
        {
            folder.Delete(recursive: true);
        }
    }

    private static string Describe(string path) =>
        new FileInfo(path) is { Exists: true } file
            ? string.Create(CultureInfo.InvariantCulture, $"{file.Length} {file.LastWriteTimeUtc.Ticks}")
            : "missing";
}
