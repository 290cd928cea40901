/*
 * Reads a picture file and decodes it into a sprite as the last stage of a request. LoadingRequest
 * calls Load with a global path, and Load ends the request before it returns, through Finish or
 * Fail. The load arguments do not reach the decoder: the format is only checked for a warning.
 */
using Engine.Ui.Painting;

namespace Kestrum.Assets;

/// <summary>How a caller wants a picture kept. This engine decodes all of them to four bytes a pixel.</summary>
public enum TextureFormat
{
    RGBA32 = 4,
    RG32 = 72,
}

public interface ITextureLoadArgs
{
    TextureFormat Format { get; }

    /// <summary>-1 for a full chain.</summary>
    int MipCount { get; }

    bool Linear { get; }
}

public sealed record TextureLoadArgs(TextureFormat Format = TextureFormat.RG32, int MipCount = -1, bool Linear = false) : ITextureLoadArgs;

public interface ITextureRequest : IAssetRequest
{
    event Action<ITextureRequest>? ProgressUpdated;

    event Action<ITextureRequest>? Finished;

    Sprite? LoadedTexture { get; set; }

    ITextureLoadArgs TextureLoadArgs { get; }
}

public sealed class TextureRequest(ITextureLoadArgs? args = null) : LoadingRequest, ITextureRequest
{
    public event Action<ITextureRequest>? ProgressUpdated;

    public event Action<ITextureRequest>? Finished;

    public Sprite? LoadedTexture { get; set; }

    /// <summary>
    /// Null gives the defaults: RG32, a mip count of -1 and not linear.
    /// </summary>
    public ITextureLoadArgs TextureLoadArgs { get; } = args ?? new TextureLoadArgs();

    protected override void OnProgress() => ProgressUpdated?.Invoke(this);

    protected override void OnFinished() => Finished?.Invoke(this);

    private protected override void Load(string path)
    {
        var bytes = Utility.FileUtility.ReadBinaryFile(path, Utility.TargetDirectory.Global);
        // A missing file is only logged here; it fails further down, together with data that
        // cannot be decoded.
        if (bytes is null)
        {
            Log.WarningFormat("Resource \"{0}\" is read as null, please check if file exist.", path);
        }
        else if (!Enum.IsDefined(TextureLoadArgs.Format))
        {
            // A value outside the enum, such as (TextureFormat)5, does not stop the request;
            // decoding goes on below.
            Log.WarningFormat(
                "Current platform does not support this format {0}. The texture will be decompressed.", TextureLoadArgs.Format);
        }

        // Assigned before the request ends, so that Finished handlers find the sprite. Null stands
        // for both an unreadable file and a failed decode.
        LoadedTexture = bytes is null ? null : Sprite.Decode(bytes);
        if (LoadedTexture is null)
        {
            Fail(AssetsRequestStatusCode.ResourceLoadFailed, "Requested texture cannot be loaded. Make sure it is encoded as jpg or png.");
            return;
        }

        Log.InfoFormat("Loaded Texture from path {0}.", path);
        Finish(success: true);
    }
}
