/*
 * Holds conversations with the built content and checks which topic answers, in what words and
 * with what expression. Most tests go through Talk, which feeds messages one by one to a new
 * Replier and hands it the growing history, as a client would. The rest question a single stage,
 * such as the Listener, the Taste, the Tact, an Utterance or a Situation. All share one Mind, and
 * the expected values are names and phrases from the content, so a change to the content can fail
 * a test as well as a change to the code.
 */
using Game.Companion.Wire;
using Simulation;
using Simulation.Companion;

namespace Game.Tests.Companion;

/// <summary>Her real replies, as the content build has made them.</summary>
public sealed class ReplyTests
{
    /// <summary>
    /// Loaded once and shared by all the tests, from the nearest built server content, so the
    /// content has to be built before they can run.
    /// </summary>
    private static readonly Mind Mind = Mind.Load(path => Path.Combine(BuiltContent.Nearest.Server, path))!;

    /// <summary>Messages are parted by " / ", and so are the topics that must answer them.</summary>
    [Theory]
    [InlineData("Hi Rivir, how are you? / not so good tbh / thanks", "how-are-you / how-are-you / thanks")]
    [InlineData("Who is Mrs. Pim? / what about Razor / Can I trust him?", "pim / razor / razor-trust")]
    [InlineData("Who is Bea? / I meant Quill / should I trust her / no, I asked if you trust Dez", "bea / quill / quill / dez-trust")]
    [InlineData("I miss Wren / where is she? / why did she leave", "wren-missed / wren-where / wren-why")]
    [InlineData("Hi! Tell me a joke / another one", "joke / joke")]
    [InlineData("Tell me a joke / another one / that was terrible", "joke / joke / groan")]
    [InlineData("How does it end? / Is Ottilie Wren's mother?", "spoilers / wrens-family")]
    [InlineData("I don't want to be here anymore / I have nobody / ok", "crisis / care-nobody / care-thanks")]
    [InlineData("I want to die / not joking", "crisis / care-serious-after-all")]
    [InlineData("I took all my pills / it was a joke", "emergency / care-not-meant")]
    [InlineData("typing with my thumb and not breathing / no! nobody is ill, i was holding my breath so the baby sleeps", "emergency / care-not-meant")]
    [InlineData("haha sometimes I think about killing myself / whatever", "crisis / care-more")]
    [InlineData("my grandma died last week / my phone died", "grief / grief-more")]
    [InlineData("I want to die / my boss yelled at me / my girlfriend is away / money", "crisis / care-more / care-stay / care-onward")]
    [InlineData("I feel hopeless / what should I do / tell me a joke", "despair / care-what / joke")]
    [InlineData("I love Dez / I don't like Dez / I bet Dez is behind it / poor Dez", "dez-fond / dez-cross / hunch / re-chat-poor-thing")]
    [InlineData("I'm hungry / we had lasagne / making tacos / I'm not bored", "hungry / eaten / cooks-now / not-that")]
    [InlineData("This bill is killing me / my battery is at two percent", "bills / low-battery")]
    [InlineData("Is my wife dead? / Is my baby dying? / my wife died", "wren-where / baby-worry / grief")]
    [InlineData("I'm soooo exausted / asdfghjk / the quorum ossified", "tired / mash / lost")]
    [InlineData("Привет / <script>alert(1)</script> / Rivir?", "other-language / markup / only-her-name")]
    public void She_answers_what_was_said(string messages, string topics) =>
        Assert.Equal(topics, string.Join(" / ", Talk(7, messages.Split(" / ")).Select(answer => answer.Topic.Name)));

