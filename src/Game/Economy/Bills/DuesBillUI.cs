/*
 * Fills one bill's row and sends its pay button back to the screen. The row knows its bill only by
 * position in the screen's list, so rows have to be rebuilt whenever that list changes, as
 * ShowRows does.
 */
using Game.Base.Saves;

namespace Game.Economy.Bills;

/// <summary>One bill's row.</summary>
public sealed class DuesBillUI : Component
{
    public required Label nameText;
    public required Label amountText;
    public required Label dueDayText;
    public required Picture billImage;
    public required Button payButton;
    public SceneObject? paidOverlay;

    /// <summary>The lesson's hand.</summary>
    public required SceneObject FingerImage;

    /// <summary>Takes the days left, which may be fewer than none.</summary>
    public LocalisedText dueFormat = LocalisedText.Empty;

    public LocalisedText paidText = LocalisedText.Empty;

    public int billIndex { get; private set; }

    public DuesScreen? duesScreen { get; private set; }

    public void Setup(DuesBill bill, int index, DuesScreen screen, float balance)
    {
        billIndex = index;
        duesScreen = screen;
        nameText.Text = bill.ShownName;
        amountText.Text = bill.isPaid ? paidText.Get() : BillsView.Grouped(bill.amount);
        // A bill of day 3 with 5 due days shows 2 on day 6 and -1 on day 9.
        dueDayText.Text = dueFormat.Get(bill.unlockAt + bill.dueDays - RuravPlayerPrefs.CurrentDay);
        // Without a picture of its own, the bill keeps the one already on the row.
        billImage.Sprite = bill.billImage ?? billImage.Sprite;
        paidOverlay.Alive()?.SetActive(bill.isPaid);
        payButton.Owner.SetActive(!bill.isPaid);
        UpdateButtonState(balance, bill.amount);
        payButton.Click.RemoveAll();
        payButton.Click.Add(() => screen.PayBill(index));
    }

    /// <summary>
    /// Strictly less, as in CanPay: a bill of 100 can't be paid from 100.
    /// </summary>
    public void UpdateButtonState(float balance, float amount) => payButton.Interactable = balance > 0f && amount < balance;
}
