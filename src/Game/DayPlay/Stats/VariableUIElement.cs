using Engine.Particles;
using Game.Accounts;
using Game.Analytics;
using Game.Base.Saves;
using Game.DayPlay.Chat;
using Game.DayPlay.Runner;

namespace Game.DayPlay.Stats;

/// <summary>
/// One counter of the stat bar; the stat's value lives here. Gems and skip tokens are saved as they change. The other stats are
/// saved only by <see cref="SaveData"/>, when a day begins or has been finished, so a day that is broken off leaves no trace in them.
/// </summary>
public sealed partial class VariableUIElement : Component
{
    /// <summary>Per story: the cash at this moment, where the key "CASH" has that of the day's start.</summary>
    public const string CASH_PREFS_KEY = "PlayerCash";

    private const int MostHp = 100;

    /// <summary>Nobody dies in a chat: health that runs out comes back as this.</summary>
    private const int LastBreathHp = 5;

    /// <summary>A <see cref="StatId"/>.</summary>
    public string id = "";

    public bool startVisible;

    /// <summary>Where gains fly to. The picture beside it is the stat's icon.</summary>
    public required ParticleAttractor UIParticleAttractor;

    [NotAuthored]
    public int currentValue;

    public static event Action<int>? onCashChanged
    {
        add => Session.State<Listeners>().CashChanged += value;
        remove => Session.State<Listeners>().CashChanged -= value;
    }

    /// <summary>Follows <see cref="Show"/> and <see cref="Hide"/>, not their fades.</summary>
    public bool isVisible { get; private set; }

    public Sprite? Icon => UIParticleAttractor.Owner.Require<Picture>().Sprite;

    public int GetCurrentValue() => currentValue;

    /// <summary>Adds a gain or a loss. The only change that the dialogue variable follows.</summary>
    public void UpdateUIElement(int Value)
    {
        Set((long)currentValue + Value);
        if (id.Length > 0)
        {
            Dialogue.Variables.Set(id, currentValue);
        }

        if (id == StatId.Cash)
        {
            RaiseCashChanged();
        }

        SaveCurrency();
        if (id == StatId.Gems && Value < 0)
        {
            MvnUAEvents.OnDiamondsSpent(-Math.Max(Value, -int.MaxValue));
            AchievementsController.Instance?.UnlockAchievement_SpendGems(Value);
        }
        else if (id == StatId.SkipTokens)
        {
            SaveAndFlush();
        }

        PlayPunch();
    }

    /// <summary>Sets the value, without animation.</summary>
    public void UpdateUIElementDirect(int Value)
    {
        Set(Value);
        SaveCurrency();
    }

    /// <summary>Adds the size of the value, whatever its sign, without animation: the gain of a bubble's badge.</summary>
    public void UpdateUIElementDirect_2(int Value)
    {
        Set(currentValue + Math.Abs((long)Value));
        SaveCurrency();
    }

    /// <summary>Adds to the value and shows it as a share of 100.</summary>
    public void UpdateUIElementPercentage(int percentageValue)
    {
        currentValue += percentageValue;
        ShowPercentage();
        PlayPunch();
        SaveCurrency();
    }

    /// <summary>
    /// A hidden counter fades in and takes its value anew: currencies from their keys, the rest from the dialogue variable.
    /// </summary>
    public void Show()
    {
        if (isVisible)
        {
            return;
        }

        // A counter that is still fading out keeps its value. Only one that was hidden takes it anew.
        var wasHidden = !IsVisible();
        FadeTo(1f);
        if (wasHidden)
        {
            currentValue = ValueToShow();
            UpdateUIElement(0);
        }

        if (id == StatId.Cash && RuravPlayerPrefs.HasKey(CASH_PREFS_KEY)
            && LevelManager.Instance?.CurrentDay() >= TextGameUIController.CashVisibleUntilDay)
        {
            FadeTo(0f);
        }

        isVisible = true;
    }

