/*
 * Keeps one sorted Roster per hook and runs it when the matching step is called. Admit enters a
 * component that has become live into the rosters whose hooks its type overrides, as found by
 * reflection and cached in Traits. HadFirstFrame links the rosters: until it is set, the fixed,
 * frame and late runs pass the component over. Leaving needs no call, because a run skips and then
 * drops what is no longer live.
 */
using System.Reflection;

namespace Engine.Objects;

/// <summary>
/// Gives live components their first run and their frames. A component costs nothing for a hook that it doesn't override.
/// </summary>
internal sealed class ComponentScheduler
{
    private readonly Dictionary<Type, Traits> _traits = [];
    private readonly Roster _first = new(static component => component.OnFirstFrame());
    private readonly Roster _fixed = new(static component => component.OnFixedStep());
    private readonly Roster _frame = new(static component => component.OnFrame());
    private readonly Roster _late = new(static component => component.OnLateFrame());

    /// <summary>Takes in a component that has just become live.</summary>
    public void Admit(Component component)
    {
        var traits = TraitsOf(component.GetType());
        // A type without the hook counts as having had its first run; otherwise its frames would
        // be held back for good.
        component.HadFirstFrame |= !traits.HasFirst;
        _first.Add(component, traits.Order, !component.HadFirstFrame);
        _fixed.Add(component, traits.Order, traits.HasFixed);
        _frame.Add(component, traits.Order, traits.HasFrame);
        _late.Add(component, traits.Order, traits.HasLate);
    }

    public void RunFirstFrames()
    {
        // What a first run makes or enables has its own before the step is over.
        while (_first.Run(firstRuns: true))
        {
        }
    }

    public void RunFixedStep() => _fixed.Run(firstRuns: false);

    public void RunFrame() => _frame.Run(firstRuns: false);

    public void RunLateFrame() => _late.Run(firstRuns: false);

    private Traits TraitsOf(Type type)
    {
        if (!_traits.TryGetValue(type, out var traits))
        {
            bool Overrides(string hook) =>
                type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic, Type.EmptyTypes)?.DeclaringType != typeof(Component);

            // The order attribute is inherited, so a subclass without its own runs at its base's
            // order.
            _traits[type] = traits = new Traits(
                type.GetCustomAttribute<RunOrderAttribute>()?.Order ?? 0,
                Overrides(nameof(Component.OnFirstFrame)),
                Overrides(nameof(Component.OnFixedStep)),
                Overrides(nameof(Component.OnFrame)),
                Overrides(nameof(Component.OnLateFrame)));
        }

        return traits;
    }

    private sealed record Traits(int Order, bool HasFirst, bool HasFixed, bool HasFrame, bool HasLate);

    private readonly record struct Entry(int Order, Component Component) : IComparable<Entry>
    {
        public int CompareTo(Entry other) => (Order, Component.InstanceId).CompareTo((other.Order, other.Component.InstanceId));
    }

    /// <summary>The components of one hook, in running order. Those that are no longer live drop out after a run.</summary>
    private sealed class Roster(Action<Component> hook)
    {
        private readonly List<Entry> _entries = [];
        private readonly List<Entry> _running = [];

        public void Add(Component component, int order, bool wanted)
        {
            var entry = new Entry(order, component);
            // A component already listed is found and not added twice. With (order 0, id 5) and
            // (10, 3) listed, (0, 7) gives −2, and ~(−2) inserts it at index 1.
            if (wanted && _entries.BinarySearch(entry) is < 0 and var gap)
            {
                _entries.Insert(~gap, entry);
            }
        }

        public bool Run(bool firstRuns)
        {
            // Hooks may admit components and so change _entries, hence the loop walks a copy. A
            // hook must not start the same roster again meanwhile.
            _running.AddRange(_entries);
            if (firstRuns)
            {
                _entries.Clear();
            }

            foreach (var (_, component) in _running)
            {
                if (component.IsLive && component.HadFirstFrame != firstRuns && !(firstRuns && component.IsMarked))
                {
                    // Set before the hook, so that a first run that throws, or switches its
                    // component off and on, is not queued again.
                    component.HadFirstFrame = true;
                    component.Run(hook);
                }
            }

            _running.Clear();
            _entries.RemoveAll(static entry => !entry.Component.IsLive);
            // After first runs, what is left was admitted during this pass, and tells
            // RunFirstFrames to go round again.
            return _entries.Count > 0;
        }
    }
}
