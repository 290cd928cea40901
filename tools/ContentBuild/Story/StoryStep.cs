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
    private const string PictureList = "pictures.tsv";

    public override void Run(Build build)
    {
        if (build.Claim("story/contract.json") is not [var contractFile])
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
        foreach (var missing in contract.Portraits.Values.SelectMany(portraits => portraits).Except(AddressesOf(build, "portraits/*")))
        {
            build.Report(contractFile, 0, $"there is no portrait {missing}");
        }
    }

    private static void BuildDays(Build build, ContentFile contractFile, StoryContract contract)
    {
        var compiler = new StoryCompiler(contract);
        var pictures = AddressesOf(build, $"{DialogueContract.ChatPictureFolder}*");
        var unwritten = contract.Days.Keys.ToList();
        foreach (var file in build.Claim("story/**/*.chat"))
        {
            var path = $"{Path.GetFileName(Path.GetDirectoryName(file.Path))}/{file.Name.ToUpperInvariant()}";
            var name = contract.NameOf(path);
            unwritten.Remove(name);
            var made = build.Job(file.Address, [file, contractFile], job =>
            {
                var (play, faults) = compiler.Compile(name, file.ReadText());
                faults.ForEach(fault => job.Report(file, fault.Line, fault.Message));
                if (play is not null && faults.Count == 0)
                {
                    Write(job, $"story/{path}", play, contract);
                }
            });

            // Outside the job, so that a picture that goes away is missed although no screenplay has changed.
            foreach (var use in made.Where(result => result.Path == PictureList).SelectMany(list => File.ReadLines(list.DiskPath)))
            {
                if (use.Split('\t') is [var line, var picture] && !pictures.Contains(picture))
                {
                    build.Report(file, int.Parse(line, CultureInfo.InvariantCulture), $"there is no picture {picture}");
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
        var uses = play.Beats.Where(beat => beat.Fields.ContainsKey(EntryFields.Picture))
            .Select(beat => $"{beat.Line}\t{DialogueContract.ChatPictureFolder}{beat.Fields[EntryFields.Picture]}\n");
        job.Keep(PictureList, Encoding.UTF8.GetBytes(string.Concat(uses)));
    }

    private static HashSet<string> AddressesOf(Build build, string pattern) => [.. build.Sources(pattern).Select(file => file.Address)];
}
