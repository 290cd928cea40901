using Engine.Net;

namespace Engine.Content;

/// <summary>The key is neither an address nor a label that the catalogue or the package knows.</summary>
public sealed class InvalidKeyException(string key) : Exception($"There is no content under the key \"{key}\".")
{
    public string Key { get; } = key;
}

/// <summary>
/// A bundle or the catalogue can't be fetched. When several fail at once, each is a member of an <see cref="AggregateException"/>.
/// </summary>
public sealed class ContentDownloadException(string what, HttpResult result)
    : Exception($"\"{what}\" can't be downloaded: {result.Error} (ResponseCode : {result.Status})", result.Cause)
{
    public HttpResult Result { get; } = result;
}
