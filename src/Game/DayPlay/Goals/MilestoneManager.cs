using Game.Base.Saves;
using Game.Content.Stories;
using Game.DayPlay.Stats;
using Game.Shell;

namespace Game.DayPlay.Goals;

/// <summary>The cash goals that a story pays off in installments. The dialogue drives them; each story keeps its own record.</summary>
public sealed class MilestoneManager : Component
{
    public const string BegunKey = "IsMileStoneInit";

    private const string PaidAllKey = "PAID_ALL_MILESTONE";
    private const float FillSeconds = 0.35f;
    private const float PayOutDelaySeconds = 0.7f;

    public MilestoneSet_SO? milestoneSet;
    public required MilestoneUIAnimator milestoneUIAnimator;

    /// <summary>The whole panel. It and its parts may be left out.</summary>
    public OpacityGroup? content;

    public Picture? progressBarFill;
    public DialogueLabel? titleText;
    public Label? amountText;

    /// <summary>Passes the sum that has just left the cash.</summary>
    public BoundEvent<int> onPaid = new();

    /// <summary>Real seconds from a goal being reached to its payment, in which the gain that reached it can be seen.</summary>
    public float payOutDelay = PayOutDelaySeconds;

    private int _currentIndex;
    private float _currentBalance;
    private float _currentTarget = 5000f;
    private bool _isCurrentComplete;

    /// <summary>The first goal has begun in the day that is being played.</summary>
    private bool _isNew;

    private Tween? _payOut;

    /// <summary>The selected story has a goal on record.</summary>
    public static bool HasBegun => RuravPlayerPrefs.GetInt(BegunKey) == 1;

    public static bool IsAllPaid => RuravPlayerPrefs.GetInt(PaidAllKey) == 1;

    private static VariableUIElement Cash => ScriptRegistry.Current.cashDisplayer;

    private List<Milestone> Goals => milestoneSet.Alive()?.milestones ?? [];

    private bool IsAtLast => HasMilestones() && _currentIndex == Goals.Count - 1;

    public bool HasMilestones() => Goals.Count > 0;

    /// <summary>At least 1; an index outside the list means its nearest end.</summary>
    public float GetTargetForIndex(int index) => HasMilestones() ? Math.Max(1f, Goals[Math.Clamp(index, 0, Goals.Count - 1)].target) : 1f;

    /// <summary>Starts or resumes the installments with the cash at hand, and brings the panel in.</summary>
    public void Init()
    {
        InitializeFromData(useLiveCash: true);
        ApplyVisibilityRules();
        UpdateUI();
        milestoneUIAnimator.PlayCreateSequence();
    }

    /// <summary>Back to how the goal stood when the day began.</summary>
    public void RestoreFromSave()
    {
        _isNew = false;
        _payOut?.Kill();
        milestoneUIAnimator.Rest();
        if (!HasBegun)
        {
            Hide();
            return;
        }

        InitializeFromData(useLiveCash: false);
        ApplyVisibilityRules();
        UpdateUI();
    }

    /// <summary>For a day that is played again. A goal that only began in it waits for the story to bring it up.</summary>
    public void RestoreForReplay()
    {
        if (_isNew)
        {
            ClearAllMilestone();
        }

        RestoreFromSave();
    }

    /// <summary>At home the goal shows what the player has. Only the story takes the money.</summary>
    public void CountCash()
    {
        if (HasBegun && !_isCurrentComplete)
        {
            _currentBalance = Math.Min(Cash.currentValue, _currentTarget);
            UpdateUI();
        }
    }

    public void JumpToNextMilestone()
    {
        if (!HasMilestones())
        {
            return;
        }

        if (IsAtLast)
        {
            UpdateUI();
            return;
        }

        SettlePayOut();
        Begin(_currentIndex + 1);
        progressBarFill.Alive()?.FillAmount = 0f;
        UpdateUI();
        milestoneUIAnimator.PlayCreateSequence();
    }

    /// <summary>An installment that is reached is paid out of the cash a moment later.</summary>
    public void AddMoney(float amount)
    {
        if (amount <= 0f || !HasMilestones() || _isCurrentComplete)
        {
            return;
        }

        _currentBalance = Math.Min(_currentBalance + amount, _currentTarget);
        if (_currentBalance >= _currentTarget)
        {
            _isCurrentComplete = true;
            ScriptRegistry.Current.textGameController.ShowVariableUIElements();
            _payOut = Tweens.After(payOutDelay, PayOut, ClockKind.Real).LiveWith(this);
        }

        UpdateUI();
    }

