/*
 * Turns the companion's sources into what the backend serves: the model with its manifest, the
 * understanding learnt from examples, and the reply book. Run splits this into up to three jobs by
 * what each of them reads. The last two parse the reply files separately through Read, and only
 * the replies job goes on to hold the book against model, atlas, acts and story.
 */
using System.Security.Cryptography;
using System.Text;
using ContentBuild.Frame;
using Engine.Serialisation;
using Game.Companion.Avatar;
using Simulation.Companion;

namespace ContentBuild.Companion;

/// <summary>Gives the backend the companion's model, under a name that changes with it, and her checked replies.</summary>
internal sealed class CompanionStep : BuildStep
{
    public override void Run(Build build)
    {
        var files = build.Claim("companion/replies/*.replies");
        // Each pattern takes exactly one match, so none and several both end the step before it
        // adds a job.
        if (build.Sources("art/companion/companion.glb") is not [var model]
            || build.Sources($"{AumiPoseAtlas.Address}.json") is not [var atlas]
            || build.Sources($"server/{TactModel.ServedAt}") is not [var tact])
        {
            return;
        }

        build.Job("companion/model", [model], job => ServeModel(job, model.ReadBytes()), version: "1");
        if (files.Count > 0)
        {
            var voices = build.Sources("server/aumi/voices/*.mp3");
            var story = build.Sources("story/*/*.chat");
            if (build.Sources($"server/{GistModel.ServedAt}") is [var gists])
            {
                build.Job("companion/understanding", [.. files, gists], job => ServeUnderstanding(job, files, new KnownGists(build.CacheFolder, gists.ReadBytes())), version: "7");
            }

            build.Job("companion/replies", [.. files, model, atlas, tact, .. voices, .. story], job =>
                build.Note(Summary(ServeReplies(job, files, story, model, atlas, tact), voices)));
        }
    }

    private static void ServeModel(Job job, byte[] model)
    {
        job.Serve(CompanionRoutes.ModelPath, model);
        // The name carries the first ten hex digits of the model's SHA-256. Because of the "$$",
        // only doubled braces insert a value, and the single ones are JSON.
        job.Serve(CompanionRoutes.ManifestPath, $$"""{"file":"rivir-{{Convert.ToHexStringLower(SHA256.HashData(model))[..10]}}.glb"}""");
    }

    /// <summary>Only the examples and what she makes of them can change it, and then the version must, too.</summary>
    private static void ServeUnderstanding(Job job, IReadOnlyList<ContentFile> files, KnownGists known)
    {
        // The empty action drops mistakes in the files here, as ServeReplies reads the same files
        // and reports them.
        job.Serve(Understanding.ServedAt, Json.Write(Read(files, (_, _, _) => { }).LearnFromExamples(known)));
        // Must come after the learning: Save writes the gists that were used in this run, and
        // before that there are none.
        known.Save();
    }

    private static RepliesReader Read(IReadOnlyList<ContentFile> files, Action<ContentFile, int, string> report)
    {
        var reader = new RepliesReader(report);
        foreach (var file in files)
        {
            reader.Read(file, file.ReadText());
        }

        return reader;
    }

    private static ReplyBook ServeReplies(
        Job job, IReadOnlyList<ContentFile> files, IReadOnlyList<ContentFile> story, ContentFile model, ContentFile atlas, ContentFile tact)
    {
        var reader = Read(files, job.Report);
        // Waits until the last file has been read, because Learn splits the story with the book's
        // spellings.
        reader.Learn(string.Join('\n', story.Select(day => day.ReadText())));

        var primitives = Json.Read<AumiPoseAtlas>(atlas.ReadText())?.Prims ?? [];
        using var acts = new BinaryReader(new MemoryStream(tact.ReadBytes()));
        foreach (var lack in new RepliesCheck(reader, ClipsOf(model.ReadBytes()), [.. primitives.Select(prim => prim.Name)], TactModel.AllIn(acts)).Run())
        {
            // What the book lacks as a whole has no line, so it goes to the first file. Run starts
            // this job only if there is one.
            job.Report(files[0], 0, lack);
        }

        job.Serve(ReplyBook.ServedAt, Json.Write(reader.Book));
        return reader.Book;
    }

    /// <summary>The description of a binary glTF file begins at byte 20, and its length stands at 12.</summary>
    private static string[] ClipsOf(byte[] model)
    {
        var description = Json.Read<Description>(Encoding.UTF8.GetString(model, 20, BitConverter.ToInt32(model, 12)));
        return Array.ConvertAll(description?.Animations ?? [], clip => clip.Name);
    }

    private static string Summary(ReplyBook book, IReadOnlyList<ContentFile> voices)
    {
        var replies = book.AllReplies.Select(said => said.Reply.Id).ToList();
        // A voice belongs to a reply when its name equals the reply's id. The id is made from the
        // text, so a reworded reply counts as silent until it has a new voice.
        var silent = replies.Except(voices.Select(voice => voice.Name)).Count();
        return $"Companion: {replies.Count} replies to {book.Topics.Count} topics, {silent} of them without a voice.";
    }

    private sealed record Description(Named[] Animations);

    private sealed record Named(string Name);
}
