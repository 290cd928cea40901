using ContentBuild.Frame;
using ContentBuild.Story;

namespace ContentBuild.Translations;

/// <summary>Makes a language's sheets for translators, or brings them up to date with the screenplays.</summary>
internal static class SheetMaker
{
    /// <param name="content">The folder of the sources.</param>
    /// <param name="code">The language's.</param>
    /// <param name="days">Such as "Marvane/day04"; none stands for every sheet that the language has.</param>
    /// <returns>False when a sheet was not made or left as it is, for a reason that was written out.</returns>
    public static bool Refresh(string content, string code, IReadOnlyList<string> days)
    {
        // The game would never look for sheets in "jp" or "zh-hans".
        if (!Directory.Exists(Path.Combine(content, "strings", code)))
        {
            Console.Error.WriteLine($"There is no language \"{code}\": content/strings has a folder for each.");
            return false;
        }

        var folder = Directory.CreateDirectory(Path.Combine(content, Sheet.Folder, code)).FullName;
        var screenplays = new Screenplays(Source(StoryStep.Contract));
        var faults = new List<string>();
        foreach (var day in days.Count > 0 ? days : Folders.List(folder).Select(path => Path.ChangeExtension(path, null)))
        {
            var source = Source($"story/{day}.chat");
            var path = Path.Combine(folder, day + Sheet.Extension);
            var before = faults.Count;
            var earlier = File.Exists(path) ? File.ReadAllText(path) : "";
            var known = Sheet.Read(earlier, (line, sentence) => faults.Add($"{path}:{line}: {sentence}"));
            if (!File.Exists(source.DiskPath) || screenplays.Read(source) is not { } play)
            {
                faults.Add($"{source.Origin} is missing or can't be read.");
            }
            else if (faults.Count == before)
            {
                var lines = Sheet.LinesOf(play);
                Folders.WriteIfChanged(path, System.Text.Encoding.UTF8.GetBytes(Sheet.Write(lines, known)));
                Console.WriteLine($"{code}/{day}: {lines.Count(line => known.ContainsKey(line.Mark))} of {lines.Count} lines");
            }
        }

        faults.ForEach(Console.Error.WriteLine);
        return faults.Count == 0;

        ContentFile Source(string path) => new(path, Path.Combine(content, path), path);
    }
}
