using System.Runtime;

namespace Desktop;

/// <summary>
/// Lets the runtime prepare code on another core, from two records: what a start needs until its loading screen lifts, and what is needed
/// afterwards. Each comes from the fullest run of this build so far; ./play makes the first ones. Each process works on a copy and
/// replaces the record by a rename, since the runtime may crash on one that was written only in part.
/// </summary>
internal sealed class StartProfile : IDisposable
{
    private static readonly string Starting = Path.Combine(AppContext.BaseDirectory, "start.profile");
    private static readonly string Playing = Path.Combine(AppContext.BaseDirectory, "play.profile");

    /// <summary>The record in use.</summary>
    private string? _shared;

    private string Own => $"{_shared}.{Environment.ProcessId}";

    /// <summary>
    /// The runtime loads all that a record names, and no start should pay for the parser of the house ads' pages, nor for the test rig.
    /// </summary>
    private string Unwanted => _shared == Starting ? "Engine.Testing" : "AngleSharp";

    /// <summary>The sooner, the better: the window's first picture comes a little later for it, and the home screen much sooner.</summary>
    public void Start()
    {
        ProfileOptimization.SetProfileRoot(AppContext.BaseDirectory);
        Begin(Starting);
    }

    public void PassLoading()
    {
        if (_shared == Starting)
        {
            End();
            Begin(Playing);
        }
    }

    public void Dispose() => End();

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

    private void Begin(string record)
    {
        _shared = record;
        Attempt(() =>
        {
            if (File.Exists(_shared))
            {
                File.Copy(_shared, Own, overwrite: true);
            }
        });
        ProfileOptimization.StartProfile(Path.GetFileName(Own));

        // The runtime has read it by now; a process that is killed should leave no copy behind.
        Attempt(() => File.Delete(Own));
    }

    private void End()
    {
        if (_shared is null)
        {
            return;
        }

        // Ending the recording writes it.
        ProfileOptimization.StartProfile(null);
        Attempt(() =>
        {
            var isNoFuller = new FileInfo(_shared) is { Exists: true } known && known.Length >= new FileInfo(Own).Length;
            if (isNoFuller || AppDomain.CurrentDomain.GetAssemblies().Any(assembly => assembly.GetName().Name == Unwanted))
            {
                File.Delete(Own);
            }
            else
            {
                File.Move(Own, _shared, overwrite: true);
            }
        });
    }
}
