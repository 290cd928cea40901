using Game.DayPlay.Import;
using Game.DayPlay.Stats;

namespace Game.Character.Businesses;

/// <summary>A day's wages, and a list of what falls due when. It only shows the dues; bills are paid on their own screen.</summary>
public sealed class PlayerPayments : Component
{
    public List<PaymentDefinition> allPayments = [];

    public enum PaymentType
    {
        Gas = 0,
        Hospital = 1,
        Misc = 2,
        Rent = 3,
        Food = 4,
        Bribe = 5,
    }

    /// <summary>Goes through the counter, which would otherwise write its own value over the dialogue's.</summary>
    [ContentHook]
    public void AddEarning(float value)
    {
        var cash = Counters.Of(StatId.Cash);
        cash.UpdateUIElement(LastingCash.Whole(value));
        EngineLog.Info(Invariant($"Earning added: {value}"));
        EngineLog.Info(Invariant($"New balance: {cash.currentValue}"));
    }

    public int GetCurrentDay() => Dialogue.Variables.GetInt(DialogueContract.DayVariable);

    public void UpdateAllPaymentUIs() => allPayments.ForEach(UpdateUI);

    public void UpdateUI(PaymentDefinition payment)
    {
        payment.amountDueText.Alive()?.Text = Invariant($"₹{payment.amountDue}");
        payment.paymentName.Alive()?.Text =
            payment.paymentNameString.IsEmpty ? payment.paymentType.ToString() : payment.paymentNameString.Get();
        payment.timeLeft.Alive()?.Text = StringTables.Get("Slate", "days_left", payment.dueDate - GetCurrentDay());
    }

    public sealed class PaymentDefinition
    {
        public PaymentType paymentType;
        public int amountDue;

        /// <summary>A day as the dialogue counts them.</summary>
        public int dueDate;

        public Label? timeLeft;
        public Label? amountDueText;
        public Label? paymentName;

        /// <summary>Without one, the type's name shows.</summary>
        public LocalisedText paymentNameString = LocalisedText.Empty;
    }
}
