/*
 * Measures a game by courses and framework measures, and prints one JSON line for each result. The
 * first argument is the game and the rest are names that narrow the run; with no names, everything
 * runs. Called with BareWindow.Option first, it only shows the bare window. A HarnessException
 * ends the run with code 1, after whatever was already printed.
 */
using Bench;
using Engine.Testing;

if (args is [BareWindow.Option, .. var wantsFrames])
{
    BareWindow.Show(measureFrames: wantsFrames.Length > 0);
    return 0;
}

var courses = Course.AllIn(Path.Combine(ProjectFolders.Root, "tools", "Bench", "courses"));
var known = courses.SelectMany(course => course.Names).Concat(FrameworkMeasures.Names).Distinct().ToList();
if (args is not [var game, .. var wanted] || wanted.Except(known).Any())
{
    Console.Error.WriteLine($"""
        usage: ./bench [NAME...]
        Prints one JSON line a measure; its ratio is to a bare window (for JSON: to the standard library), measured in the same run.
        A name is a course, a measure or a scene: {string.Join(' ', known)}
        """);
    return args.Contains("--help") ? 0 : 2;
}

try
{
    if (wanted.Length == 0 || FrameworkMeasures.Names.Intersect(wanted).Any())
    {
        foreach (var measure in FrameworkMeasures.Run().Where(measure => wanted.Length == 0 || wanted.Contains(measure.Name)))
        {
            Console.WriteLine(measure);
        }
    }

    foreach (var course in courses.Where(course => wanted.Length == 0 || course.Names.Intersect(wanted).Any()))
    {
        // Filtered again, since a course picked for one of its names may yield other measures too;
        // the course's own name keeps them all.
        foreach (var measure in course
            .Run(game, wanted)
            .Where(measure => wanted.Length == 0 || wanted.Intersect([course.Name, measure.Name, measure.Scene]).Any()))
        {
            Console.WriteLine(measure);
        }
    }

    return 0;
}
catch (HarnessException failure)
{
    Console.Error.WriteLine(failure.Message);
    return 1;
}
