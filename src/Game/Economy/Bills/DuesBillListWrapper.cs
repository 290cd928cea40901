using System.Text.Json;

namespace Game.Economy.Bills;

/// <summary>The saved form of the open bills.</summary>
internal sealed class DuesBillListWrapper
{
    public List<DuesBill?>? bills { get; set; }

    /// <summary>A damaged text holds no bills, and an entry that could not be paid is none.</summary>
    public static List<DuesBill> Read(string text)
    {
        try
        {
            var saved = Json.Read<DuesBillListWrapper>(text)?.bills ?? [];
            return [.. saved.OfType<DuesBill>().Where(bill => bill is { name: not null, amount: >= 0 })];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    /// <summary>The picture has a place in the form, but is found by its name.</summary>
    public static string Write(List<DuesBill> bills) => Json.Write(new
    {
        bills = bills.ConvertAll(bill => new
        {
            bill.name,
            bill.unlockAt,
            bill.amount,
            bill.dueDays,
            bill.billImageName,
            billImage = new { instanceID = 0 },
            bill.isPaid,
            bill.isHospitalBill,
        }),
    });
}
