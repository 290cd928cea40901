using System.IO.Compression;
using System.Text;
using System.Xml.Linq;
using Engine.Content;
using Engine.Loading;
using Microsoft.AspNetCore.Http;

namespace Simulation.Backend;

/// <summary>
/// Publishes other versions of the built bundles while a test runs, so that large and odd ones need not be kept in the project.
/// The game learns of them as of any update: from the catalogue, at its boot. They last until the game ends.
/// </summary>
public sealed class Republisher
{
    private const int ZipOverhead = 200;
    private const int PieceSize = 64 * 1024;

    private readonly LocalBackend _backend;
    private readonly List<Bundle> _bundles;

    public Republisher(LocalBackend backend)
    {
        _backend = backend;
        _bundles = [.. Catalogue.Parse(File.ReadAllBytes(Built(Catalogue.FileName))).Bundles];
    }

    /// <summary>Adds or replaces a bundle that is made of texts.</summary>
    public Bundle Publish(string name, string[] labels, params (string Path, string Text)[] files) => Publish(
        new Bundle { Name = name, Labels = labels, Files = files.ToDictionary(file => file.Path, _ => "") },
        files.ToDictionary(file => file.Path, file => Encoding.UTF8.GetBytes(file.Text)));

    /// <summary>
    /// Makes a day about so large with copies of the game's people, which its scene object then loads and builds, switched off.
    /// </summary>
    public Bundle Enlarge(string dayBundle, long bytes)
    {
        var bundle = _bundles.Find(bundle => bundle.Name == dayBundle)
            ?? throw new ArgumentException($"There is no bundle \"{dayBundle}\".");
        var files = Unpack(Built(bundle.FileName));
        var dayPath = files.Keys.Where(path => path.EndsWith(".xml", StringComparison.Ordinal)).MinBy(path => path.Length) ?? "";
        var day = XElement.Load(new MemoryStream(files[dayPath]));
        var crowd = new XElement("object", new XAttribute("name", "Ballast"), new XAttribute("active", "false"));
        var model = (Assets.Find("art/people/dez") ?? throw new FileNotFoundException("The ballast's model is missing.")).ReadAllBytes();
        while (Room() > model.Length + ZipOverhead)
        {
            var address = FormattableString.Invariant($"ballast/{dayBundle}-{files.Count}");
            files[address + ".glb"] = model;
            crowd.Add(new XElement("object", new XAttribute("from", address)));
        }

        day.Element("object")?.Add(crowd);
        files[dayPath] = Encoding.UTF8.GetBytes(day.ToString());
        files["ballast/rest.bin"] = new byte[Math.Max(0, Room())];
        return Publish(
            bundle with { Files = files.Keys.ToDictionary(path => path, path => bundle.Files.GetValueOrDefault(path, "")) }, files);

        long Room() => bytes - files.Sum(file => file.Value.LongLength + ZipOverhead);
    }

    private static Dictionary<string, byte[]> Unpack(string archivePath)
    {
        using var archive = ZipFile.OpenRead(archivePath);
        return archive.Entries.ToDictionary(entry => entry.FullName, entry =>
        {
            using var content = entry.Open();
            var bytes = new byte[entry.Length];
            content.ReadExactly(bytes);
            return bytes;
        });
    }

    // Stored, not packed, so that the size is the one that was asked for; and without times, so that the hash is always the same.
    private static byte[] Pack(Dictionary<string, byte[]> files)
    {
        using var memory = new MemoryStream();
        using (var archive = new ZipArchive(memory, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var (path, bytes) in files)
            {
                var entry = archive.CreateEntry(path, CompressionLevel.NoCompression);
                entry.LastWriteTime = new DateTimeOffset(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);
                using var content = entry.Open();
                content.Write(bytes);
            }
        }

        return memory.ToArray();
    }

    // In pieces, as a file would go: the server shares the game's heap, and would buffer all that it is given at once.
    private static RequestDelegate Sending(byte[] bytes) => async context =>
    {
        context.Response.ContentLength = bytes.Length;
        for (var sent = 0; sent < bytes.Length; sent += PieceSize)
        {
            await context.Response.Body.WriteAsync(bytes.AsMemory(sent, Math.Min(PieceSize, bytes.Length - sent)), context.RequestAborted);
        }
    };

    private Bundle Publish(Bundle bundle, Dictionary<string, byte[]> files)
    {
        var archive = Pack(files);
        bundle = bundle with { Hash = Catalogue.HashOf(archive), Size = archive.Length };
        _bundles.RemoveAll(other => other.Name == bundle.Name);
        _bundles.Add(bundle);

        var catalogue = Catalogue.Write(_bundles);
        _backend.Map("bundles", "*/" + bundle.FileName, Sending(archive));
        _backend.Map("catalogue", "*/" + Catalogue.FileName, Sending(catalogue));
        _backend.Map("catalogue", "*/" + Catalogue.HashFileName, Sending(Encoding.UTF8.GetBytes(Catalogue.HashOf(catalogue))));
        return bundle;
    }

    private string Built(string file) =>
        _backend.Folder.Find("content/" + file) ?? throw new FileNotFoundException($"The content build made no \"{file}\".");
}
