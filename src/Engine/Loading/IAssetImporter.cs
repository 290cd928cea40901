namespace Engine.Loading;

/// <summary>Turns one kind of file into an asset. May run on a worker: no graphics calls, no scene objects.</summary>
public interface IAssetImporter
{
    Asset Import(AssetFile file);
}

/// <summary>Names the extensions, with their dot, that an <see cref="IAssetImporter"/> reads.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AssetImporterAttribute(params string[] extensions) : Attribute
{
    public IReadOnlyList<string> Extensions { get; } = extensions;
}
