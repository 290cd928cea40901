using System.Runtime;

namespace Desktop;

/// <summary>
/// Lets the runtime prepare, on another core, the code that the fullest run of this build has needed; ./play makes a first record
/// with warm-up.journey. Each process works on a copy and replaces the record by a rename, since the runtime may crash on one that
/// was written only in part.
/// </summary>
internal sealed class StartProfile : IDisposable
{
    private static readonly string Shared = Path.Combine(AppContext.BaseDirectory, "start.profile");

    private readonly string _own = $"{Shared}.{Environment.ProcessId}";

    public StartProfile()
    {
        Attempt(() =>
        {
            if (File.Exists(Shared))
            {
                File.Copy(Shared, _own, overwrite: true);
            }
        });
        ProfileOptimization.SetProfileRoot(AppContext.BaseDirectory);
        ProfileOptimization.StartProfile(Path.GetFileName(_own));

        // The runtime has read it by now; a process that is killed should leave no copy behind.
        Attempt(() => File.Delete(_own));
    }

    public void Dispose()
    {
        // Ending the recording writes it.
        ProfileOptimization.StartProfile(null);
        Attempt(() =>
        {
            if (new FileInfo(Shared) is { Exists: true } known && known.Length >= new FileInfo(_own).Length)
            {
                File.Delete(_own);
            }
            else
            {
                File.Move(_own, Shared, overwrite: true);
            }
        });
    }

    private static void Attempt(Action action)
    {
        try
        {
            action();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // In a folder that can't be written, every start is merely a first one.
        }
    }
}
