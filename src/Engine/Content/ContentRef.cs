using System.Diagnostics.CodeAnalysis;

namespace Engine.Content;

/// <summary>Names content that is loaded later, and downloaded first if need be. Documents write it as "@address".</summary>
public abstract class ContentRef
{
    /// <summary>Empty for a reference to nothing.</summary>
    [Authored]
    public string Address { get; private protected set; } = "";

    public bool HasKey => Address.Length > 0;

    /// <summary>What the address must load as.</summary>
    public abstract Type AssetType { get; }

    public override string ToString() => HasKey ? "@" + Address : "none";
}

/// <summary>A reference holds its running load: a second caller joins it, and a release drops it so that a new one can start.</summary>
[SuppressMessage("Design", "CA1000", Justification = "Documents find a type's text form by its static Parse.")]
public sealed class ContentRef<T> : ContentRef, IParsable<ContentRef<T>> where T : class
{
    private ContentHandle<T>? _handle;

    public ContentRef()
    {
    }

    public ContentRef(string address) => Address = address;

    public override Type AssetType => typeof(T);

    /// <summary>The load that it holds: running, succeeded or failed. None before the first and after a release.</summary>
    public ContentHandle<T>? Handle => _handle is { IsValid: true } ? _handle : null;

    public static ContentRef<T> Parse(string s, IFormatProvider? provider) => TryParse(s, provider, out var reference)
        ? reference
        : throw new FormatException($"This field is loaded later: write \"@{s}\".");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, [MaybeNullWhen(false)] out ContentRef<T> result)
    {
        result = s switch
        {
            "" or "none" => new ContentRef<T>(),
            ['@', .. var address] => new ContentRef<T>(address),
            _ => null,
        };
        return result is not null;
    }

    /// <summary>Joins a load that runs or has succeeded; otherwise starts one.</summary>
    public ContentHandle<T> Load()
    {
        if (Handle is { Status: not ContentStatus.Failed } held)
        {
            return held;
        }

        Release();
        return _handle = ContentSystem.Load<T>(Address);
    }

    public void Release()
    {
        var held = _handle;
        _handle = null;
        held?.Release();
    }
}