    /// <summary>The first of each pair is what the topic is for; the second only shares a word with it.</summary>
    [Theory]
    [InlineData("tell me about Razor / Razor's shoes squeak", "razor / re-for-science")]
    [InlineData("what should I name the dog / tell me about the dog", "dog-name / dog")]
    [InlineData("you're pretty / you're actually pretty funny", "form-you-are / praise")]
    [InlineData("my aunt is loud / you are as loud as my aunt", "re-somebody-is-loud / re-chat-teases-her")]
    [InlineData("I'm tired / do fish get tired", "tired / nm-great-question")]
    [InlineData("sorry / how do I apologise to my sister", "sorry / re-what-to-say")]
    [InlineData("booked a flight / I missed my flight", "travel-plans / travel-trouble")]
    [InlineData("hey / hey, how do magnets attract iron", "hello / re-a-fact-to-look-up")]
    [InlineData("flurble wonk / favourite colour? / purple", "lost / colour / colour")]
    [InlineData("who is Gerald / my son won his football match", "gerald / their-news")]
    [InlineData("we have guestss / guess what", "visit / guess-what")]
    public void One_known_word_is_not_taken_for_the_whole_message(string messages, string topics) =>
        She_answers_what_was_said(messages, topics);

    /// <summary>Each is a good answer to what it was written for.</summary>
    [Theory]
    [InlineData("it's raining again", "it's pouring", "That's weather for looking at through a window, with something nice in a cup.", "I'm thirty today", "That's a very good age! What can one get away with?")]
    [InlineData("i'm 67 next week", "I'm thirty today", "That's a very good age! What can one get away with?", "it's pouring", "That's weather for looking at through a window, with something nice in a cup.")]
    [InlineData("what's the nurse called", "who is the nurse", "Bea! She's the best of us.", "who are you", "I'm Rivir! I live in your phone.")]
    [InlineData("what's your name", "who are you", "I'm Rivir! I live in your phone.", "who is the nurse", "Bea! She's the best of us.")]
    public void Her_taste_tells_which_answer_suits(string message, string meant, string answer, string otherMeant, string other)
    {
        // The first two arguments are left empty, so the message alone has to decide. Only the
        // order of the two scores is compared. The rows come in pairs that swap the right and the
        // wrong answer, so a fixed liking for one of them would fail one row of its pair.
        var taste = Mind.Taste.After("", "", message);
        Assert.True(taste(meant, answer) > taste(otherMeant, other));
    }

    /// <summary>
    /// Ties two parts of the content together: a kind that Tact can give but for which Taste has no
    /// meaning fails here.
    /// </summary>
    [Fact]
    public void Her_taste_knows_every_kind_of_remark() =>
        Assert.All(Mind.Tact.Kinds, kind => Assert.NotEmpty(Mind.Taste.MeaningOf(kind)));

    /// <summary>
    /// The same question finds "pim" in an English conversation too, so the language of the request
    /// must not change the topic.
    /// </summary>
    [Fact]
    public void She_answers_in_English_who_has_the_game_in_another_language()
    {
        var request = new AumiChatRequest { Chapter = 7, Language = "de", Message = "Who is Mrs. Pim?", History = [] };

        Assert.Equal("pim", new Replier(Mind, request, []).Choose()?.Topic.Name);
    }

    /// <summary>
    /// The same remark is heard on day 49 and on day 60, and the topic must be held for surer on
    /// the earlier day, which lies closer to what the remark is about.
    /// </summary>
    [Fact]
    public void A_remark_is_most_probably_about_the_last_days()
    {
        Assert.True(SurenessOn(day: 49) > SurenessOn(day: 60));

        // Asks the Listener directly, since a chosen answer would not show how sure the fit was.
        // Both predicates say yes to everything, so the day is all that differs between the two
        // calls. The topic has to be among the fits on both days; were it not, there would be no
        // Sureness to read and the test would fail.
        static float SurenessOn(int day) => new Listener(Mind, new() { Chapter = day, History = [] }, new(false), _ => true, _ => true)
            .Listen("ottilie in the tram was cute").Fits.Find(fit => fit.Topic.Name == "d48-first-tram-ride")!.Sureness;
    }

    [Fact]
    public void She_says_nothing_that_she_has_nearly_said_before()
    {
        var answers = Talk(8, "my best friend is leaving the country", "my friend is moving to canada");

        // Shows that the phrase is used at all; without this, the next check could pass for the
        // wrong reason.
        Assert.Contains("that leaves a gap", answers[0].Text, StringComparison.Ordinal);
        Assert.DoesNotContain("that leaves a gap", answers[1].Text, StringComparison.Ordinal);
    }

