namespace Game.Accounts;

// Stand-in
/// <summary>No cloud save can arrive, so the gate is always open.</summary>
public static class CloudRestoreGate
{
    public static Task WaitForFirstLaunchRestore() => Task.CompletedTask;
}
