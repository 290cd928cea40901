namespace Engine.Conversations;

/// <summary>
/// Tells the woken components beside the host and the dialogue UI, then the added screens, by method name. Each hears it once.
/// </summary>
internal sealed class Notices
{
    private readonly List<object> _screens = [];

    public void Add(object screen)
    {
        _screens.RemoveAll(added => added == screen || added.Alive() is null);
        _screens.Add(screen);
    }

    public void Remove(object screen) => _screens.Remove(screen);

    public void Send(string name, object? argument, Type argumentType)
    {
        object[] receivers = [.. Beside(DialogueHost.Instance), .. Beside(Dialogue.Ui), .. _screens];
        foreach (var receiver in receivers.Distinct().Where(receiver => receiver.Alive() is not null))
        {
            var type = receiver.GetType();
            if (NamedCall.FindTakingOrNot(type, name, argumentType, nonPublic: true) is { } method)
            {
                EngineLog.Guard(() => NamedCall.Run(method, receiver, argument));
            }
        }
    }

    private static IEnumerable<Component> Beside(Component? component) =>
        component == null ? [] : component.Owner.Components.Where(other => other.IsAwake);
}
