/*
 * Plays whole days from start to card and compares the clips seen on the way with an expected
 * list. The callback given to PlayUntil does two jobs while the day runs: NoteClip records the
 * current clip, and an open menu gets its answer queued. Once the card is reached, the log, the
 * handler's first child and the cameras are checked.
 */
using Engine.Conversations;
using Engine.Objects;
using Engine.Runtime;
using Engine.Timelines;
using Game.Base.Saves;
using Game.Cutscenes;
using Game.DayPlay.Runner;
using Game.DayPlay.Stats;
using Game.Tests.Support;
using Rig.Playing;

namespace Game.Tests.Cutscenes;

public sealed class DayBranchTests
{
    /// <summary>The answer counts from 0 and is taken in every menu; a menu that comes again, after a loss, gets the next one.</summary>
    [Theory]
    [InlineData(1, 0, "introStart, car, hospital, returnHomeFromHospital, missingWife, askNeighbour")]
    [InlineData(1, 1, "introStart, cycle, hospital, returnHomeFromHospital, missingWife, askNeighbour")]
    [InlineData(1, 2, "introStart, car, hospital, returnHomeFromHospital, missingWife, askNeighbour")]
    [InlineData(2, 0, "1-day2-Start, 2-Pawn-offer, 5-Final_Delivery, 6-Return home")]
    [InlineData(3, 0, "1-Day3.1_Start, 3-Warehouse, 4-Give_Package, 5-on the road")]
    [InlineData(4, 0, "1-Day3.2_start, 3-Warehouse, 4-Give_Package, 5-on the road")]
    [InlineData(5, 0, "1-Day4 Start, 3-warehouse, 4-Bank, 5-2_Freeze, 6-Cop forward, 7-Fire and runaway")]
    [InlineData(5, 1, "1-Day4 Start, 3-warehouse, 4-Bank, 5-2_Freeze, 6-Cop forward, 7-Fire and runaway")]
    [InlineData(5, 2, "1-Day4 Start, 3-warehouse, 4-Bank, 5-2_Freeze, 6-Cop forward, 7-Fire and runaway")]
    [InlineData(6, 0, "1-Day5 start, 4-business running, 4-in ICU")]
    [InlineData(7, 0, "1-Day6-Start, 2-Warehouse_day07, 3-2-Hesitate, 4-Enter_Bar")]
    [InlineData(8, 0, "1_D6_2_Start")]
    [InlineData(9, 0, "1-Day-7_Start, 3_Reach-hospital")]
    [InlineData(10, 0, "1-Day-8_Start, 3-Meet_Rico")]
    [InlineData(11, 0, "1-Day-9_Start, 4-Arrive at Garage")]
    public void A_day_plays_its_clips_in_order_and_misses_nothing(int day, int answer, string clips)
    {
        using var play = Playthrough.InDay(day, Rurav.Marvane);
        var (handler, played, visits) = (LevelManager.Current.Today, new List<string>(), new Dictionary<int, int>());
        // Warnings logged before this point, while the day was being set up, are left out of the
        // check below.
        var logged = play.Game.Log.Count;

        play.Player.PlayUntil(() =>
        {
            NoteClip(handler, played);
            // A pick is queued only while none is waiting, so one menu is not answered twice.
            // Picks count from 1 and wrap: with answer 2 and three responses the first visit picks
            // 3, and the second gives (2 + 1) % 3 + 1 = 1.
            if (Dialogue.IsMenuOpen && play.Player.Picks.Count == 0 && Dialogue.CurrentState is { } menu)
            {
                Array.ForEach([StatId.Hp, StatId.Cash, StatId.Gems], id => Counters.Of(id).UpdateUIElement(100));
                var visit = visits.GetValueOrDefault(menu.Line.Entry.Id);
                visits[menu.Line.Entry.Id] = visit + 1;
                play.Player.Picks.Enqueue(((answer + visit) % menu.Responses.Length) + 1);
            }

            return Player.IsAtCard;
        });

        Assert.Equal(clips, string.Join(", ", played));
        Assert.Empty(play.Game.Errors);
        Assert.DoesNotContain(play.Game.Log.Skip(logged), line => line is { Kind: LogKind.Warning, IsRoutine: false }
            && !line.Text.StartsWith("No data found", StringComparison.Ordinal));
        // On days 2, 3, 4, 5 and 8 the handler's first child must be inactive at the card, on the
        // other days active.
        Assert.Equal(day is not (2 or 3 or 4 or 5 or 8), handler.Placement.Children[0].Owner.ActiveSelf);
        Assert.Single(Engine.Rendering.Cameras.All);
    }

    private static void NoteClip(CutSceneEventHandler handler, List<string> played)
    {
        // The clip is found by the asset its director is playing. Paused directors are passed over
        // and a repeated clip is noted once, so the list gives the order of first appearance.
        if (handler.currentActiveDirector.Alive() is { State: PlayState.Playing } director
            && handler.cutSceneBaseData.cutSceneList.cutSceneClips.Find(clip => clip.playableAsset == director.Asset) is { } playing
            && !played.Contains(playing.id))
        {
            played.Add(playing.id);
        }
    }
}
