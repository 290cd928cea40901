/*
 * Turns the program's arguments into one immutable record. Parse takes them from a queue in order,
 * and each option replaces the record by a changed copy, so the last of two equal options wins. A
 * mistake of any kind leaves as a FormatException, whose message Program prints before it exits
 * with 2. Parsing also touches the disk: it makes the folders named by --profile and --cloud, and
 * checks that the journey exists.
 */
using Engine.Hosting;

namespace Desktop;

/// <summary>The options of ./play.</summary>
internal sealed record CommandLine
{
    public (int Width, int Height)? Window { get; private init; }

    public string? Profile { get; private init; }

    public string? Cloud { get; private init; }

    public string? Scene { get; private init; }

    public string? Journey { get; private init; }

    public bool Offscreen { get; private init; }

    public bool RealTime { get; private init; }

    public bool Watch { get; private init; }

    public bool Verbose { get; private init; }

    public bool FirstPicture { get; private init; }

    public bool Help { get; private init; }

    /// <summary>./play prints the same file, so that it needs no build to answer --help.</summary>
    public static string Usage => File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "usage.txt"));

    /// <exception cref="FormatException">With a sentence on what is wrong.</exception>
    public static CommandLine Parse(IEnumerable<string> arguments)
    {
        var line = new CommandLine();
        var rest = new Queue<string>(arguments);
        while (rest.TryDequeue(out var option))
        {
            // Takes the next argument off the queue, so the loop won't see it as an option. In
            // "--scene --watch", the second word counts as a missing value, not as a scene; a
            // single dash, as in "-h", would pass.
            string Value() => rest.TryDequeue(out var value) && value is not ("" or ['-', '-', ..])
                ? value
                : throw new FormatException($"{option} needs a value behind it.");
            line = option switch
            {
                "--window" => line with { Window = WindowSize.Parse(Value()) ?? throw BadSize() },
                "--profile" => line with { Profile = MakeFolder(Value()) },
                "--cloud" => line with { Cloud = MakeFolder(Value()) },
                "--scene" => line with { Scene = Value() },
                "--journey" => line with { Journey = Value() },
                "--offscreen" => line with { Offscreen = true },
                "--real-time" => line with { RealTime = true },
                "--watch" => line with { Watch = true },
                "--verbose" => line with { Verbose = true },
                "--first-picture" => line with { FirstPicture = true },

                // It tells ./play how to build.
                "--quick" => line,
                "--help" or "-h" => line with { Help = true },
                _ => throw new FormatException($"There is no option \"{option}\"."),
            };
        }

        // Checked only after the loop, so a missing journey fails even beside --help.
        return line.Journey is null || File.Exists(line.Journey)
            ? line
            : throw new FormatException($"There is no journey \"{line.Journey}\".");
    }

    /// <summary>
    /// A folder that exists already is fine. The full path comes back, so a relative one is
    /// resolved against the current directory just once, here.
    /// </summary>
    private static string MakeFolder(string path)
    {
        try
        {
            return Directory.CreateDirectory(path).FullName;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            throw new FormatException($"The folder \"{path}\" can't be made.", failure);
        }
    }

    private static FormatException BadSize() =>
        new($"--window takes a size like 450x975, each side from {WindowSize.Smallest} to {WindowSize.Largest}.");
}
