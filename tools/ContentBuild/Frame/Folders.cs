/*
 * Lists, writes and mirrors files while leaving unchanged ones alone. Mirror first lets KeepOnly
 * delete what is no longer wanted, then copies what differs. Both it and WriteIfChanged write
 * through Replace, which swaps a finished draft into place.
 */
namespace ContentBuild.Frame;

/// <summary>File work that touches only what differs.</summary>
internal static class Folders
{
    /// <summary>The paths of all files below a folder, relative, with forward slashes, in order.</summary>
    public static List<string> List(string folder) =>
        Directory.Exists(folder)
            ? [.. Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
                .Select(path => Path.GetRelativePath(folder, path).Replace(Path.DirectorySeparatorChar, '/'))
                .Order(StringComparer.Ordinal)]
            : [];

    public static void WriteIfChanged(string path, byte[] bytes)
    {
        var file = new FileInfo(path);
        // The length is compared first, so the old bytes are read only when the lengths agree.
        if (!file.Exists || file.Length != bytes.Length || !File.ReadAllBytes(path).AsSpan().SequenceEqual(bytes))
        {
            Replace(path, draft => File.WriteAllBytes(draft, bytes));
        }
    }

    /// <summary>Makes the folder hold exactly these files, and says how many were copied or removed.</summary>
    public static int Mirror(string folder, IReadOnlyDictionary<string, ContentFile> files)
    {
        // Removal comes first, since a stale file "a" would block the folder needed for "a/b".
        var changed = KeepOnly(folder, files.ContainsKey);
        foreach (var (path, file) in files)
        {
            var (from, to) = (new FileInfo(file.DiskPath), new FileInfo(Path.Combine(folder, path)));
            // Contents are not compared: equal length and write time count as unchanged.
            if (!to.Exists || to.Length != from.Length || to.LastWriteTimeUtc != from.LastWriteTimeUtc)
            {
                // The draft takes the source's write time, without which the next run would copy
                // the file again.
                Replace(to.FullName, draft => from.CopyTo(draft, overwrite: true).LastWriteTimeUtc = from.LastWriteTimeUtc);
                changed++;
            }
        }

        return changed;
    }

    public static int KeepOnly(string folder, Func<string, bool> isWanted)
    {
        var stale = List(Directory.CreateDirectory(folder).FullName).FindAll(path => !isWanted(path));
        foreach (var path in stale)
        {
            File.Delete(Path.Combine(folder, path));
            // Climbs from the deleted file: for "a/b/c.txt" it tries "a/b", then "a", and stops at
            // the empty path, so the folder itself stays.
            for (var parent = Path.GetDirectoryName(path); !string.IsNullOrEmpty(parent); parent = Path.GetDirectoryName(parent))
            {
                if (!Directory.EnumerateFileSystemEntries(Path.Combine(folder, parent)).Any())
                {
                    Directory.Delete(Path.Combine(folder, parent));
                }
            }
        }

        return stale.Count;
    }

    // A running game may read the file at any moment.
    private static void Replace(string path, Action<string> write)
    {
        // The draft lies beside its target, so the move is a rename within one folder, and a
        // failed write leaves the old file whole.
        new FileInfo(path).Directory?.Create();
        write(path + ".draft");
        File.Move(path + ".draft", path, overwrite: true);
    }
}