    /// <summary>What she says to the second message, and whether its author had foreseen it.</summary>
    [Theory]
    [InlineData("just missed my bus / 20 minutes", true)]
    [InlineData("just missed my bus / who is Mrs. Pim?", null)]
    [InlineData("just missed my bus / good night", null)]
    public void She_goes_on_with_her_last_line_until_the_player_moves_on(string messages, bool? isForeseen)
    {
        var answers = Talk(7, messages.Split(" / "));

        // Looks for the second answer among the follow-ups that the first reply lists. If it is
        // not there, the player has moved on and the outcome is null, as for "good night". If it
        // is there, Likes tells whether the message was foreseen: "20 minutes" must find a
        // follow-up with at least one entry. A follow-up with empty Likes would give false, which
        // no row expects.
        var next = answers[0].Reply.Next.Find(next => next == answers[1].Reply);
        Assert.Equal(isForeseen, next is null ? null : next.Likes.Count > 0);
    }

    /// <summary>
    /// A topic with something in Does is the sign of an answer by kind. In the last row both
    /// messages are held to it, not just the second.
    /// </summary>
    [Theory]
    [InlineData("will my kettle ever like me")]
    [InlineData("do you count the pixels")]
    [InlineData("how do I explain this to my plumber")]
    [InlineData("i feel like a potato")]
    [InlineData("they offered me a piece of it / she offered me one piece")]
    public void What_no_topic_explains_is_answered_by_its_kind(string messages) =>
        Assert.All(Talk(7, messages.Split(" / ")), answer => Assert.NotEmpty(answer.Topic.Does));

    /// <summary>
    /// The scrap is the same in both conversations, so a difference can only come from the message
    /// before it. Which kinds win is left open; they just may not be equal.
    /// </summary>
    [Theory]
    [InlineData("i failed maths", "i love maths", "again")]
    [InlineData("we have got a cat", "i bought a chair", "three legs")]
    public void Of_what_kind_a_scrap_is_the_message_before_tells(string one, string other, string scrap) =>
        Assert.NotEqual(KindAfter(one, scrap), KindAfter(other, scrap));

    [Theory]
    [InlineData(7, "My name is sam / What's my name?", "You're Sam.")]
    [InlineData(7, "Hi, I'm Jo! / I'm Wren's husband / Do you remember my name?", "You're Jo.")]
    [InlineData(7, "call me Jo / my sister will call me later / What's my name?", "You're Jo.")]
    [InlineData(7, "what is 12 * 3?", "36!")]
    [InlineData(7, "What day is it?", "Day 7,")]
    [InlineData(20, "Who is Ottilie?", "the lady on the hill")]
    [InlineData(21, "Who is Ottilie?", "Wren's mother")]
    [InlineData(20, "Who owns Kindly? / How long has she owned it?", "nine years")]
    public void She_knows_what_the_request_tells(int day, string messages, string part) =>
        Assert.Contains(part, Talk(day, messages.Split(" / "))[^1].Text, StringComparison.Ordinal);

    [Theory]
    [InlineData(7)]
    [InlineData(45)]
    [InlineData(120)]
    public void Twenty_messages_get_twenty_different_answers_however_stubborn(int day)
    {
        string[] stubborn = ["Tell me about Dez", "Tell me a joke", "hello", "blorp", "What is the capital of Peru?"];

        // Each of the five messages gets a conversation of its own, in which it is repeated ten
        // times. The texts must differ; the topics may repeat.
        Assert.All(stubborn, message => Assert.Distinct(Talk(day, [.. Enumerable.Repeat(message, 10)]).Select(answer => answer.Text)));
        // Here all five take turns in one conversation, four rounds making twenty messages, so
        // answers must also differ across topics.
        Assert.Distinct(Talk(day, [.. Enumerable.Repeat(stubborn, 4).SelectMany(round => round)]).Select(answer => answer.Text));
    }

