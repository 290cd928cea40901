using System.Text.Json.Serialization;
using Game.Companion.Wire;

namespace Simulation.Companion;

/// <summary>All that she can say. The content build makes it from content/companion/replies.</summary>
public sealed class ReplyBook
{
    public const string ServedAt = "aumi/replies.json";

    /// <summary>The topics that greet, by band: a stranger, and somebody who has been here before.</summary>
    public static IReadOnlyList<string> GreetingTopics => ["greeting-first", "greeting-again"];

    private static readonly string[] Endings = ["s", "es", "d", "ed", "ing", "er", "ly", "y"];

    /// <summary>What a typed word counts as: "dont" as "do not". A word may count as nothing.</summary>
    public Dictionary<string, string> Spellings { get; set; } = [];

    /// <summary>Words that tell nothing by themselves, so no topic has to account for them.</summary>
    public List<string> SmallWords { get; set; } = [];

    /// <summary>The phrases that make a question without a question mark.</summary>
    public List<string> Questions { get; set; } = [];

    /// <summary>By name, the phrases that give a message its tag: "trouble" for "#trouble".</summary>
    public Dictionary<string, string[]> Senses { get; set; } = [];

    /// <summary>The people of the story. What is said of one doesn't hold for another.</summary>
    public List<string> Names { get; set; } = [];

    /// <summary>Sayings with grave words in them, such as "dying to know". They are crossed out before she looks for distress.</summary>
    public List<string> Harmless { get; set; } = [];

    /// <summary>Words that nobody has to answer, and that must not be taken for misspelt ones.</summary>
    public List<string> OtherWords { get; set; } = [];

    public List<Topic> Topics { get; set; } = [];

    public Dictionary<string, AumiMoves> Moves { get; set; } = [];

    public List<AumiChip> Chips { get; set; } = [];

    /// <summary>What is answered beside the matter: a greeting, a good night.</summary>
    [JsonIgnore]
    public List<Topic> Asides => field ??= Topics.FindAll(topic => topic.IsGreeting || topic.IsFarewell);

    public Topic? Find(string name) => Topics.Find(topic => topic.Name == name);

    /// <summary>The topic from which she said this.</summary>
    public Topic? TopicOf(string line) => WhereFrom(line)?.Topic;

    /// <summary>The reply that this line of hers was, and its topic.</summary>
    public (Topic Topic, Reply Reply)? WhereFrom(string line)
    {
        var matter = WithoutAsides(line);
        return Plain.TryGetValue(matter, out var plain)
            ? plain
            : WithPlaceholders.Where(said => Situation.WasMadeFrom(matter, said.Reply.Text)).Select(said => ((Topic, Reply)?)said).FirstOrDefault();
    }

    /// <summary>With those that go on with another.</summary>
    [JsonIgnore]
    public IEnumerable<(Topic Topic, Reply Reply)> AllReplies =>
        from topic in Topics
        from reply in topic.Replies
        from one in reply.WithNext
        select (topic, one);

    private Dictionary<string, (Topic Topic, Reply Reply)> Plain => field ??= AllReplies
        .Where(said => !Situation.HasPlaceholder(said.Reply.Text))
        .DistinctBy(said => said.Reply.Text)
        .ToDictionary(said => said.Reply.Text);

    private List<(Topic Topic, Reply Reply)> WithPlaceholders => field ??= [.. AllReplies.Where(said => Situation.HasPlaceholder(said.Reply.Text))];

    /// <summary>One of her lines without the greeting before it and the good night after it.</summary>
    public string WithoutAsides(string line)
    {
        foreach (var aside in Asides.SelectMany(topic => topic.Replies).Select(reply => reply.Text))
        {
            line = line.StartsWith(aside + " ", StringComparison.Ordinal) ? line[(aside.Length + 1)..] : line;
            line = line.EndsWith(" " + aside, StringComparison.Ordinal) ? line[..^(aside.Length + 1)] : line;
        }

        return line;
    }

    private HashSet<string> Vocabulary => field ??= new(
        [
            .. OtherWords,
            .. SmallWords,
            .. AllReplies.SelectMany(said => said.Reply.Words),
            .. Topics.SelectMany(topic => topic.Hears).SelectMany(phrases => phrases).SelectMany(phrase => phrase.Split(' ')),
        ]);

    /// <summary>The text with its misspelt words put right, where one slip makes them a word of this book.</summary>
    public string Correct(string text, Func<string, bool> isWord)
    {
        return string.Join(' ', text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(word =>
            IsMisspelt(word) ? Vocabulary.FirstOrDefault(known => Phrase.IsOneSlipFrom(word, known), word) : word));

        bool IsMisspelt(string word) => word.All(char.IsAsciiLetter) && !isWord(word) && !Knows(word) && !Spellings.ContainsKey(word);
    }

