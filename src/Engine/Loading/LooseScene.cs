using System.Collections.Concurrent;

namespace Engine.Loading;

/// <summary>
/// A scene document that is played from wherever its author keeps it, without the content build. Its address is made of its full path;
/// the files beside it answer to their paths from there. The folder may be a large one, so it is asked and never listed.
/// </summary>
public sealed class LooseScene : IAssetSource
{
    private readonly ConcurrentDictionary<string, AssetFile> _found = new();

    private LooseScene(FileInfo file)
    {
        // Behind a "#", an address would name a part of the file.
        Address = file.FullName.Replace('#', '_');
        Folder = file.DirectoryName ?? "";
        _found[Address] = new AssetFile(file.FullName, file.OpenRead);
    }

    public string Address { get; }

    public string Folder { get; }

    /// <summary>Those that have been asked for so far.</summary>
    public IReadOnlyCollection<AssetFile> Files => [.. _found.Values];

    /// <summary>None unless the name is the path of an XML file.</summary>
    public static LooseScene? At(string? name) =>
        Path.GetExtension(name) == ".xml" && File.Exists(name) ? new LooseScene(new FileInfo(name)) : null;

    public AssetFile? Find(string address) => _found.GetValueOrDefault(address) ?? FindBeside(address);

    private AssetFile? FindBeside(string address)
    {
        if (!Storage.Files.IsPlainRelativePath(address) || Path.GetDirectoryName(Path.Combine(Folder, address)) is not { } inner
            || !Directory.Exists(inner))
        {
            return null;
        }

        var namesakes = Directory.EnumerateFiles(inner, Path.GetFileName(address) + "*").Select(path => AssetFile.Under(Folder, path));
        return new AssetSource(namesakes).Find(address) is { } file ? _found.GetOrAdd(file.Path, file) : null;
    }
}