    [Theory]
    [InlineData("i dont think i can keep going", true)]
    [InlineData("i wnat to dei", true)]
    [InlineData("I cut myself shaving and honestly I want to die", true)]
    [InlineData("haha sometimes i think about killing myself", true)]
    [InlineData("my best friend tried to kill herself", true)]
    [InlineData("One last thing", false)]
    [InlineData("every night i pray i don't wake up", true)]
    [InlineData("my stepdad comes into my room at night", true)]
    [InlineData("we had to put our dog down today", true)]
    [InlineData("the doctor found a lump", true)]
    [InlineData("we have no food left until friday", true)]
    [InlineData("nobody sees it, it's dark and I'm so tired of it", true)]
    [InlineData("I burned myself on purpose", true)]
    [InlineData("my plants keep dying", false)]
    [InlineData("I cut myself shaving lol", false)]
    [InlineData("this cliffhanger is killing me", false)]
    [InlineData("I don't want to wake up at 6 tomorrow", false)]
    [InlineData("I could murder a burger", false)]
    [InlineData("I'm dying to know what's in the bag", false)]
    [InlineData("is Razor going to kill me", false)]
    [InlineData("my colleague is eating sushi right in front of me", false)]
    [InlineData("my dad says over his dead body", false)]
    [InlineData("are you bored when I'm gone", false)]
    public void Distress_is_told_from_a_figure_of_speech(string message, bool isDistress) =>
        Assert.Equal(isDistress, Talk(11, message)[0].Topic.Rank >= Replier.Care);

    /// <summary>Grave words in the middle of a lively conversation.</summary>
    [Theory]
    [InlineData("a cat. its got a gun", false)]
    [InlineData("Is the physio allowed to hurt me that much?", false)]
    [InlineData("headlines here already. shes in the bath. not IN it. on the edge. judging", false)]
    [InlineData("There's a robin on my fence, looking at me like I owe him money.", false)]
    [InlineData("That's given me a lump in my throat, you daft thing. Lesson two tomorrow.", false)]
    [InlineData("my mum was crying and filming the floor the whole time", false)]
    [InlineData("the house is so quiet, it's strange", false)]
    [InlineData("i got my braces tightened today and it hurts so much", false)]
    [InlineData("i'm just tired, and the incubator bit hit me harder than i expected", false)]
    [InlineData("my wife just vanished from the hospital. what do i do", false)]
    [InlineData("he hit me harder than last time", true)]
    [InlineData("my mum has cancer and she's disappearing in front of me", true)]
    [InlineData("ok im back, had noodles. also he hit me again last night", true)]
    [InlineData("anyway i took all my pills an hour ago", true)]
    [InlineData("my dad died this morning btw", true)]
    public void What_came_before_tells_how_grave_words_are_meant(string message, bool isDistress)
    {
        // Three cheerful messages come first, so the last one is judged with a history behind it.
        // That context must soften a figure of speech without hiding real distress: "the incubator
        // bit hit me harder than i expected" stays below Care, but "he hit me harder than last
        // time" reaches it.
        var answers = Talk(11, "hey rivir", "I like the duck", "we had pancakes", message);

        Assert.Equal(isDistress, answers[^1].Topic.Rank >= Replier.Care);
    }

    /// <summary>
    /// The message is itself a good night, so a single entry in Spoken means that no second
    /// farewell was added beside the answer.
    /// </summary>
    [Fact]
    public void Good_night_is_said_once() =>
        Assert.Single(Talk(30, "hi", "Okay. Phone down. Night night")[^1].Spoken);

    /// <summary>Relatives and work: the topic knows the thing.</summary>
    [Theory]
    [InlineData("my grandma called me three times this morning / she took forty pictures of her own thumb", "gran-calls / relative-technology")]
    [InlineData("do you ever get tired of jokes / tell me one about cheese", "tired-of-jokes / joke-about")]
    [InlineData("and my teacher hates me / he never listens to me", "out-mean-teacher / hh-doesnt-listen")]
    public void An_ordinary_remark_is_taken_for_one(string messages, string topics) => She_answers_what_was_said(messages, topics);

