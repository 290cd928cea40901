using Game.Content.Stories;
using Game.Economy.Waits;

namespace Game.Shell;

/// <summary>The application object: the game's data root and the services that live outside any scene. The boot makes it once.</summary>
public sealed partial class App(GameSO data)
{
    private readonly List<IAppController> _appControllers = [];
    private bool _hasReportedFirstOpen;

    /// <summary>A service kept by <see cref="App"/>. Whoever makes one also starts it.</summary>
    public interface IAppController;

    /// <summary>A controller that wants to know when the application is paused.</summary>
    public interface IVantryPauseCallback
    {
        void OnApplicationPauseCallback(bool paused);
    }

    /// <summary>The instance, for code that only runs after the boot has made it.</summary>
    public static App Current => GetInstance() ?? throw new InvalidOperationException("The boot has not made the application object yet.");

    /// <summary>Never replaced; a switch of story replaces parts of it.</summary>
    public GameSO gameSO { get; } = data;

    public static App? GetInstance() => Session.Find<App>();

    public static void SetInstance(App app) => Session.Provide(app);

    public void AddController(IAppController controller) => _appControllers.Add(controller);

    /// <summary>The first controller of exactly this type that has not been destroyed; a miss is a warning.</summary>
    public T? GetController<T>() where T : class, IAppController
    {
        if (FindController<T>() is { } found)
        {
            return found;
        }

        EngineLog.Warning($"No controller of type {typeof(T).Name} is registered.");
        return null;
    }

    /// <summary>The same, for a caller to whom a miss is normal.</summary>
    public T? FindController<T>() where T : class, IAppController =>
        _appControllers.Find(controller => controller.Alive()?.GetType() == typeof(T)) as T;

    public void SetSo(RuravSo ruravSo) => gameSO.RuravSo = ruravSo;

    /// <summary>The data root keeps its own asset and takes over the entries.</summary>
    public void SetSubscriptionSO(SubscriptionDataInfo table) => gameSO.SubscriptionDataInfo.premiumDayData = [.. table.premiumDayData];

    /// <summary>Controllers hear of pauses only, not of resumes.</summary>
    public void OnApplicationPause(bool paused)
    {
        if (!paused)
        {
            return;
        }

        foreach (var listener in _appControllers.OfType<IVantryPauseCallback>().ToArray())
        {
            listener.Alive()?.OnApplicationPauseCallback(true);
        }
    }
}
