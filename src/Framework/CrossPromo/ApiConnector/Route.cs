using System.Text.RegularExpressions;

namespace Kestrum.CrossPromo.WaterfallSource.ApiConnector.Networking;

/// <summary>A path with placeholders, such as "api/Whitelists/{productId}". The parameters' keys include the braces.</summary>
public sealed partial class Route(string pattern, Dictionary<string, string>? parameters = null)
{
    public string Pattern => pattern;

    public Dictionary<string, string> Parameters { get; } = parameters ?? [];

    /// <exception cref="KeyNotFoundException">A placeholder has no parameter.</exception>
    public string Build() => RegexProcessor().Replace(Pattern, placeholder => Parameters[placeholder.Value]);

    public override string ToString() => Build();

    [GeneratedRegex(@"\{\w+\}")]
    private static partial Regex RegexProcessor();
}
