/*
 * Plays the project's compiled screenplays on the Rehearsal, once with the answers of a recorded
 * transcript and then with random ones. The first way compares what was recorded line by line, the
 * second looks only at the end and the progress bar, and both demand a log without complaints.
 */
using Engine.Conversations;
using Engine.Objects;
using Game.DayPlay.Import;
using Transcripts;

namespace ContentBuild.Tests.Story;

public sealed class StoryTests : IDisposable
{
    private const int Lives = 50;

    private readonly Rehearsal _rehearsal = new();

    public void Dispose() => _rehearsal.Dispose();

    [Theory]
    [MemberData(nameof(Transcript.Names), MemberType = typeof(Transcript))]
    public void A_day_plays_as_its_transcript_says(string name)
    {
        var expected = Transcript.Read(name);
        var picks = new Queue<int>(expected.Picks);
        var recorder = new TranscriptRecorder();
        _rehearsal.Called += recorder.NoteCall;

        _rehearsal.Play(Scripts.Contract.NameOf(expected.Day), hooksMove: true, _ => picks.TryDequeue(out var pick) ? pick : 0);

        // Recording replaces the expected lines before they are compared, so such a run can fail
        // only on complaints.
        if (Environment.GetEnvironmentVariable("RECORD_TRANSCRIPTS") == "1")
        {
            (expected = expected with { Lines = recorder.Lines }).Write();
        }

        Assert.Equal(expected.Lines, recorder.Lines);
        Assert.Empty(_rehearsal.Complaints);
    }

    [Fact]
    public void A_random_player_reaches_the_end_of_every_day_with_a_full_progress_bar()
    {
        for (var life = 0; life < Lives; life++)
        {
            // The life is the seed, so a failing life can be repeated. Even lives let hooks move
            // the conversation, odd ones follow the links.
            var dice = new Random(life);
            var host = new SceneObject("Host").Add<DialogueHost>();
            foreach (var name in Scripts.Contract.Days.Keys)
            {
                var (conversation, shown) = _rehearsal.Play(name, hooksMove: life % 2 == 0, dice.Next);

                // Equal sums mean that the entries left out add up to no progress.
                Assert.True(Progress(conversation.Entries) == Progress(shown), $"The bar of {name} is not full in life {life}.");
            }

            // The host takes this life's story flags with it.
            Things.DestroyNow(host.Owner);
        }

        Assert.Empty(_rehearsal.Complaints);

        static int Progress(IEnumerable<DialogueEntry> entries) => entries.Sum(entry => entry.Fields.Whole(EntryFields.Progress));
    }
}
