using System.Text;
using System.Text.Json;
using Engine.Plugins;
using Engine.Runtime;
using Engine.Serialisation;
using Engine.Storage;

namespace Simulation;

/// <summary>
/// What the world outside remembers while the game is closed: named JSON documents in a folder of the profile. Without a profile
/// they last for the session. Any thread.
/// </summary>
public sealed class Shelf(string folderName)
{
    private readonly string? _folder = Session.Current.Options.ProfileFolder is { } profile ? Path.Combine(profile, folderName) : null;
    private readonly Dictionary<string, string?> _texts = [];

    /// <summary>A copy of its own for every caller; none when it is missing or damaged.</summary>
    public T? Read<T>(string name) where T : class
    {
        lock (_texts)
        {
            if (!_texts.TryGetValue(name, out var text))
            {
                var file = FileOf(name);
                text = File.Exists(file) ? File.ReadAllText(file) : null;
                _texts[name] = text;
            }

            try
            {
                return text is null ? null : Json.Read<T>(text);
            }
            catch (JsonException)
            {
                return null;
            }
        }
    }

    public void Write(string name, object document)
    {
        lock (_texts)
        {
            var text = Json.Write(document);
            _texts[name] = text;
            try
            {
                if (FileOf(name) is { } file)
                {
                    Files.ReplaceFile(file, Encoding.UTF8.GetBytes(text));
                }
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                Journal.Write($"The {folderName} forgets \"{name}\" at the next start: the disk is full or read-only");
            }
        }
    }

    /// <summary>Reads, changes and writes with nobody in between, and gives the outcome.</summary>
    public T Change<T>(string name, Action<T> change) where T : class, new()
    {
        lock (_texts)
        {
            var document = Read<T>(name) ?? new T();
            change(document);
            Write(name, document);
            return document;
        }
    }

    public void Delete(string name)
    {
        lock (_texts)
        {
            _texts[name] = null;
            if (FileOf(name) is { } file && File.Exists(file))
            {
                File.Delete(file);
            }
        }
    }

    // A name may come from a request. Escaped, it is one file's name and leads nowhere else.
    private string? FileOf(string name) => _folder is null ? null : Path.Combine(_folder, Uri.EscapeDataString(name) + ".json");
}