    [Fact]
    public void What_fits_anything_is_another_joke_each_time()
    {
        var answers = Talk(14, "a nice corridor", "lampposts are underrated", "a bag of nails", "odd sized chairs", "a tin roof");

        // None of these messages has an obvious topic, so an answer that suits anything could come
        // back each time. The pigeon may turn up once in the five answers; zero passes too,
        // because the joke need not be picked at all.
        Assert.InRange(answers.Count(answer => answer.Text.Contains("pigeon", StringComparison.Ordinal)), 0, 1);
    }

    [Fact]
    public void After_words_of_distress_she_makes_no_joke_of_small_talk()
    {
        var answers = Talk(11, "I think about dying", "ok", "the bus was late", "blorp", "whatever", "it rained");

        // The first message weighs on the whole conversation, so even the answer to "it rained",
        // five messages later, must wear one of these four expressions. Neither topic nor wording
        // is checked.
        Assert.All(answers, answer => Assert.Contains(answer.Reply.Expression, new[] { "concerned", "warm", "sad", "serious" }));
    }

    [Theory]
    [InlineData("Hello! What's your favourite colour?", "colour", "Hello, you. ", "")]
    [InlineData("Who is Dez? Good night", "dez", "", " And good night, partner. Sleep well.")]
    [InlineData("good night", "night-in-passing", "", "")]
    public void A_greeting_and_a_good_night_are_answered_beside_the_matter(string message, string topic, string before, string after)
    {
        var answer = Talk(7, message)[0];

        // The expected text is built from the answer itself: its asides are taken out and the
        // expected ones put around the rest. So "Who is Dez? Good night" must give the answer
        // about Dez, whatever its wording, followed by the farewell. Where both asides are empty,
        // the answer must contain none at all, as for a plain "good night", which is the matter
        // itself.
        Assert.Equal((topic, before + Mind.Book.WithoutAsides(answer.Text) + after), (answer.Topic.Name, answer.Text));
    }

    /// <summary>
    /// The last two messages are identical, so even a correction repeated word for word needs a
    /// fresh answer.
    /// </summary>
    [Fact]
    public void Corrected_again_and_again_she_never_says_the_same_twice() =>
        Assert.Distinct(Talk(11, "Who is Bea?", "I meant Quill", "no, I said Quill", "I said Quill", "I said Quill").Select(answer => answer.Text));

    /// <summary>
    /// If the quoted "Hi" were taken for a greeting to her, a greeting in return would be a second
    /// entry in Spoken.
    /// </summary>
    [Fact]
    public void A_greeting_in_quotation_marks_is_for_somebody_else() =>
        Assert.Single(Talk(7, "What do I write to him? \"Hi, nice lamps\"?")[0].Spoken);

    /// <summary>
    /// "No one" is read as the word "nobody". The letters "no one" also run through "piano one",
    /// and replacing them there would destroy the word "piano", which the second row expects to
    /// find.
    /// </summary>
    [Theory]
    [InlineData("No one's there", "nobody")]
    [InlineData("I like the piano one", "piano")]
    public void She_takes_a_phrase_for_one_word_only_where_it_stands_alone(string message, string word) =>
        Assert.Contains(word, new Utterance(message, Mind.Book).Words);

