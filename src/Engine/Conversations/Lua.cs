namespace Engine.Conversations;

/// <summary>
/// The scripts and conditions of dialogue. They may come from a server, so they see <see cref="Dialogue.Variables"/> and the registered
/// functions and nothing else, within limits of length, steps and memory. A script that fails is logged and ends there.
/// </summary>
public static class Lua
{
    private static Interpreter State => Session.State<Interpreter>();

    /// <summary>
    /// Offers a function to scripts, in place of any of that name. Its parameters and result may be double, string or bool.
    /// One that is bound to a destroyed object counts as unregistered.
    /// </summary>
    public static void Register(string name, Delegate function) => State.Functions[name] = new LuaFunction(name, function);

    public static void Unregister(string name) => State.Functions.Remove(name);

    public static bool IsRegistered(string name) => State.Functions.TryGetValue(name, out var function) && function.IsAlive;

    public static void Run(string? script)
    {
        if (!string.IsNullOrWhiteSpace(script))
        {
            State.Run(script);
        }
    }

    /// <summary>An empty condition holds; one that fails does not.</summary>
    public static bool IsTrue(string? condition) => string.IsNullOrWhiteSpace(condition) || State.Run($"return {condition}");

    /// <summary>
    /// Builds an interpreter on a worker, so that its code is ready by the first line. That line's own costs it a moment, where keeping this
    /// one would cost the home screen 3 MB.
    /// </summary>
    internal static void WarmUp() => State.WarmUp();

    private sealed class Interpreter
    {
        private Lazy<LuaSandbox> _sandbox;

        public Interpreter() => _sandbox = Unbuilt();

        public Dictionary<string, LuaFunction> Functions { get; } = [];

        public void WarmUp()
        {
            var spare = Unbuilt();
            BackgroundWork.Run(() => spare.Value).Forget();
        }

        public bool Run(string code)
        {
            if (_sandbox.Value.IsWornOut)
            {
                _sandbox = Unbuilt();
            }

            return _sandbox.Value.Run(code);
        }

        private Lazy<LuaSandbox> Unbuilt()
        {
            var variables = Dialogue.Variables;
            return new(() => new LuaSandbox(variables, Functions));
        }
    }
}
