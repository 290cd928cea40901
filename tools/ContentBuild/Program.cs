/*
 * Reads the arguments, runs the build steps and prints the problems to the error stream and a
 * summary to the output. The exit code is 0 without problems, 1 with some, and 2 for arguments
 * that can't be read.
 */
using ContentBuild.Directing;
using ContentBuild.Frame;
using ContentBuild.Translations;
using Engine.Hosting;

const string Usage = """
    Turns what authors edit into what the game and its backend read.
    usage: ContentBuild [--content DIR] [--out DIR] [--force] [--plans "A B"]
      --content DIR  the sources; content/ by default
      --out DIR      gets data/ and server/; artifacts/content by default
      --force        runs every job, changed or not
      --plans "A B"  also draws the floor plans of these places, into artifacts/pictures/places
      --sheets CODE [DAY...]  builds nothing, but makes or refreshes a language's sheets for translators
    """;

var root = WorkingCopy.Root ?? Environment.CurrentDirectory;
var options = new BuildOptions(Path.Combine(root, "content"), Path.Combine(root, "artifacts", "content")) { RootFolder = root };
var plans = new List<string>();
for (var i = 0; i < args.Length; i++)
{
    switch (args[i])
    {
        // An option without its value fails the guard and falls to the default case, which prints
        // the usage. Raising i takes the value, so the loop doesn't read it as an option.
        case "--content" when i + 1 < args.Length:
            options = options with { ContentFolder = Path.GetFullPath(args[++i]) };
            break;
        case "--out" when i + 1 < args.Length:
            options = options with { OutputFolder = Path.GetFullPath(args[++i]) };
            break;
        case "--force":
            options = options with { Force = true };
            break;
        case "--plans" when i + 1 < args.Length:
            plans.AddRange(args[++i].Split(' '));
            break;
        // This returns at once and takes all that follows the language as days, so --content
        // counts only if it stands before it.
        case "--sheets" when i + 1 < args.Length:
            return SheetMaker.Refresh(options.ContentFolder, args[i + 1], args[(i + 2)..]) ? 0 : 1;
        default:
            Console.WriteLine(Usage);
            return args[i] == "--help" ? 0 : 2;
    }
}

// The floor plans run as one more step, after all the usual ones.
BuildStep[] extras = plans is [] ? [] : [new FloorPlan(plans, Path.Combine(root, "artifacts", "pictures", "places"))];
var result = Builder.Run(options with { Notes = Console.Out }, [.. Builder.AllSteps(), .. extras]);
foreach (var problem in result.Problems)
{
    Console.Error.WriteLine(problem);
}

Console.WriteLine(result.Summary);
return result.Problems.Count == 0 ? 0 : 1;
