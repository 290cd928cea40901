namespace Kestrum.Advertisements.Selectors;

/// <summary>The latest events of a selector, for a panel of one's own. Its title has the name as it is given.</summary>
public sealed class EventHistory(string name) : BusinessLogic.EventHistory(name)
{
    protected override string FormattedName { get; } = name;
}
