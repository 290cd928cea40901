using Game.Base.Saves;

namespace Game.DayPlay.Progress;

/// <summary>Keeps the progress record in step with the day runner, and tells the screens that show it.</summary>
public sealed class RuravUnlockFlowManager : Component
{
    public static event Action? OnUnlockProgressChanged
    {
        add => Session.State<Listeners>().Changed += value;
        remove => Session.State<Listeners>().Changed -= value;
    }

    public static RuravUnlockFlowManager? Instance => Singleton.Of<RuravUnlockFlowManager>();

    public RuravProgressService Progress { get; private set; } = new();

    /// <summary>The story that the day runner reported last.</summary>
    public Rurav CurrentRuravId { get; private set; }

    public static void NotifyUnlockProgressChanged()
    {
        EngineLog.Info("[RuravUnlock] Unlock progress changed -- refreshing listening UI.");
        RaiseChanged();
    }

    public void OnRuravCompleted(Rurav rurav)
    {
        Progress.MarkCompleted(rurav);
        RaiseChanged();
    }

    /// <summary>Called after every day that was built.</summary>
    public void SetCurrentRurav(Rurav rurav)
    {
        CurrentRuravId = rurav;
        Progress.RecordRuravDay(rurav, RuravPlayerPrefs.SelectedRurav.SavedDay());
        RaiseChanged();
    }

    /// <summary>For whoever has replaced the keys behind the record's back.</summary>
    public void ReloadProgress()
    {
        Progress = new RuravProgressService();
        RaiseChanged();
    }

    protected override void OnWake() => Singleton.ClaimForGood(this);

    private static void RaiseChanged() => Session.State<Listeners>().Changed?.Invoke();

    private sealed class Listeners
    {
        public Action? Changed;
    }
}
