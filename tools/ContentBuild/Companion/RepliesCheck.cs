/*
 * Checks the finished book, once all reply files have been read. Run reports the faults of topics,
 * replies and move scripts at their lines, through the reader, and returns what has no line for
 * the caller to report. Both FaultOf methods go through their tests in order and give only the
 * first fault, so a second one shows after the first is mended.
 */
using System.Text.RegularExpressions;
using Game.Companion.Avatar;
using Simulation.Companion;

namespace ContentBuild.Companion;

/// <summary>Holds her replies against her model, her pose atlas and the story's secrets.</summary>
/// <param name="reader">What has been read, and where.</param>
/// <param name="clips">Her model's.</param>
/// <param name="primitives">Her pose atlas's.</param>
/// <param name="acts">What messages can do, and of what kind they can be.</param>
internal sealed partial class RepliesCheck(RepliesReader reader, IReadOnlyList<string> clips, IReadOnlyList<string> primitives, IReadOnlyList<string> acts)
{
    /// <summary>A longer one fills the screen, and keeps the microphone locked for too long.</summary>
    private const int LongestReply = 220;

    private readonly ReplyBook _book = reader.Book;

    private IEnumerable<Reply> Replies => _book.AllReplies.Select(said => said.Reply);

    /// <returns>What the book lacks as a whole; the rest is reported at its line.</returns>
    public IEnumerable<string> Run()
    {
        Report(_book.Topics, FaultOf);
        Report(Replies, FaultOf);
        // GroupBy keeps the book's order, so the first topic of a name stands and each later one
        // is reported. The next line treats replies with equal texts alike.
        Report(_book.Topics.GroupBy(topic => topic.Name).SelectMany(same => same.Skip(1)), _ => "Another topic has this name.");
        Report(Replies.GroupBy(reply => reply.Text).SelectMany(same => same.Skip(1)), _ => "She says this elsewhere already.");

        string[] channels = [.. primitives, MoveChannels.Sway, MoveChannels.Bounce, MoveChannels.Crouch, MoveChannels.Reset];
        Report(_book.Moves.Values, move => Unknown("channel", move.Steps.SelectMany(step => step.Names), channels));
        return
        [
            .. ReplyBook.GreetingTopics.Where(name => _book.Find(name) is null)
                .Select(name => $"The topic \"{name}\" is missing."),
            .. Unused("expression", FaceTables.Expressions.Keys, Replies.Select(reply => reply.Expression)),
            .. Unused("gesture", clips.Where(clip => clip != "idle"), Replies.SelectMany(reply => reply.Gestures)),
            .. Unused("move script", _book.Moves.Keys, Replies.Select(reply => reply.Move)),
        ];
    }

    /// <summary>
    /// Looks the other way than Unknown: it finds what exists but is not used. A name that is used
    /// but does not exist passes here and is left to FaultOf.
    /// </summary>
    private static IEnumerable<string> Unused(string kind, IEnumerable<string> all, IEnumerable<string> used) =>
        all.Except(used).Select(name => $"No reply uses the {kind} \"{name}\".");

    /// <summary>
    /// Null means that all names are known, which lets callers chain several of these with "??".
    /// Otherwise the first unknown name makes the sentence.
    /// </summary>
    private static string? Unknown(string kind, IEnumerable<string> names, IEnumerable<string> known) =>
        names.Except(known).FirstOrDefault() is { } name ? $"There is no {kind} \"{name}\". There are: {string.Join(", ", known)}." : null;

    /// <summary>
    /// Plain phrases may come in too and are left alone: only "#" followed by something other than
    /// a space counts as a tag. "#fr" passes by its form, while a longer one like "#evening" must
    /// be in the list.
    /// </summary>
    private string? UnknownTag(IEnumerable<string> tags) => Unknown(
        "tag",
        tags.Where(tag => tag is ['#', not ' ', ..] && !LanguageTag().IsMatch(tag)),
        [
            .. Utterance.SignTags,
            Situation.NameTag,
            Listener.AnswersTag,
            .. Situation.TimesOfDay.Concat(_book.Senses.Keys).Select(tag => $"#{tag}"),
        ]);

