using Game.Accounts;

namespace Game.Economy.Treasure;

/// <summary>Collects keys for the player's answers, in a meter beside the chat.</summary>
public sealed class TreasureManager : Component
{
    public const int KeysPerChoice = 3;
    public const int KeysPerDiamondChoice = 6;

    private const string WidgetParent = "GAME_CANVAS/TextArea";
    private const int TestKeys = 10;

    public TreasureData treasureData = new();
    public required TreasureSideUI treasureSideUIPrefab;
    public required TextFlyEffect textFlyEffect;

    /// <summary>Where the gain's number sets off.</summary>
    public required UiRect startPosition;

    public TreasureSideUI currentSideUI => field = field.Alive() ?? CreateWidget();

    public void ShowSideUI()
    {
        currentSideUI.UpdateUI();
        currentSideUI.ShowSideUI();
    }

    /// <summary>Saved at once; the widget shows the new count when the number has flown to it.</summary>
    public void Add(int amount)
    {
        EngineLog.Info(Invariant($"Amount To Add = {amount}"));
        currentSideUI.ShowSideUI();
        treasureData.Add(amount);
        textFlyEffect.SetTreasureManager(this);
        textFlyEffect.UpdateText(amount);
        textFlyEffect.SetTarget(startPosition, currentSideUI.treasureImage.Rect);
        textFlyEffect.PlayFlyAnimation();
    }

    public void PumpSideUI()
    {
        currentSideUI.UpdateUI();
        currentSideUI.PumpEffect();
        currentSideUI.HideSideUI();
    }

    /// <summary>For the home screen: a day may have been left in the middle of a choice.</summary>
    public void PutAway() => currentSideUI.HideSideUIDebug();

    public void DebugADDPoint()
    {
        Add(TestKeys);
        currentSideUI.HideSideUIDebug();
    }

    protected override void OnEnabled() => PlayFabRestoreManager.Instance.OnRestoreComplete += OnRestoreComplete;

    protected override void OnFirstFrame()
    {
        treasureData.Load();
        currentSideUI.UpdateUI();
    }

    protected override void OnDisabled() => PlayFabRestoreManager.Instance.OnRestoreComplete -= OnRestoreComplete;

    private TreasureSideUI CreateWidget()
    {
        var widget = Things.Clone(treasureSideUIPrefab, Finder.FindActive(WidgetParent)?.Placement ?? Placement);
        widget.SetManager(this);
        return widget;
    }

    private void OnRestoreComplete()
    {
        treasureData.Load();
        EngineLog.Info(Invariant($"{nameof(TreasureManager)} -> {treasureData.currentAmount}, Restore Completed"));
    }
}
