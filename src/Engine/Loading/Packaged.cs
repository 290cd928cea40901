namespace Engine.Loading;

/// <summary>What ships with the game and needs no download.</summary>
public static class Packaged
{
    /// <summary>None when the package has no such file.</summary>
    public static T? Load<T>(string path) where T : class =>
        Assets.Library.Packaged.Find(Assets.FileOf(path)) is null ? null : Assets.Load<T>(path);

    /// <summary>The addresses of the files directly in a folder, or at any depth under it, in name order.</summary>
    public static IEnumerable<string> List(string folder, bool deep = false) => Assets.Library.Packaged.Files
        .Select(file => file.Address)
        .Where(address => address.StartsWith(folder + '/', StringComparison.Ordinal) && (deep || address.LastIndexOf('/') == folder.Length))
        .Order(StringComparer.Ordinal);

    /// <summary>Lets go of every asset, packaged or not, that nothing refers to any more. Ends in the next frame.</summary>
    public static Task ReleaseUnused()
    {
        Assets.Library.ReleaseUnused();
        return Frames.Next();
    }
}
