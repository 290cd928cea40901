using Engine.Runtime;
using Engine.Testing;
using Game.Base.Saves;
using Game.Shell;
using Rig.Playing;
using Simulation;

namespace Game.Tests.Support;

/// <summary>The whole game, from its boot, on a profile of its own that outlives <see cref="GameHarness.Restart"/>.</summary>
public sealed class Playthrough : IDisposable
{
    private readonly TemporaryFolder _profile = new();

    private Playthrough(Action? arrange, int seed)
    {
        var setup = WholeGame.Setup with { ProfileFolder = _profile.Path, Seed = seed };
        Game = GameHarness.Start(setup.Then(() =>
        {
            var once = arrange;
            arrange = null;
            once?.Invoke();
        }));
        Player = new Player(Game, seed);
    }

    public GameHarness Game { get; }

    public Player Player { get; }

    /// <summary>A new install, at the start of its boot.</summary>
    /// <param name="arrange">Runs once, before any of the game's code: for keys, faults and remote values.</param>
    /// <param name="seed">For the game's dice and the player's picks.</param>
    public static Playthrough Fresh(Action? arrange = null, int seed = 1) => new(arrange, seed);

    /// <summary>A player who has come to this day, at the start of the boot.</summary>
    public static Playthrough Booting(int day, Rurav story = Rurav.Marvane, Action? arrange = null, int seed = 1) =>
        new((() => SavedGame.At(story, day)) + arrange, seed);

    /// <summary>A player who has come to this day, on its home screen.</summary>
    public static Playthrough AtHome(int day, Rurav story = Rurav.Marvane, Action? arrange = null, int seed = 1)
    {
        var play = Booting(day, story, arrange, seed);
        try
        {
            play.Player.ReachHome();
            return play;
        }
        catch
        {
            play.Dispose();
            throw;
        }
    }

    /// <summary>A player who has come to this day and begun it.</summary>
    public static Playthrough InDay(int day, Rurav story = Rurav.Marvane)
    {
        var play = AtHome(day, story);
        play.Player.BeginDay();
        return play;
    }

    /// <summary>Goes to another story, as the list of stories does, until its current day is built.</summary>
    public void SwitchTo(Rurav story)
    {
        var switching = ScriptRegistry.Current.ruravSelection.SelectRuravAsync(story);
        Player.WaitUntil(() => switching.IsCompleted, $"{story}'s day");
        Game.Finish(switching);
    }

    /// <summary>Runs frames, and does nothing else, until a tap would reach the object.</summary>
    public void AwaitTappable(string path) =>
        Game.StepUntil(() => new Target(path, IsText: false).Aim(out _) is null, what: $"\"{path}\" to take a tap");

    /// <summary>Taps as soon as that is possible.</summary>
    public void Tap(string path)
    {
        AwaitTappable(path);
        Game.Tap(path);
    }

    /// <summary>How many lines of the log so far contain this.</summary>
    public int Logged(string part) => Game.Log.Count(line => line.Text.Contains(part, StringComparison.Ordinal));

    public int Journalled(string part) => Engine.Plugins.Journal.Lines.Count(line => line.Contains(part, StringComparison.Ordinal));

    /// <summary>The log so far has no error and no warning but the routine ones.</summary>
    public void AssertQuiet()
    {
        var warnings = Game.Log.Where(line => line is { Kind: LogKind.Warning, IsRoutine: false });
        var unusual = warnings.Select(line => line.Text).Distinct().ToList();
        Assert.True(unusual is [], string.Join('\n', unusual));
        Assert.Empty(Game.Errors);
    }

    public void Dispose()
    {
        Game.Dispose();
        _profile.Dispose();
    }
}
