namespace Game.Shell.Behaviours;

/// <summary>The back key runs the action that was registered last.</summary>
public sealed class BackButtonManager : Component
{
    private readonly List<Action> _stack = [];

    public static BackButtonManager? Instance => Singleton.Of<BackButtonManager>();

    public void Register(Action closeAction) => _stack.Add(closeAction);

    public void UnRegister(Action closeAction) => _stack.Remove(closeAction);
}
