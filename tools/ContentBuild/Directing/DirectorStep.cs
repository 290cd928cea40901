/*
 * Finds the screenplays that are to be directed, runs a build job for each and passes the
 * documents on as sources for later steps. Run opens the store, enters its places into the tables
 * and starts the jobs; Direct does the work inside a job. A job also leaves a listing, which Run
 * reads back to enter the days once all are through.
 */
using System.Text;
using System.Xml.Linq;
using ContentBuild.Directing.Stock;
using ContentBuild.Frame;
using ContentBuild.Story;

namespace ContentBuild.Directing;

/// <summary>
/// Stages every screenplay that has a "@home" or a "@place", and enters it wherever a day must be listed; see docs/directing.md.
/// What it writes goes through the rest of the build like hand-written content.
/// </summary>
public sealed class DirectorStep : BuildStep
{
    /// <summary>
    /// Run sorts the results by this name: the listing goes to the tables and the rest become
    /// sources.
    /// </summary>
    private const string Entry = "listing.xml";

    private static readonly string[] StockPatterns =
        ["environments/*", "cast/*", "effects/*", "art/places/*", "art/props/*", "art/people/*", "art/clips/*", "art/outfits/*"];

    public override BuildPhase Phase => BuildPhase.Author;

    public override void Run(Build build)
    {
        build.Claim($"{Store.Folder}/**");
        // Unless there is exactly one contract file, nothing is directed.
        if (build.Sources(StoryStep.Contract) is not [var contractFile])
        {
            return;
        }

        using var store = new Store(build);
        var contract = StoryContract.Parse(contractFile.ReadText());
        var tables = new Tables(build);
        tables.AddPlaces(store.Places.Values);

        // One file that changes whenever any of the stock does, so that each day need not look at it all.
        var stamp = JobLedger.Stamp(StockPatterns.Append($"{Store.Folder}/**").SelectMany(build.Sources), version: "");
        var stock = build.Job("director/stock", [], job => job.Keep("stamp", Encoding.UTF8.GetBytes(stamp)), stamp);
        var days = new List<XElement>();
        foreach (var file in build.Sources(StoryStep.Screenplays).Where(IsDirected))
        {
            var handWritten = build.Claim($"{file.Address}.xml");
            // What Direct reads should be covered by these inputs, the stock by its stamp;
            // otherwise a change to it would not direct the day again.
            var results = build.Job($"director/{file.Address}", [file, contractFile, .. handWritten, .. stock], job =>
                Direct(build, job, store, contract, file, handWritten));
            // The listing is loaded from the stored result and not handed out of the lambda, so
            // this does not depend on the job's work having run this time.
            days.AddRange(results.Where(result => result.Path == Entry).Select(result => XElement.Load(result.DiskPath)));
            results.Where(result => result.Path != Entry).ToList().ForEach(build.AddSource);
        }

        tables.AddDays(days.ConvertAll(DayListing.Read));
    }

    private static bool IsDirected(ContentFile screenplay) =>
        File.ReadLines(screenplay.DiskPath).Any(line => line.TrimStart().Split(' ')[0] is "@home" or "@place");

    private static void Direct(
        Build build, Job job, Store store, StoryContract contract, ContentFile file, IEnumerable<ContentFile> handWritten)
    {
        var path = StoryStep.PathOf(file);
        var (play, faults) = new StoryCompiler(contract).Compile(contract.NameOf(path), file.ReadText());
        // A screenplay that does not compile leaves no documents and no listing, just its reports.
        if (play is not null && faults is [])
        {
            var director = new DayDirector(store, play);
            foreach (var beside in handWritten)
            {
                // The line info lets a fault in the hand-written file name its line.
                build.Guard(beside.Origin, () => director.AddHandWritten(XElement.Load(beside.DiskPath, LoadOptions.SetLineInfo)));
            }

            foreach (var (address, document) in director.Direct($"days/{path}"))
            {
                job.Keep($"{address}.xml", Encoding.UTF8.GetBytes(document.ToString()));
            }

            // The same list goes on to DayListing.Of, which adds its own faults before they are
            // reported below. The director's environments are read after Direct has filled them.
            faults = director.Faults;
            job.Keep(Entry, Encoding.UTF8.GetBytes(DayListing.Of(play, path, director.Environments, store, faults).Write().ToString()));
        }

        faults.ForEach(fault => job.Report(file, fault.Line, fault.Message));
    }
}
