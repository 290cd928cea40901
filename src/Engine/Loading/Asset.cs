using System.Text;

namespace Engine.Loading;

/// <summary>Something loaded from a file or made like one. It lives as long as anything refers to it.</summary>
public abstract class Asset : Thing
{
    /// <summary>Where it was loaded from; empty for one made at run time.</summary>
    public string Address { get; internal set; } = "";

    /// <summary>Roughly the bytes that it holds, for memory reports; 0 for one that is small or doesn't know.</summary>
    public virtual long MemorySize => 0;

    /// <summary>What "address#name" stands for, such as one clip of a file with many.</summary>
    public virtual Asset? Part(string name) => null;

    /// <summary>The asset was destroyed on purpose; one that is merely unused is collected without this.</summary>
    protected virtual void OnDestroyed()
    {
    }

    internal override void CarryOutDestroy()
    {
        IsDestroyed = true;
        OnDestroyed();
    }
}

/// <summary>An asset that documents can place with <c>from="…"</c>, and that loads as a template.</summary>
public interface IObjectSource
{
    /// <summary>Builds a new tree on a <see cref="SceneObject.Detached"/> root.</summary>
    SceneObject Build();
}

/// <summary>Any file for which there is no importer.</summary>
public sealed class TextAsset(byte[] bytes) : Asset
{
    public byte[] Bytes { get; } = bytes;

    public override long MemorySize => Bytes.Length;

    public string Text => Encoding.UTF8.GetString(Bytes).TrimStart('\uFEFF');
}