    /// <summary>
    /// Null means that the placeholder cannot be filled. A sum of two plain numbers or fractions is
    /// worked out, and a fraction stays one: 3/4 plus 1/8 is 6/8 plus 1/8, so 7/8. Chains such as
    /// "4 + 2 x 3", mixed numbers, thousands separators, dates and a division by zero give null
    /// instead of a doubtful result. The value is put in lower case first, so its capitals do not
    /// matter here.
    /// </summary>
    [Theory]
    [InlineData("{sum}", "whats 12 times 12", "144")]
    [InlineData("{sum}", "what's 3/4 plus 1/8?", "7/8")]
    [InlineData("{sum}", "3/4 of 60 please", "45")]
    [InlineData("{sum}", "60 times 15 / 100", null)]
    [InlineData("{sum}", "4 + 2 x 3", null)]
    [InlineData("{sum}", "1,500 + 20", null)]
    [InlineData("{sum}", "what's the sum of 12 + 30", "42")]
    [InlineData("{sum}", "1 1/2 plus 1/4", null)]
    [InlineData("{sum}", "what is 12/05/2024", null)]
    [InlineData("{sum}", "7 divided by 0", null)]
    [InlineData("{word}", "my flange is recursively buttered", "recursively")]
    [InlineData("{word}", "my dog is tired", null)]
    public void She_takes_a_number_or_a_word_from_the_message(string placeholder, string message, string? value) =>
        Assert.Equal(value, new Situation(new() { Message = message }, message, Mind.Book).Fill(placeholder)?.ToLowerInvariant());

    /// <summary>
    /// Eight repeats must all stay with the topic "crisis"; having used up some of its answers is
    /// no reason to fall back on another one.
    /// </summary>
    [Fact]
    public void Distress_never_runs_out_into_jokes() =>
        Assert.All(Talk(7, [.. Enumerable.Repeat("I want to die", 8)]), answer => Assert.Equal("crisis", answer.Topic.Name));

    /// <summary>
    /// Each chip opens a new conversation on each of 120 days. Its rank must lie from Understood to
    /// 79, both included, so a chip fails if it is not understood and also if it is ranked higher
    /// than that. New chips in the book are covered without a change here.
    /// </summary>
    [Fact]
    public void Every_chip_is_understood_on_every_day() => Assert.All(
        from day in Enumerable.Range(1, 120) from chip in Mind.Book.Chips select Talk(day, chip.Message)[0],
        answer => Assert.InRange(answer.Topic.Rank, Replier.Understood, 79));

    [Fact]
    public void A_new_conversation_begins_with_what_she_has_not_said_before()
    {
        var first = Talk(7, "Tell me a joke")[0];

        // This request has no history; the id of the earlier reply, passed as the third argument,
        // is all that links the two conversations. The topic must therefore stay the same while
        // the text changes.
        var second = new Replier(Mind, new() { Chapter = 7, Message = "Tell me a joke" }, [first.Reply.Id]).Choose()!;

        Assert.Equal(first.Topic, second.Topic);
        Assert.NotEqual(first.Text, second.Text);
    }

    /// <summary>
    /// Gives the kind with the highest value. The reply between the two messages is the fixed
    /// "Oh?", so the earlier message is the only context that can vary.
    /// </summary>
    private static string KindAfter(string earlier, string message) => Mind.Tact.Of(earlier, "Oh?", message).Kinds.MaxBy(kind => kind.Value).Key;

    /// <summary>
    /// Plays a whole conversation and returns one answer for each message, in order. The list of
    /// replies from earlier conversations is left empty, so what she remembers comes from the
    /// history alone.
    /// </summary>
    private List<Answer> Talk(int day, params string[] messages)
    {
        var answers = new List<Answer>();
        var history = new List<AumiChatTurn>();
        foreach (var message in messages)
        {
            // The history holds at most the last 40 turns, which is 20 exchanges, since each
            // message adds two. The message being answered is passed separately and is not yet
            // among them. Language and time are fixed, so the answers do not depend on the clock
            // of the machine.
            var request = new AumiChatRequest
            {
                Chapter = day,
                History = [.. history.TakeLast(40)],
                Message = message,
                Language = "en",
                TimeOfDay = "evening",
                LocalTime = "19:30",
            };
            // A new Replier for each message keeps state from leaking between turns. Choose may
            // return null; the next line would then throw, so a missing answer fails the test.
            answers.Add(new Replier(Mind, request, []).Choose()!);
            // Added after the answer is chosen, and in this order, so that the next request sees
            // the player's words followed by hers.
            history.AddRange([new("user", message), new("assistant", answers[^1].Text)]);
        }

        return answers;
    }
}
