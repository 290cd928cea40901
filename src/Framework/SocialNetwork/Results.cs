/*
 * Holds the SDK's answers as init-only records: Result has the common part, and the derived ones
 * add what a login, graph query, share or invitation brings. A record's ToString calls
 * PrintMembers for the text between its braces, so the overrides here decide what reaches a log.
 * LoginResult writes its text in full by itself, while the graph and invitation results call the
 * base first and add theirs.
 */
using System.Text;
using Engine.Plugins;

namespace Kestrum.Facebook;

/// <summary>What every answer of the SDK has. The text forms are for logs, and leave tokens out.</summary>
public record Result
{
    public string? Error { get; init; }

    public bool Cancelled { get; init; }

    public IReadOnlyDictionary<string, object?>? ResultDictionary { get; init; }

    public string? RawResult { get; init; }

    protected virtual bool PrintMembers(StringBuilder builder)
    {
        builder.Append(CultureInfo.InvariantCulture, $"Error = {Error}, Cancelled = {Cancelled}, ");
        builder.Append(CultureInfo.InvariantCulture, $"ResultDictionary = {List(ResultDictionary)}, RawResult = {RawResult}");
        return true;
    }

    /// <summary>
    /// A null list prints as "[]", just like an empty one, so a log can't tell them apart; the
    /// items a and b print as "[a, b]". A dictionary's entries come out as "[key, value]" pairs.
    /// </summary>
    private protected static string List<T>(IEnumerable<T>? items) => $"[{string.Join(", ", items ?? [])}]";
}

public sealed record LoginResult : Result
{
    /// <summary>The SDK's state when it answered.</summary>
    public bool IsLoggedIn { get; init; }

    public string? AuthenticationTokenString { get; init; }

    public string? UserId { get; init; }

    public string? AccessTokenString { get; init; }

    public DateTime ExpirationTime { get; init; }

    public IReadOnlyList<string>? Permissions { get; init; }

    // The raw answer of a login holds the tokens too.
    protected override bool PrintMembers(StringBuilder builder)
    {
        // The base isn't called, because it would print RawResult and ResultDictionary. A property
        // added to this record shows up in the text only if it is appended here.
        builder.Append(CultureInfo.InvariantCulture, $"Error = {Error}, Cancelled = {Cancelled}, IsLoggedIn = {IsLoggedIn}, ");
        builder.Append(CultureInfo.InvariantCulture, $"AuthenticationTokenString = {Journal.Hidden}, UserId = {UserId}, ");
        builder.Append(CultureInfo.InvariantCulture, $"AccessTokenString = {Journal.Hidden}, ExpirationTime = {ExpirationTime:s}, ");
        builder.Append(CultureInfo.InvariantCulture, $"Permissions = {List(Permissions)}");
        return true;
    }
}

public sealed record GraphApiResult : Result
{
    public IReadOnlyList<object?>? ResultList { get; init; }

    /// <summary>When the query asked for a picture.</summary>
    public SkiaSharp.SKImage? Texture { get; init; }

    protected override bool PrintMembers(StringBuilder builder)
    {
        base.PrintMembers(builder);
        // Only the picture's size is written; without a picture nothing follows the equals sign.
        builder.Append(CultureInfo.InvariantCulture, $", ResultList = {List(ResultList)}, Texture = {Texture?.Info.Size}");
        return true;
    }
}

/// <summary>
/// Needs no override: a record's default text is the base's, followed by PostId.
/// </summary>
public sealed record ShareResult : Result
{
    public string? PostId { get; init; }
}

public sealed record InviteResult : Result
{
    public string? RequestId { get; init; }

    public IReadOnlyList<string>? Recipients { get; init; }

    protected override bool PrintMembers(StringBuilder builder)
    {
        base.PrintMembers(builder);
        builder.Append(CultureInfo.InvariantCulture, $", RequestId = {RequestId}, Recipients = {List(Recipients)}");
        return true;
    }
}
