using System.Text;

namespace Simulation.Companion;

/// <summary>What a message is like, whatever it is about.</summary>
/// <param name="Heavy">How likely it is too heavy for a joke, from 0 to 1.</param>
/// <param name="Grave">How likely somebody is in distress or danger.</param>
/// <param name="Linked">How likely it would be misunderstood without the player's message before it.</param>
/// <param name="Acts">What it does, such as "bye" or "ask-her", and how likely.</param>
/// <param name="Kinds">What kind of thing it tells or asks, such as "re-kept-waiting", and how likely a remark on that kind answers it.</param>
public sealed record Impression(float Heavy, float Grave, float Linked, IReadOnlyDictionary<string, float> Acts, IReadOnlyDictionary<string, float> Kinds)
{
    private static readonly string[] AnswersToHer = ["fact", "yes", "no", "laugh", "agree", "doubt", "why", "play", "correct", "will", "nod"];

    /// <summary>Whether it is no distress by any measure, whatever its words.</summary>
    public bool IsHarmless { get; init; }

    public static Impression None { get; } = new(0f, 0f, 0f, new Dictionary<string, float>(), new Dictionary<string, float>());

    /// <summary>How likely it only goes on with her last line, and begins nothing new.</summary>
    public float GoesOn { get; } = AnswersToHer.Sum(act => Acts.GetValueOrDefault(act));

    /// <summary>How likely it puts right what she has just said.</summary>
    public float Corrects { get; } = Acts.GetValueOrDefault("correct");

    /// <summary>Whether no remark fits: it is too sad for one, or asks for a fact.</summary>
    public bool IsBeyondRemarks { get; } = Kinds.Count > 0 && Kinds[TactModel.NoKind] >= Kinds.Values.Max();

    /// <summary>How likely an answer to this act, or to this kind of thing, is right.</summary>
    public float Of(string actOrKind) => Acts.TryGetValue(actOrKind, out var likelihood) ? likelihood : Kinds[actOrKind];
}

/// <summary>
/// Feels how heavy a message is, and what it does: whether it answers her, takes up her joke, tells some news. That depends on what she has
/// just said, so it reads both. What kind of thing is told, "three legs" says only after "we've got a cat", so there it reads the message before, too.
/// It is a small transformer that shares the words of <see cref="GistModel"/>; tools/tact makes its file.
/// </summary>
public sealed class TactModel
{
    public const string ServedAt = "aumi/tact.bin";

    /// <summary>Stands among the kinds for what no remark answers.</summary>
    public const string NoKind = "none";

    /// <summary>In pieces of words: the end of her line, and the beginning of the message. What room they leave goes to the message before.</summary>
    private const int Hers = 24, Theirs = 36, Places = 64;

    /// <summary>How heavy it is, how grave and how linked stand first among the answers.</summary>
    private const int FirstAct = 3;

    /// <summary>How much surer of a remark she may be for being surer of the kind, and how sure when it's as likely as not.</summary>
    private const float KindCounts = 0.45f, Trust = 0.9f;

    private readonly WordPieces _words;
    private readonly TalkReader _reader;
    private readonly Linear _answers;

    public TactModel(Stream file, GistModel words)
    {
        using var reader = new BinaryReader(file, Encoding.UTF8, leaveOpen: true);
        _words = words.Pieces;
        Acts = TextsIn(reader);
        Kinds = TextsIn(reader);
        _reader = new(reader, words, Places, speakers: 2);
        _answers = new(reader, Transformer.Width, FirstAct + Acts.Count + Kinds.Count);
    }

    /// <summary>All that a message can do.</summary>
    public IReadOnlyList<string> Acts { get; }

    /// <summary>All kinds of things that it can tell or ask.</summary>
    public IReadOnlyList<string> Kinds { get; }

    /// <summary>The acts and the kinds, which stand at the beginning of its file.</summary>
    public static IReadOnlyList<string> AllIn(BinaryReader reader) => [.. TextsIn(reader), .. TextsIn(reader)];

    /// <param name="earlier">The player's message before, or nothing.</param>
    /// <param name="hers">What she said last, or nothing.</param>
    /// <param name="theirs">The message.</param>
    public Impression Of(string earlier, string hers, string theirs)
    {
        var answers = Read("", hers, theirs);
        var told = earlier is "" ? answers : Read(earlier, hers, theirs);
        var kinds = SharesOf(told[(FirstAct + Acts.Count)..]);
        return new(
            Likelihood.Of(answers[0]),
            Likelihood.Of(answers[1]),
            earlier is "" ? 0f : Likelihood.Of(told[2]),
            Acts.Zip(SharesOf(answers[FirstAct..(FirstAct + Acts.Count)])).ToDictionary(),
            Kinds.Zip(kinds, (kind, share) => (kind, Likelihood.Of(Trust + (KindCounts * MathF.Log(share / (1f - share)))))).ToDictionary());
    }

    private static float[] SharesOf(float[] answers)
    {
        var shares = Array.ConvertAll(answers, MathF.Exp);
        var all = shares.Sum();
        return Array.ConvertAll(shares, share => share / all);
    }

    internal static string[] TextsIn(BinaryReader reader) => [.. Enumerable.Range(0, reader.ReadInt32()).Select(_ => reader.ReadString())];

    private float[] Read(string earlier, string hers, string theirs)
    {
        int[] before = [.. _words.Of(hers).TakeLast(Hers)], message = [.. _words.Of(theirs).Take(Theirs)];
        var room = Places - before.Length - message.Length - (before is [] ? 3 : 4);
        return _answers.Of([_reader.Read([(1, [.. _words.Of(earlier).TakeLast(room)]), (0, before), (1, message)]).Mean])[0];
    }
}
