using System.Runtime;

namespace Desktop;

/// <summary>
/// Lets the runtime prepare code on another core, from two records: what the last start needed until its first picture, and what the
/// fullest run of this build needed afterwards; ./play makes a first one of those with warm-up.journey. Each process works on a copy
/// and replaces the record by a rename, since the runtime may crash on one that was written only in part.
/// </summary>
internal sealed class StartProfile : IDisposable
{
    private static readonly string Opening = Path.Combine(AppContext.BaseDirectory, "start.profile");
    private static readonly string Playing = Path.Combine(AppContext.BaseDirectory, "play.profile");

    private string _shared = Opening;

    public StartProfile()
    {
        ProfileOptimization.SetProfileRoot(AppContext.BaseDirectory);
        Begin();
    }

    private string Own => $"{_shared}.{Environment.ProcessId}";

    /// <summary>The runtime loads all that a record names, and no start should pay for the parser of the house ads' pages.</summary>
    private static bool HasReadPage => AppDomain.CurrentDomain.GetAssemblies().Any(assembly => assembly.GetName().Name == "AngleSharp");

    /// <summary>Reading the long record any sooner would hold up the first picture.</summary>
    public void PassFirstPicture()
    {
        if (_shared == Opening)
        {
            End();
            _shared = Playing;
            Begin();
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

    private void Begin()
    {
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
        // Ending the recording writes it.
        ProfileOptimization.StartProfile(null);
        Attempt(() =>
        {
            var isNoFuller = new FileInfo(_shared) is { Exists: true } known && known.Length >= new FileInfo(Own).Length;
            if (_shared == Playing && (isNoFuller || HasReadPage))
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
