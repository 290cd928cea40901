using Game.Base.Saves;
using Game.DayPlay.Import;
using Game.DayPlay.Stats;

namespace Game.DayPlay.Progress;

/// <summary>
/// The flags that answers set are dialogue variables, which nothing resets. This keeps them by story and morning, so that a day
/// always begins with what the days before it left: not with its own last run, nor with another story's. They are never saved.
/// </summary>
public sealed class StoryFlags : Component
{
    private readonly Dictionary<(Rurav Story, int Day), Dictionary<string, double>> _mornings = [];

    /// <summary>Every number that is no stat and that the cast's database doesn't declare.</summary>
    private static string[] Names =>
        [.. Dialogue.Variables.NumberNames.Where(name => Counters.Find(name) == null && !IsDeclared(name))];

    /// <summary>A day is over, and its flags are those with which <paramref name="day"/> will begin.</summary>
    public void KeepFor(Rurav story, int day) => _mornings[(story, day)] = Names.ToDictionary(name => name, Dialogue.Variables.GetNumber);

    /// <summary>A day that no other has led to in this sitting begins without any.</summary>
    public void Begin(Rurav story, int day)
    {
        Array.ForEach(Names, Dialogue.Variables.Remove);
        foreach (var (name, value) in _mornings.GetValueOrDefault((story, day)) ?? [])
        {
            Dialogue.Variables.Set(name, value);
        }
    }

    private static bool IsDeclared(string name) =>
        name == DialogueContract.DayVariable || (DialogueHost.Instance?.InitialDatabase.Alive()?.Variables.Has(name) ?? false);
}
