namespace Engine.Ui.Interaction;

/// <summary>Finds and calls the live components that handle an event. One that throws is logged, and the next is called.</summary>
internal static class Handlers
{
    public static T? On<T>(SceneObject item) where T : class
    {
        for (var i = 0; i < item.Components.Count; i++)
        {
            if (item.Components[i] is T handler and Component { IsLive: true, IsMarked: false })
            {
                return handler;
            }
        }

        return null;
    }

    public static SceneObject? Above(SceneObject item) => item.Placement.Parent is { } parent ? parent.Owner : null;

    /// <summary>The object itself or its nearest ancestor that has such a handler.</summary>
    public static SceneObject? Nearest<T>(SceneObject? item) where T : class =>
        item is null || On<T>(item) is not null ? item : Nearest<T>(Above(item));

    public static void Tell<T>(SceneObject? item, Action<T> call) where T : class =>
        Tell<T, Action<T>>(item, call, static (handler, it) => it(handler));

    public static void Tell<T, TArgument>(SceneObject? item, TArgument argument, Action<T, TArgument> call) where T : class
    {
        for (var i = 0; item != null && i < item.Components.Count; i++)
        {
            Call(item.Components[i] as T, argument, call);
        }
    }

    public static void Call<T, TArgument>(T? handler, TArgument argument, Action<T, TArgument> call) where T : class
    {
        try
        {
            if (handler is Component { IsLive: true, IsMarked: false })
            {
                call(handler, argument);
            }
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure);
        }
    }
}