    /// <summary>
    /// Subjects must be the very objects that the reader made, since it looks up their lines by
    /// reference.
    /// </summary>
    private void Report<T>(IEnumerable<T> subjects, Func<T, string?> faultOf) where T : class
    {
        foreach (var subject in subjects)
        {
            if (faultOf(subject) is { } fault)
            {
                reader.Report(subject, fault);
            }
        }
    }

    /// <summary>
    /// Names in Follows and NotBeside are sought in the whole book, so a topic may name one that
    /// stands further down or in a later file.
    /// </summary>
    private string? FaultOf(Topic topic) =>
        topic.Replies is [] ? "The topic has no reply."
        : topic is { Hears: [], HasExamples: false, Does: [] } && !ReplyBook.GreetingTopics.Contains(topic.Name)
            ? "Without a \"hears:\", \"like:\" or \"does:\" line the topic never comes up."
        : topic.Follows.Concat(topic.NotBeside).FirstOrDefault(name => _book.Find(name) is null) is { } missing ? $"There is no topic \"{missing}\"."
        : topic.Does.Except(acts).FirstOrDefault() is { } act ? $"There is no act or kind \"{act}\"; tools/tact/acts.txt and kinds.txt have them."
        : UnknownTag(topic.Hears.SelectMany(phrases => phrases).Concat(topic.Unless));

    /// <summary>
    /// Equal days leave no room: "after 3 before 3" is a fault, "after 3 before 4" is not. A
    /// continuing reply has taken on the limits of the one above, so "before 4" under "after 5"
    /// fails as well.
    /// </summary>
    private string? FaultOf(Reply reply) =>
        reply.Text.Length > LongestReply ? $"A reply has at most {LongestReply} letters; this one has {reply.Text.Length}."
        : reply.After >= reply.Before ? "There is no day on which she could say this."
        : reply is { Move: not "", Gestures: not [] } ? "A move script takes the place of gestures; give one or the other."
        : Unknown("expression", [reply.Expression], FaceTables.Expressions.Keys)
            ?? Unknown("gesture", reply.Gestures, clips)
            ?? Unknown("move script", reply.Move is "" ? [] : [reply.Move], _book.Moves.Keys)
            ?? Unknown("placeholder", Placeholder().Matches(reply.Text).Select(match => match.Value), Situation.Placeholders)
            ?? UnknownTag(reply.Tags)
            ?? SpoilerIn(reply);

    /// <summary>
    /// A secret of day 5 is a fault with "after 4" and passes with "after 5". The expression then
    /// asks for whole words, so the secret "Ann" is not found in "annoy".
    /// </summary>
    private string? SpoilerIn(Reply reply) => reader.Secrets
        .Where(secret => secret.Value > reply.After && reply.Text.Contains(secret.Key, StringComparison.OrdinalIgnoreCase))
        .Where(secret => Regex.IsMatch(reply.Text, $@"\b{Regex.Escape(secret.Key)}\b", RegexOptions.IgnoreCase))
        .Select(secret => $"\"{secret.Key}\" gives away day {secret.Value}; write \"after {secret.Value}\" or later.")
        .FirstOrDefault();

    /// <summary>
    /// A match includes its braces, so it is compared with Situation.Placeholders in that form.
    /// </summary>
    [GeneratedRegex(@"\{[^}]*\}")]
    private static partial Regex Placeholder();

    /// <summary>
    /// Two small letters pass, whether or not they name a language; of longer tags only "#fil"
    /// does.
    /// </summary>
    [GeneratedRegex("^#[a-z]{2}$|^#fil$")]
    private static partial Regex LanguageTag();
}
