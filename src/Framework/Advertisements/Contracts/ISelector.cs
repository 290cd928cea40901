namespace Kestrum.Advertisements;

public interface ISelectorMarker;

/// <summary>The strategy by which a unit chooses among its providers.</summary>
public interface ISelector<T> : ISelectorMarker where T : class, IAdResult
{
    /// <param name="providers">The candidates that are left.</param>
    /// <param name="placement">What the ad is wanted for.</param>
    /// <param name="immediate">A show is waiting for the answer.</param>
    /// <param name="cancellationToken">Ends when a newer prepare supersedes this one, or the controller's patience does.</param>
    Task<IAdUnitProvider<T>?> SelectProvider(
        IReadOnlyList<IAdUnitProvider<T>> providers, string placement, bool immediate, CancellationToken cancellationToken);

    /// <summary>Once for every show, a failed one too.</summary>
    void OnFinished(T result);
}
