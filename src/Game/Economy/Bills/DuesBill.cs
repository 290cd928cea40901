namespace Game.Economy.Bills;

/// <summary>A bill, as authored and as saved.</summary>
public sealed class DuesBill
{
    private const string NameTable = "Bill names";

    /// <summary>Tells bills apart, and is the key of its translations.</summary>
    public string name = "";

    /// <summary>The day on which it comes.</summary>
    public int unlockAt;

    /// <summary>Cash still owed.</summary>
    public float amount;

    public int dueDays;

    /// <summary>The address of its picture.</summary>
    public string billImageName = "";

    public bool isPaid;

    /// <summary>Paying it fills the hospital's bar.</summary>
    public bool isHospitalBill;

    internal Sprite? billImage => string.IsNullOrEmpty(billImageName) ? null : Assets.Load<Sprite>(billImageName);

    internal string ShownName => new LocalisedText(NameTable, name).TryGet(out var text) ? text : RichText.Escape(name);

    internal DuesBill UnpaidCopy()
    {
        var copy = (DuesBill)MemberwiseClone();
        copy.isPaid = false;
        return copy;
    }
}