    public void Hide()
    {
        FadeTo(0f);
        isVisible = false;
    }

    /// <summary>Does not flush.</summary>
    public void SaveData()
    {
        if (GlobalKey is { } key)
        {
            PlayerPrefsTracked.SetInt(key, currentValue);
        }
        else
        {
            RuravPlayerPrefs.SetInt(id, currentValue);
        }
    }

    /// <summary>Takes the saved value; without one, a story's stat starts from its dialogue variable.</summary>
    public void LoadData()
    {
        if (id == StatId.Gems)
        {
            UpdateUIElementDirect(GemBalance.LoadSavedDiamonds());
        }
        else if (id == StatId.SkipTokens && PlayerPrefsTracked.HasKey(id))
        {
            UpdateUIElementDirect(PlayerPrefsTracked.GetInt(id));
        }
        else if (id == StatId.SkipTokens)
        {
            EngineLog.Routine(LogKind.Warning, $"No data found for {id} in PlayerPrefs.");
        }
        else if (RuravPlayerPrefs.HasKey(id))
        {
            UpdateUIElementDirect(RuravPlayerPrefs.GetInt(id));
        }
        else
        {
            if (Dialogue.Variables.Has(id))
            {
                UpdateUIElementDirect(Dialogue.Variables.GetInt(id));
            }

            EngineLog.Routine(LogKind.Warning, Invariant($"No data found for {id} in PlayerPrefs -- starting from {currentValue}."));
        }
    }

    public void SaveCashToPlayerPrefs()
    {
        if (id == StatId.Cash)
        {
            RuravPlayerPrefs.SetInt(CASH_PREFS_KEY, currentValue);
            RuravPlayerPrefs.Save();
            RaiseCashChanged();
        }
    }

    protected override void OnFirstFrame()
    {
        startScale = Placement.LocalScale;
        if (id == StatId.Gems)
        {
            Dialogue.Variables.Set(id, GemBalance.LoadSavedDiamonds());
        }

        UpdateUIElementDirect(Dialogue.Variables.GetInt(id));
        if (IsWaitingForServerSync())
        {
            StartRoutine(WaitForServerSync());
        }

        if (startVisible)
        {
            Show();
        }
        else
        {
            canvasGroup.Opacity = 0f;
        }
    }

    protected override void OnQuitting() => SaveCashToPlayerPrefs();

    /// <summary>The key of a stat that all stories share.</summary>
    private string? GlobalKey => id switch
    {
        StatId.Gems => GemBalance.DIAMOND_PREFS_KEY,
        StatId.SkipTokens => StatId.SkipTokens,
        _ => null,
    };

    private void Set(long value)
    {
        currentValue = (int)(id != StatId.Hp ? Math.Clamp(value, 0, int.MaxValue) : value < 1 ? LastBreathHp : Math.Min(value, MostHp));
        UpdateTextDisplay();
        UpdateProgressBar();
    }

    private int ValueToShow()
    {
        if (id == StatId.Cash && RuravPlayerPrefs.HasKey(CASH_PREFS_KEY))
        {
            return RuravPlayerPrefs.GetInt(CASH_PREFS_KEY);
        }

        if (GlobalKey is { } key && PlayerPrefsTracked.HasKey(key))
        {
            return PlayerPrefsTracked.GetInt(key);
        }

        var value = Dialogue.Variables.GetInt(id);
        EngineLog.Info(Invariant($"<color=yellow>{id}:{value}</color>"));
        return value;
    }

    private void SaveCurrency()
    {
        SaveCashToPlayerPrefs();
        if (id == StatId.Gems)
        {
            SaveAndFlush();
        }
    }

    private void SaveAndFlush()
    {
        SaveData();
        PlayerPrefsTracked.Save();
    }

    private void RaiseCashChanged() => Session.State<Listeners>().CashChanged?.Invoke(currentValue);

    private sealed class Listeners
    {
        public Action<int>? CashChanged;
    }
}
