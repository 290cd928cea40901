namespace Kestrum;

/// <summary>
/// Decides whether an error that the framework detects is thrown, or only reported while the caller goes on with a neutral
/// result. It follows "diagnostics/throwExceptions"; until the core starts, errors are only reported.
/// </summary>
public static class Exceptions
{
    private const string ThrowExceptionsPropertyPath = "throwExceptions";

    /// <summary>Raised for each exception that is reported instead of thrown.</summary>
    public static event Action<Exception>? WouldThrow
    {
        add => Session.State<Policy>().WouldThrow += value;
        remove => Session.State<Policy>().WouldThrow -= value;
    }

    /// <summary>A missing node or switch counts as "true".</summary>
    public static void Initialize(PropertyTree? diagnosticsTree) =>
        Session.State<Policy>().Follow(diagnosticsTree?.GetProperty(ThrowExceptionsPropertyPath) ?? new("true"));

    public static void Deinitialize() => Session.State<Policy>().StopFollowing();

    /// <summary>Any thread.</summary>
    public static void Throw(Exception exception)
    {
        var policy = Session.Find<Policy>();
        if (policy is { ThrowExceptions: true })
        {
            throw exception;
        }

        policy?.WouldThrow?.Invoke(exception);
        EngineLog.Error("Exception has not been thrown! " + exception.Message);
    }

    private sealed class Policy
    {
        public Action<Exception>? WouldThrow;
        private SmartProperty<string>? _throwExceptionsProperty;

        public bool ThrowExceptions { get; private set; }

        public void Follow(SmartProperty<string> property)
        {
            StopFollowing();
            _throwExceptionsProperty = property;
            property.ValueChanged += Decide;
            Decide(property.Value);
        }

        public void StopFollowing() => _throwExceptionsProperty?.ValueChanged -= Decide;

        private void Decide(string? value) => ThrowExceptions = string.Equals(value, "true", StringComparison.OrdinalIgnoreCase);
    }
}
