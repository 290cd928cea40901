/*
 * Keeps a running total of what was paid on hospital bills in the saved preferences, and shows it
 * as a share of the whole debt. PayBill adds to it through UpdateHospitalProgress, while RefreshUI
 * only redraws it.
 */
using Game.Base.Saves;

namespace Game.Economy.Bills;

// The hospital's bills add up to one debt, which has a bar of its own.
public sealed partial class DuesScreen
{
    public const string HospitalPaidKey = "TOTAL_HOSPITAL_PAID";

    /// <summary>Its amount is the whole debt.</summary>
    public DuesBill totalhospitalBills = new();

    public float totalHospitalPaid => PlayerPrefsTracked.GetFloat(HospitalPaidKey);

    /// <summary>
    /// Without a debt the share is 0, which also avoids dividing by zero. Paying 1200 of 1000 still
    /// gives 1.
    /// </summary>
    private float HospitalShare => totalhospitalBills.amount > 0f ? Maths.Clamp01(totalHospitalPaid / totalhospitalBills.amount) : 0f;

    public void UpdateHospitalProgress(float paidAmount)
    {
        PlayerPrefsTracked.SetFloat(HospitalPaidKey, totalHospitalPaid + paidAmount);
        RefreshHospitalProgressUI();
        EngineLog.Info(Invariant($"Hospital Bill Progress: {HospitalShare * 100}% ({totalHospitalPaid}/{totalhospitalBills.amount})"));
        if (paidAmount > 0f)
        {
            View.Alive()?.PopHospitalBar();
        }
    }

    public void RefreshHospitalProgressUI() => View.Alive()?.ShowHospital(HospitalShare, totalHospitalPaid, totalhospitalBills.amount);

    public void ClearHospitalBill() => PlayerPrefsTracked.SetFloat(HospitalPaidKey, 0f);
}
