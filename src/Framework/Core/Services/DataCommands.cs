namespace Kestrum.Data;

public abstract class SetPropertyParam<T>
{
    public string propertyKey = "";
    public T? propertyValue;
}

public sealed class SetStringPropertyParam : SetPropertyParam<string>;

public sealed class SetBoolPropertyParam : SetPropertyParam<bool>;

/// <summary>Commands that set a property of the data service; without one they do nothing.</summary>
public static class DataCommands
{
    public static void SetStringProperty(SetStringPropertyParam parameter) => Set(parameter);

    public static void SetBoolProperty(SetBoolPropertyParam parameter) => Set(parameter);

    private static void Set<T>(SetPropertyParam<T> parameter) =>
        Core.Data?.GetProperty<T>(parameter.propertyKey).Value = parameter.propertyValue;
}
