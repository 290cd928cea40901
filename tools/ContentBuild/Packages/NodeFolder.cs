/*
 * Installs npm packages in a working folder and runs a Node script there that makes fonts and
 * pictures from them. Install must come first: it copies in the manifest, the lock file and the
 * script, and fills node_modules, which Prepare and LicenceOf depend on. Both programs start
 * through Run, which turns a missing program or a failing exit code into an UnmetNeedException.
 */
using System.ComponentModel;
using System.Diagnostics;
using System.Text.Json;
using ContentBuild.Frame;

namespace ContentBuild.Packages;

/// <summary>The folder outside the sources in which the pinned packages are installed and prepare.js runs.</summary>
internal sealed class NodeFolder(string path)
{
    private const string LockFile = "package-lock.json";

    public static IReadOnlyList<string> Files { get; } = ["package.json", LockFile, "prepare.js"];

    public string Path { get; } = Directory.CreateDirectory(path).FullName;

    /// <summary>Does nothing when this lock file is installed already. Downloads land in npm's cache, which working copies share.</summary>
    public void Install(IEnumerable<ContentFile> files, Action<string> note)
    {
        foreach (var file in files)
        {
            File.Copy(file.DiskPath, Inside(System.IO.Path.GetFileName(file.Path)), overwrite: true);
        }

        // The marker is a copy of the lock file inside node_modules. npm ci clears that folder
        // before it installs, and the marker is written only after npm succeeds, so an install
        // that was cut off is done again.
        var (installed, pinned) = (Inside("node_modules/.installed-lock"), File.ReadAllText(Inside(LockFile)));
        if (!File.Exists(installed) || File.ReadAllText(installed) != pinned)
        {
            note("Fetching the fonts and icons with npm. This happens once, and needs a connection.");
            Run(OperatingSystem.IsWindows() ? "npm.cmd" : "npm", "ci", "--prefer-offline", "--ignore-scripts", "--no-audit", "--no-fund");
            File.WriteAllText(installed, pinned);
        }
    }

    /// <summary>Runs the jobs and gives a line for each that failed.</summary>
    public string[] Prepare(string jobs)
    {
        File.WriteAllText(Inside("jobs.json"), jobs);
        // The script prints a line for a job that fails and still exits with 0, so one bad job
        // gives a line here and no exception.
        return Run("node", "prepare.js", "jobs.json").Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
    }

    /// <summary>A package's licence texts; for an icon set that ships none, the author and licence that it declares.</summary>
    public string LicenceOf(string package)
    {
        var folder = Inside($"node_modules/{package}");
        // The pattern takes both LICENSE and LICENCE. Ordinal order makes the joined text the same
        // on each machine.
        if (Directory.GetFiles(folder, "LICEN*") is [_, ..] texts)
        {
            return string.Join("\n\n", texts.Order(StringComparer.Ordinal).Select(File.ReadAllText));
        }

        using var facts = JsonDocument.Parse(File.ReadAllText(System.IO.Path.Combine(folder, "info.json")));
        var set = facts.RootElement;
        var licence = facts.RootElement.GetProperty("license");
        return $"{set.GetProperty("name")}\nCopyright (c) {set.GetProperty("author").GetProperty("name")}\n"
            + $"{licence.GetProperty("title")} licence: {licence.GetProperty("url")}\n";
    }

    private string Inside(string name) => System.IO.Path.Combine(Path, name);

    private string Run(string program, params string[] arguments)
    {
        using var process = new Process();
        process.StartInfo =
            new(program, arguments) { WorkingDirectory = Path, RedirectStandardOutput = true, RedirectStandardError = true };
        try
        {
            process.Start();
        }
        catch (Win32Exception)
        {
            throw new UnmetNeedException(
                $"The fonts and icons need Node.js, and \"{program}\" was not found. On Debian: apt-get install nodejs npm");
        }

        // Both streams must be drained at the same time. If the errors waited until the output had
        // ended, a program that filled the error pipe would stop, and neither side would go on.
        var complaints = process.StandardError.ReadToEndAsync();
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return process.ExitCode == 0
            ? output
            : throw new UnmetNeedException(
                $"The fonts and icons could not be made: {program} {arguments[0]} failed.\n{complaints.GetAwaiter().GetResult().Trim()}");
    }
}
