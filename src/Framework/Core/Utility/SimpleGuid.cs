namespace Kestrum.Utility;

/// <summary>Short identifiers in base 62. They are not secrets.</summary>
public static class SimpleGuid
{
    public const string Chars = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";

    public static string NewGuid(int length) => new(new Random().GetItems(Chars.AsSpan(), length));

    public static string FirstGuid(int length) => new(Chars[0], length);

    /// <summary>Counts up; behind the last identifier of one length comes the first of the next.</summary>
    /// <param name="maxLength">0 sets no limit.</param>
    public static string NextGuid(string? previous, int maxLength = 0)
    {
        previous ??= "";
        var at = previous.AsSpan().LastIndexOfAnyExcept(Chars[^1]);
        if (at >= 0)
        {
            return previous[..at] + Chars[Chars.IndexOf(previous[at]) + 1] + FirstGuid(previous.Length - at - 1);
        }

        return maxLength < 1 || previous.Length < maxLength
            ? FirstGuid(previous.Length + 1)
            : throw new InvalidOperationException("Unable to create next guid within provided length.");
    }

    public static string NextGuidOfLength(string? previous, int length) =>
        string.IsNullOrEmpty(previous) || previous.Length < length ? FirstGuid(length) : NextGuid(previous, length);
}