    /// <summary>The words of a message that stand nowhere in this book.</summary>
    public IEnumerable<string> Misspelt(Utterance message) => message.Words.Where(word => char.IsLetter(word[0]) && !Knows(word));

    /// <summary>Whether the word, or the one that it is made from, stands anywhere in this book.</summary>
    public bool Knows(string word) =>
        char.IsDigit(word[0]) || Vocabulary.Contains(word) || Endings.Any(ending => word.EndsWith(ending, StringComparison.Ordinal)
            && !word.EndsWith("ss", StringComparison.Ordinal) && (Vocabulary.Contains(word[..^ending.Length]) || Vocabulary.Contains(word[..^ending.Length] + "e")));
}

/// <summary>Something that a player may say, and her answers to it.</summary>
public sealed class Topic
{
    /// <summary>What is older is no news.</summary>
    private const int DaysOfNews = 2;

    public string Name { get; set; } = "";

    /// <summary>Of the topics that fit, the highest rank answers; within a rank, the one that explains more words.</summary>
    public int Rank { get; set; }

    /// <summary>The message needs one <see cref="Phrase"/> of each list. A topic without any is never chosen by a message.</summary>
    public List<string[]> Hears { get; set; } = [];

    public List<string> Unless { get; set; } = [];

    /// <summary>What a message must have even if it is like an example.</summary>
    public List<string[]> Needs { get; set; } = [];

    /// <summary>
    /// What messages do that it answers, whatever they are about; see <see cref="TactModel"/>. Its rank is then how many of ten such messages
    /// its replies fit.
    /// </summary>
    public List<string> Does { get; set; } = [];

    /// <summary>It also answers what is like its examples; see <see cref="Understanding"/>.</summary>
    public bool HasExamples { get; set; }

    /// <summary>When there are any, her last reply must be from one of these topics.</summary>
    public List<string> Follows { get; set; } = [];

    /// <summary>The pronouns that mean this topic in the messages after it. Its first phrase is what they stand for.</summary>
    public List<string> Pronouns { get; set; } = [];

    /// <summary>Its replies only stand before another answer.</summary>
    public bool IsGreeting { get; set; }

    /// <summary>Its replies only stand after another answer.</summary>
    public bool IsFarewell { get; set; }

    /// <summary>The topics whose answers need no such greeting or farewell beside them.</summary>
    public List<string> NotBeside { get; set; } = [];

    /// <summary>It matters more that it is said than that it is new.</summary>
    public bool Repeats { get; set; }

    /// <summary>How many more words than usual it may leave unexplained; see <see cref="Fit"/>.</summary>
    public int Slack { get; set; }

    /// <summary>Its phrases are enough, whatever else the message says.</summary>
    public bool IsSure { get; set; }

    public List<Reply> Replies { get; set; } = [];

    /// <summary>Whether it has something to say that the last days have brought.</summary>
    /// <param name="day">The day that the player is about to play, or is in the middle of.</param>
    public bool IsNews(int day) => Replies.Exists(reply => reply.After > 0 && reply.FitsDay(day) && day - reply.After <= DaysOfNews);
}

public sealed class Reply
{
    /// <summary>Made from the text, so a changed text has no voice until it is recorded again.</summary>
    public string Id { get; set; } = "";

    /// <summary>May hold <see cref="Situation.Placeholders"/>.</summary>
    public string Text { get; set; } = "";

    /// <summary>Those of the text, spelled as a message's are.</summary>
    public List<string> Words { get; set; } = [];

    public string Expression { get; set; } = "";

    public List<string> Gestures { get; set; } = [];

    public string Move { get; set; } = "";

    /// <summary>The day that the player must have finished.</summary>
    public int After { get; set; }

    /// <summary>The day whose end makes it untrue.</summary>
    public int Before { get; set; } = int.MaxValue;

    /// <summary>What the message must carry, such as "#night".</summary>
    public List<string> Tags { get; set; } = [];

    /// <summary>What she says to the player's next message, when that goes on with this.</summary>
    public List<Reply> Next { get; set; } = [];

    /// <summary>The messages that it answers, when it goes on with another reply. Without any, it answers whatever goes on with that.</summary>
    public List<string> Likes { get; set; } = [];

    /// <summary>This reply, and all that may follow it.</summary>
    [JsonIgnore]
    public IEnumerable<Reply> WithNext => Next.SelectMany(reply => reply.WithNext).Prepend(this);

    public string VoicePath => $"aumi/voices/{Id}.mp3";

    /// <param name="day">The day that the player is about to play, or is in the middle of.</param>
    public bool FitsDay(int day) => day > After && day <= Before;
}
