using Engine.Conversations;
using Engine.Objects;
using Engine.Timelines.Tracks;
using Game.Base.Saves;
using Game.DayPlay.Chat;
using Game.DayPlay.Import;
using Game.DayPlay.Runner;
using Game.DayPlay.Stats;
using Game.Tests.Support;
using Rig.Playing;

namespace Game.Tests.Days;

public sealed class WholeStoryTests
{
    private const int FirstDirectedDay = 12;
    private const int LastDay = 120;
    private const double AllowedGrowth = 1.15;
    private const double AllowedLeak = 1.1;

    /// <summary>The runtime's pools keep the arrays of the last half minute, in which a fast machine does more than a busy one.</summary>
    private const long Pooled = 4 << 20;

    [Fact]
    public void One_player_lives_through_every_day_and_reaches_the_end()
    {
        using var play = Playthrough.AtHome(day: 1);
        var (bar, heapAtFirstDirected) = (Finder.First<DayProgressUIE>()!, 0L); // The main scene has one.
        var heapAtCard = new Dictionary<int, long>();
        foreach (var day in Enumerable.Range(1, LastDay))
        {
            heapAtFirstDirected = day == FirstDirectedDay ? play.Player.HeapAtRest() : heapAtFirstDirected;
            var filmed = new HashSet<int>();
            play.Player.PlayUntil(() => NoteFilmedLine(filmed) || Player.IsAtCard, $"the card of day {day}");

            Assert.Equal((day, 1f), (LevelManager.Current.CurrentDay(), bar.progress));
            Assert.True(day < FirstDirectedDay || filmed.Count > 25, $"The picture followed only {filmed.Count} lines of day {day}.");
            play.AssertQuiet();
            play.Game.ForgetLog();
            if (day is FirstDirectedDay or LastDay)
            {
                heapAtCard[day] = play.Player.HeapAtRest();
            }

            Assert.Equal(day < LastDay, play.Game.Shows("Next day"));
            Assert.False(LevelManager.IsRuravFinished(Rurav.Marvane));
            play.Player.GoToNextDay();
        }

        Assert.Equal(LastDay + 1, LevelManager.Current.CurrentDay());
        Assert.Contains(SaveGameManager.Current.dialogueHistory, line => line.day == 1);
        var sceneEvents = Finder.All<SceneEventHolder>().SelectMany(holder => holder.Events.Keys);
        Assert.Contains(sceneEvents, key => key.Contains($"{DialogueContract.TitleOfDay(1)}/", StringComparison.Ordinal));
        play.Game.StepUntil(() => play.Game.Shows("The end"));
        Assert.True(LevelManager.IsRuravRunFinished(Rurav.Marvane));
        play.AssertQuiet();

        Assert.InRange(heapAtCard[LastDay], 0, (heapAtCard[FirstDirectedDay] * AllowedGrowth) + Pooled);

        // With the same day built, any growth is what the story has left behind.
        play.Player.JumpToDay(FirstDirectedDay);
        Assert.InRange(play.Player.HeapAtRest(), 0, (heapAtFirstDirected * AllowedLeak) + Pooled);
    }

    /// <summary>Notes the line that is up if the day's timeline stands in its beat. Always false, so that the day goes on.</summary>
    private static bool NoteFilmedLine(HashSet<int> filmed)
    {
        if (Dialogue.CurrentState?.Line.Entry is { } line && LevelManager.Current.Today.currentActiveDirector is { Run: { } run }
            && run.Asset.Tracks is [BeatTrack track] && track.BeatOf(line) is { } beat && run.Time >= beat.Start && run.Time < beat.End)
        {
            filmed.Add(line.Id);
        }

        return false;
    }
}
