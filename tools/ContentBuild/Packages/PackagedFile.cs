/*
 * Reads the list of wanted fonts and pictures, and derives from each entry its kind, the path of
 * its result and the npm package behind it. ReadList lets through only the folders fonts, icons
 * and emoji, so for its entries the last case of each switch means emoji.
 */
namespace ContentBuild.Packages;

/// <summary>One line of content/packages.list: an address, and what in which package it is made from.</summary>
internal sealed record PackagedFile(int Line, string Address, string Source, string Option)
{
    public string Folder => Address.Split('/')[0];

    public string Kind => Folder switch { "fonts" => "font", "icons" => "icon", _ => "emoji" };

    public string Path => Address + (Kind == "font" ? ".ttf" : ".png");

    public string Package => Kind switch
    {
        "font" => string.Join('/', Source.Split('/').Take(Source[0] == '@' ? 2 : 1)),
        "icon" => "@phosphor-icons/core",
        _ => "@iconify-json/fluent-emoji",
    };

    /// <summary>A line that two people both added counts once.</summary>
    public static List<PackagedFile> ReadList(string text, Action<int, string> report)
    {
        var files = new List<PackagedFile>();
        foreach (var (index, line) in text.Split('\n').Index())
        {
            // Without separators, Split cuts at any white space, so a carriage return at the
            // line's end goes too.
            var words = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words is [] or [['#', ..], ..])
            {
                continue;
            }

            if (words.Length > 3 || words[0].Split('/') is not ["fonts" or "icons" or "emoji", [_, ..] name])
            {
                report(index + 1, "A line is fonts/NAME, icons/NAME or emoji/NAME, and at most a source and an option behind it.");
                continue;
            }

            var file = new PackagedFile(index + 1, words[0], words.ElementAtOrDefault(1) ?? name, words.ElementAtOrDefault(2) ?? "");
            // The first line for an address wins. A later one is dropped in silence if only its
            // line number differs, otherwise with a report.
            if (files.Find(other => other.Address == file.Address) is not { } earlier)
            {
                files.Add(file);
            }
            else if (earlier with { Line = file.Line } != file)
            {
                report(file.Line, $"Line {earlier.Line} already makes \"{file.Address}\" from something else.");
            }
        }

        return files;
    }
}