    /// <summary>Takes a pay-out that is still waiting at once, before somebody reads or saves the cash.</summary>
    public void SettlePayOut()
    {
        if (_payOut is { IsDone: false })
        {
            _payOut.Complete();
        }
    }

    /// <summary>Rounded up; 0 unless the last installment is the one being paid.</summary>
    public int GetRemainingCashForLastMilestone()
    {
        if (!IsAtLast || _isCurrentComplete)
        {
            return 0;
        }

        var remaining = Math.Max(0f, _currentTarget - _currentBalance);
        EngineLog.Info(Invariant($"Last amount{remaining}"));
        return (int)MathF.Ceiling(remaining);
    }

    public void PayLastInstallment()
    {
        RuravPlayerPrefs.SetInt(PaidAllKey, 1);
        if (IsAtLast)
        {
            // Nothing may be missing, and the money is still the hero's.
            AddMoney(Math.Max(1, GetRemainingCashForLastMilestone()));
        }
    }

    public void Save()
    {
        _isNew = false;
        new MilestoneSave { currentIndex = _currentIndex, currentTarget = _currentTarget, isCurrentComplete = _isCurrentComplete }.Save();
    }

    public void ResetAllProgress()
    {
        Begin(0);
        Save();
        milestoneUIAnimator.Rest();
        UpdateUI();
    }

    /// <summary>Forgets the selected story's installments.</summary>
    public void ClearAllMilestone()
    {
        RuravPlayerPrefs.SetInt(BegunKey, 0);
        RuravPlayerPrefs.SetInt(PaidAllKey, 0);
        RuravPlayerPrefs.DeleteKey(MilestoneSave.Key);
        Hide();
    }

    /// <param name="useLiveCash">The balance is the counter's value, not the cash with which the day began.</param>
    public void InitializeFromData(bool useLiveCash)
    {
        if (!HasMilestones())
        {
            EngineLog.Warning("MilestoneManager: No milestones set.");
            Begin(0);
            return;
        }

        if (!MilestoneSave.TryLoad(out var record))
        {
            Begin(0);
            var isNew = !HasBegun;
            RuravPlayerPrefs.SetInt(BegunKey, 1);
            Save();
            _isNew = isNew;
            return;
        }

        _currentIndex = Math.Clamp(record.currentIndex, 0, Goals.Count - 1);
        _currentTarget = record.currentTarget > 0f ? record.currentTarget : GetTargetForIndex(_currentIndex);
        _currentBalance = Math.Min(useLiveCash ? Cash.currentValue : RuravPlayerPrefs.GetInt(StatId.Cash), _currentTarget);
        _isCurrentComplete = record.isCurrentComplete || _currentBalance >= _currentTarget;
    }

    public void ApplyVisibilityRules() => content.Alive()?.Opacity = HasMilestones() && !_isCurrentComplete ? 1f : 0f;

    public void UpdateUI()
    {
        var paid = _isCurrentComplete ? _currentTarget : _currentBalance;
        amountText.Alive()?.Text = Invariant($"{paid:0} / ${_currentTarget:0}");
        if (progressBarFill != null)
        {
            Tweens.Kill(progressBarFill);
            progressBarFill
                .TweenFill(_currentTarget > 0f ? Maths.Clamp01(_currentBalance / _currentTarget) : 0f, FillSeconds)
                .Ease(Ease.OutCubic);
        }

        if (titleText != null)
        {
            titleText.Key = _isCurrentComplete
                ? "Installment has been paid"
                : HasMilestones() ? Goals[_currentIndex].title : "No Milestones";
            if (!_isCurrentComplete)
            {
                content.Alive()?.Opacity = 1f;
            }
        }
    }

    protected override void OnWake()
    {
        RuravSelection.OnRuravChange += RestoreFromSave;
        Hide();
    }

    protected override void OnFirstFrame() => RestoreFromSave();

    protected override void OnDestroyed() => RuravSelection.OnRuravChange -= RestoreFromSave;

    private void Begin(int index)
    {
        _currentIndex = index;
        _currentTarget = GetTargetForIndex(index);
        _currentBalance = Cash.currentValue;
        _isCurrentComplete = false;
    }

    private void Hide() => content.Alive()?.Opacity = 0f;

    private void PayOut()
    {
        Cash.UpdateUIElement(-(int)_currentTarget);
        onPaid.Invoke((int)_currentTarget);
        milestoneUIAnimator.PlayClaimSequence();
    }
}
