/*
 * Plays the game with seeded random input and checks after each move that no error was logged and
 * the saved day did not jump ahead. Move carries out one action and returns its name, and the
 * names are collected so that a failure can show what led to it. After the last move CalmDown
 * brings the game to a known state, from which an ordinary player must still reach the day's
 * closing card. One Random feeds both the moves and the waits, so one draw more or less changes
 * the whole run of a seed.
 */
using Engine.Inputs;
using Engine.Objects;
using Engine.Runtime;
using Engine.Testing;
using Engine.Ui;
using Engine.Ui.Interaction;
using Engine.Ui.Widgets;
using Game.Base.Back;
using Game.Base.Saves;
using Game.DayPlay.AutoPlay;
using Game.DayPlay.Runner;
using Game.Shell;
using Game.Tests.Support;
using Rig.Playing;

namespace Game.Tests.Days;

/// <summary>
/// Somebody who presses whatever can be pressed, often twice, and now and then the back key, the window's edge or the power switch.
/// </summary>
public sealed class CarelessPlayerTests
{
    private const int Moves = 700;

    /// <summary>
    /// Controls with these names are left out of the random pick, and a second tap is held back
    /// when such a button has come up under the same point.
    /// </summary>
    private static readonly string[] Spared = ["Quit", "EveryStory", "Erase"];
    private static readonly string[] Favourites = ["Continue", "PlayDay", "NextDay", "Dressing", "Close", "Leave"];
    private static readonly (int Width, int Height)[] Windows = [(360, 800), (450, 975), (1600, 900)];

    [Theory]
    [InlineData(3, 1)]
    [InlineData(8, 3)]
    [InlineData(6, 4)]
    [InlineData(1, 6)]
    public void Nothing_he_does_breaks_the_game_or_skips_a_day(int day, int seed)
    {
        using var play = Playthrough.AtHome(day, seed: seed);
        var dice = new Random(seed);
        var moves = new List<string>();
        for (var i = 0; i < Moves; i++)
        {
            var before = Rurav.Marvane.SavedDay();
            // Read before the move, because the move itself may close the card and save the next
            // day.
            var wasAtCard = ScriptRegistry.Instance?.dayCompleteHandler.isShowDayCompleteUI == true;
            moves.Add(Move(play.Game, dice));
            play.Game.Wait(dice.Next(4) == 0 ? 0.02 : dice.NextDouble());

            // Going from day 3 to day 4 passes if the card was up before the move (4 > 3 + 1 is
            // false) and fails if it was not. A lower saved day passes either way.
            var skipped = Rurav.Marvane.SavedDay() > before + (wasAtCard ? 1 : 0);
            Assert.True(
                !skipped && play.Game.Errors is [],
                $"After {string.Join(", ", moves.TakeLast(12))}:\n{string.Join('\n', play.Game.Errors)}");
        }

        CalmDown(play);
        try
        {
            play.Player.PlayToCard();
        }
        catch (HarnessException stuck)
        {
            play.Game.Screenshot($"careless/{seed}");
            Assert.Fail($"After {string.Join(", ", moves.TakeLast(25))}:\n{stuck.Message}");
        }

        Assert.Empty(play.Game.Errors);
    }

    private static string Move(GameHarness game, Random dice)
    {
        // Of 300 values, 0 kills, 1 to 4 resize, 5 to 7 go away, 8 to 24 press Escape, and the
        // other 275 go on to tap a control.
        switch (dice.Next(300))
        {
            case 0:
                game.Restart(kill: true);
                return "kill";
            case < 5:
                var (width, height) = Windows[dice.Next(Windows.Length)];
                game.Resize(width, height);
                return "resize";
            case < 8:
                game.Pause();
                game.Resume(afterSeconds: 600);
                return "away";
            case < 25:
                game.Key(Key.Escape);
                return "Escape";
        }

        var controls = Finder.All<Control>()
            .Select(control => control.Owner)
            .Where(item => !Spared.Contains(item.Name) && Player.CanTap(item))
            .ToList();
        // Four times in five the choice narrows to favourites and responses, but only if at least
        // one is there; otherwise the full list stays.
        if (dice.Next(5) > 0 && controls.FindAll(item =>
            Favourites.Contains(item.Name) || item.Name.StartsWith("Response", StringComparison.Ordinal)) is [_, ..] some)
        {
            controls = some;
        }

        // With only the gear to press, he waits.
        if (controls is []
            || (controls.TrueForAll(item => item.Name is "settings_button" or "VoiceButton" or "AutoToggle") && dice.Next(8) > 0))
        {
            return "wait";
        }

        var chosen = controls[dice.Next(controls.Count)];
        // Name and point are taken before the tap, since the tap may remove the control.
        var (name, point) = (chosen.Name, chosen.Require<UiRect>().ScreenRect.Centre);
        game.TapAt(point);
        if (dice.Next(3) > 0)
        {
            return name;
        }

        game.Wait(0.1);
        if (!Finder.All<Button>().Exists(button => Spared.Contains(button.Name) && Pointer.Reaches(button.Owner, point, out _)))
        {
            game.TapAt(point);
        }

        return name + " twice";
    }

    private static void CalmDown(Playthrough play)
    {
        play.Player.WaitUntil(() => LevelManager.Instance is { isReady: true, IsBuilding: false }, "a built day");
        play.Game.Wait(2);
        // At most eight presses, so a window that will not close ends in the failed assertion
        // below and not in an endless loop.
        for (var tries = 0; tries < 8 && BackButtonManager.Instance is { OpenCount: > 0 }; tries++)
        {
            play.Game.Key(Key.Escape);
            play.Game.Wait(0.5);
        }

        AutoPlaySettings.SetEnabled(false);
        Assert.Equal((0, 1f), (BackButtonManager.Instance?.OpenCount, GameClock.Scale));
    }
}
