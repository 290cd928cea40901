using Game.Base.Saves;
using Game.Cutscenes;
using Game.DayPlay.Chat;

namespace Game.Character.Businesses;

// Each day of the main story begins with the takings.
public sealed partial class BusinessController
{
    /// <summary>Per story: the day whose takings were paid last, so that a replay does not pay them again.</summary>
    public const string PaidDayKey = "BUSINESS_PAID_DAY";

    /// <summary>Game seconds: the day has loaded its stats by then, and shown its first line.</summary>
    private const float TakingsDelay = 1f;

    /// <summary>Pays each business's income, with a bubble in the chat.</summary>
    [ContentHook]
    public void ShowDayEarnings()
    {
        if (!isInitialized || dataLookup.Count == 0)
        {
            EngineLog.Info("ShowDayEarnings: dataLookup is empty — calling LoadBusinessData()");
            EnsureInitialized();
        }

        if (dataLookup.Count == 0)
        {
            EngineLog.Warning("ShowDayEarnings: No business data found after initialization. Aborting.");
            return;
        }

        EngineLog.Info(Invariant($"Business progress count: {dataLookup.Count}"));
        foreach (var (data, state) in Businesses.Where(static one => one.State.isUnlocked))
        {
            PayWithBubble(data, ComputeIncome(data, state));
        }

        SaveProgress();
    }

    /// <summary>Pays all at once, without a word.</summary>
    public void ApplyDailyIncome() => LastingCash.Change(LastingCash.Whole(GetTotalDailyIncome()));

    protected override void OnEnabled() => CutSceneEventHandler.OnDayStart += AwaitTakings;

    protected override void OnDisabled() => CutSceneEventHandler.OnDayStart -= AwaitTakings;

    private static void PayWithBubble(BusinessData data, double income)
    {
        if (income <= 0)
        {
            EngineLog.Info(Invariant($"ShowDayEarnings: {data.displayName.Get()} income is {income} -> skipping"));
            return;
        }

        EngineLog.Info(Invariant($"Business {data.businessId} will add {income} to cash."));
        PlayScreen.Chat.CreateBusinessDialogueElement(BusinessTexts.Earned(data.displayName.Get(), income), data.icon, out _);
        LastingCash.Change(LastingCash.Whole(income));
    }

    private void AwaitTakings() => Tweens.After(TakingsDelay, PayTakings).LiveWith(this);

    private void PayTakings()
    {
        var isDue = RuravPlayerPrefs.SelectedRurav.IsMain() && CurrentDay > LessonDay && RuravPlayerPrefs.GetInt(PaidDayKey) != CurrentDay;
        if (!isDue)
        {
            return;
        }

        LoadStates();
        if (GetTotalDailyIncome() <= 0)
        {
            return;
        }

        RuravPlayerPrefs.SetInt(PaidDayKey, CurrentDay);

        // Once the story has stopped counting money, it only feeds the hero and pays the bills.
        if (TextGameUIController.ShouldShowCash())
        {
            ShowDayEarnings();
        }
        else
        {
            ApplyDailyIncome();
        }
    }
}
