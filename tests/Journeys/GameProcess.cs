/*
 * Runs the built program as a child process and gathers its output for tests that end it by force.
 * The constructor starts it and begins reading at once; a test then takes the task from EndAsync,
 * calls Kill when its moment has come, and awaits that task for the exit code and text. Disposing
 * ends the process if it still runs.
 */
using System.Diagnostics;
using Engine.Testing;

namespace Journeys;

/// <summary>The real program in a process of its own, on a machine without a desktop.</summary>
internal sealed class GameProcess : IDisposable
{
    /// <summary>
    /// Counted from the call to EndAsync, not from the start of the process.
    /// </summary>
    private static readonly TimeSpan Limit = TimeSpan.FromMinutes(5);

    private readonly Process _process = new();
    private readonly Task<string[]> _output;

    /// <param name="folder">Where the program lies.</param>
    public GameProcess(string folder, string[] arguments, params (string Name, string Value)[] environment)
    {
        var start = _process.StartInfo = new ProcessStartInfo(
            "dotnet", [Path.Combine(folder, "Marvane.dll"), .. arguments])
        {
            WorkingDirectory = ProjectFolders.Root,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        // A child inherits the environment, so these are removed to keep it from finding a desktop
        // where the tests run on one.
        Array.ForEach(["DISPLAY", "WAYLAND_DISPLAY", "XDG_RUNTIME_DIR"], name => start.Environment.Remove(name));
        // Comes after the removal, so a caller can put one of those variables back.
        Array.ForEach(environment, variable => start.Environment[variable.Name] = variable.Value);
        _process.Start();
        // Both streams are drained from the start. A child that fills an unread pipe would block
        // on writing and never exit.
        _output = Task.WhenAll(_process.StandardOutput.ReadToEndAsync(), _process.StandardError.ReadToEndAsync());
    }

    public int Id => _process.Id;

    /// <summary>The exit code, with all that was printed.</summary>
    public async Task<(int Code, string Output)> EndAsync()
    {
        using var limit = new CancellationTokenSource(Limit);
        // Disposed when the method ends, so the limit cannot strike after the process has exited.
        using var killWhenOverdue = limit.Token.Register(_process.Kill);
        await _process.WaitForExitAsync();
        var overdue = limit.IsCancellationRequested ? $"\nThe game was killed after {Limit.TotalMinutes} minutes." : "";
        return (_process.ExitCode, string.Concat(await _output) + overdue);
    }

    public void Kill() => _process.Kill();

    public void Dispose()
    {
        // Covers a test that fails before its own kill; for a process that has already exited this
        // does nothing.
        _process.Kill();
        _process.Dispose();
    }
}
