/*
 * Builds the story's files from the contract and the screenplays. Run parses the contract once and
 * hands it to three stages: the hooks are compared with the game's types, the shared cast is
 * written, and each screenplay is compiled and, if it has no faults, exported. Write also keeps a
 * list of the pictures and recordings that a day needs, and BuildDays reads that list back to
 * report what the content lacks.
 */
using System.Globalization;
using System.Text;
using ContentBuild.Frame;
using Engine.Serialisation;
using Game.DayPlay.Import;

namespace ContentBuild.Story;

/// <summary>
/// Turns story/Marvane/day01.chat into the asset "story/Marvane/DAY01" and the served file story/Marvane/DAY01.json.
/// "story/common" holds only the cast and the variables, for the dialogue host.
/// </summary>
public sealed class StoryStep : BuildStep
{
    internal const string Contract = "story/contract.json";
    internal const string Screenplays = "story/**/*.chat";

    /// <summary>The files that a screenplay needs, each with its line and what it is.</summary>
    private const string NeedList = "needs.tsv";

    private const string Recording = "recording";

    public override void Run(Build build)
    {
        // Without exactly one contract the step does nothing, so the screenplays are not claimed
        // either.
        if (build.Claim(Contract) is not [var contractFile])
        {
            return;
        }

        build.Guard(contractFile.Origin, () =>
        {
            var contract = StoryContract.Parse(contractFile.ReadText());
            CheckHooks(build, contractFile, contract);
            BuildCast(build, contractFile, contract);
            BuildDays(build, contractFile, contract);
        });
    }

    /// <summary>"Marvane/DAY01" for story/Marvane/day01.chat.</summary>
    internal static string PathOf(ContentFile screenplay) =>
        $"{Path.GetFileName(Path.GetDirectoryName(screenplay.Path))}/{screenplay.Name.ToUpperInvariant()}";

    private static void CheckHooks(
        Build build, ContentFile contractFile, StoryContract contract) => build.Job("story/hooks", [contractFile], job =>
    {
        foreach (var fault in HookCheck.Faults(contract, typeof(DialogueHelper).Assembly.GetTypes()))
        {
            job.Report(contractFile, 0, fault);
        }
    });

    private static void BuildCast(Build build, ContentFile contractFile, StoryContract contract)
    {
        build.Job("story/common", [contractFile], job =>
            job.Asset($"story/common{PackagedDatabase.Extension}", Json.Write(DayExport.Packaged(new(), contract))));
        // Except also removes duplicates, so a missing portrait that two actors share is reported
        // once.
        foreach (var missing in contract.Portraits.Values.SelectMany(portraits => portraits).Except(AddressesOf(build, "portraits/*")))
        {
            build.Report(contractFile, 0, $"there is no portrait {missing}");
        }
    }

    private static void BuildDays(Build build, ContentFile contractFile, StoryContract contract)
    {
        var compiler = new StoryCompiler(contract);
        var addresses = AddressesOf(build, "**");
        // Starts with each day of the contract; what no screenplay has taken out by the end is
        // reported as unwritten.
        var unwritten = contract.Days.Keys.ToList();
        foreach (var file in build.Claim(Screenplays))
        {
            var path = PathOf(file);
            var name = contract.NameOf(path);
            unwritten.Remove(name);
            var made = build.Job(file.Address, [file, contractFile], job =>
            {
                var (play, faults) = compiler.Compile(name, file.ReadText());
                faults.ForEach(fault => job.Report(file, fault.Line, fault.Message));
                // A faulty screenplay writes neither its files nor a need list, so its missing
                // pictures are reported only once the faults are gone.
                if (play is not null && faults.Count == 0)
                {
                    Write(job, $"story/{path}", play, contract);
                }
            });

            // Outside the job, so that a file that goes away is missed although no screenplay has changed.
            // A day is recorded when it is staged.
            foreach (var use in made.Where(result => result.Path == NeedList).SelectMany(list => File.ReadLines(list.DiskPath)))
            {
                if (use.Split('\t') is [var line, var kind, var address] && !addresses.Contains(address)
                    && (kind != Recording || addresses.Contains($"days/{path}")))
                {
                    var remedy = kind == Recording ? "; run tools/sound/build.sh record" : "";
                    build.Report(file, int.Parse(line, CultureInfo.InvariantCulture), $"there is no {kind} {address}{remedy}");
                }
            }
        }

        unwritten.ForEach(name => build.Report(contractFile, 0, $"{name} has no screenplay"));
    }

    private static void Write(Job job, string address, Screenplay play, StoryContract contract)
    {
        var day = DayExport.DayFile(play);
        job.Serve($"{address}.json", Json.Write(day));
        job.Asset(address + PackagedDatabase.Extension, Json.Write(DayExport.Packaged(day, contract)));
        var pictures = play.Beats.Where(beat => beat.Fields.ContainsKey(EntryFields.Picture))
            .Select(beat => $"{beat.Line}\tpicture\t{DialogueContract.ChatPictureFolder}{beat.Fields[EntryFields.Picture]}\n");
        // The id is part of the address, so it must be set by now, and a changed id asks for
        // another recording. The folder is play.Name, which leaves out the main story's own
        // folder, unlike the address of the day's files.
        var recordings = play.Beats.Where(beat => beat.HasVoice).Select(beat => $"{beat.Line}\t{Recording}\tvo/{play.Name}/{beat.Id}\n");
        // BuildDays splits these entries at the tabs into line, kind and address, so both places
        // must keep the same three columns.
        job.Keep(NeedList, Encoding.UTF8.GetBytes(string.Concat(pictures.Concat(recordings))));
    }

    private static HashSet<string> AddressesOf(Build build, string pattern) => [.. build.Sources(pattern).Select(file => file.Address)];
}
