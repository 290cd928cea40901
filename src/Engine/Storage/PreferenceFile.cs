/*
 * Turns int, float and string values into indented JSON on disk and back. Read tries the main
 * file, then the copy. For saving, Offer puts a snapshot into a one-place slot, and WriteOffered
 * takes it out, encodes it and replaces first the main file, then the copy. The trouble state
 * links both halves: a file that can't be opened while reading turns later writes into no-ops,
 * while a failed write is tried again at the next call.
 */
using System.Buffers;
using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Engine.Storage;

/// <summary>The preferences on disk: a JSON file that a tester can edit, and a copy that stands in when it is damaged.</summary>
internal sealed class PreferenceFile(string folder)
{
    private const int Version = 1;

    private readonly string _path = Path.Combine(folder, "preferences.json");
    private readonly string _copyPath = Path.Combine(folder, "last-good.json");
    private readonly Lock _writing = new();
    /// <summary>
    /// Null when nothing waits. It is swapped atomically and not under the lock, so an offer never
    /// waits for a disk write in progress.
    /// </summary>
    private KeyValuePair<string, object>[]? _offered;
    private volatile SaveTrouble _trouble;

    public SaveTrouble Trouble => _trouble;

    public Dictionary<string, object> Read()
    {
        if (TryRead(_path) is { } values)
        {
            return values;
        }

        var copy = TryRead(_copyPath);
        // Tested after both reads, since either can set it. The copy's values may still be used,
        // but nothing is reported as damaged or set aside.
        if (_trouble == SaveTrouble.CantRead)
        {
            return copy ?? [];
        }

        if (File.Exists(_path))
        {
            var outcome = copy is null ? "there is no good copy, so the game starts afresh" : "the last good one is used";
            EngineLog.Warning($"The preference file \"{_path}\" is damaged; {outcome}.");
            EngineLog.Guard(() => File.Copy(_path, _path + ".damaged", overwrite: true));
        }
        else if (copy is not null)
        {
            EngineLog.Warning($"The preference file \"{_path}\" is missing; the last good one is used.");
        }

        return copy ?? [];
    }

    /// <summary>What the next write stores. A newer offer replaces one that is still waiting.</summary>
    public void Offer(KeyValuePair<string, object>[] values) => Volatile.Write(ref _offered, values);

    /// <summary>False when the disk refused; the offer then stays. Any thread.</summary>
    public bool WriteOffered()
    {
        lock (_writing)
        {
            // The exchange comes first, so after CantRead the offer is taken and dropped. The
            // answer is still true, or the store would schedule retries without end.
            if (Interlocked.Exchange(ref _offered, null) is not { } values || _trouble == SaveTrouble.CantRead)
            {
                return true;
            }

            try
            {
                var bytes = Encode(values);
                Files.ReplaceFile(_path, bytes);
                Files.ReplaceFile(_copyPath, bytes);
                _trouble = SaveTrouble.None;
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                // Put back only into an empty slot: an offer that arrived during the write is
                // newer and must win.
                Interlocked.CompareExchange(ref _offered, values, null);
                if (_trouble == SaveTrouble.None)
                {
                    EngineLog.Error($"Preferences can't be saved; the game keeps trying. {failure.Message}");
                }

                _trouble = SaveTrouble.CantWrite;
            }

            return _trouble == SaveTrouble.None;
        }
    }

    private Dictionary<string, object>? TryRead(string path)
    {
        try
        {
            using var file = File.OpenRead(path);
            using var document = JsonDocument.Parse(file);
            var values = new Dictionary<string, object>();
            ReadAll("ints", value => value.GetInt32());
            // ToString gives a number's raw text and a string's content, so 1.5 and "NaN" both
            // parse here.
            ReadAll("floats", value => float.Parse(value.ToString(), CultureInfo.InvariantCulture));
            ReadAll("texts", value => value.GetString() ?? "");
            return values;

            void ReadAll(string section, Func<JsonElement, object> read)
            {
                // A missing section throws KeyNotFoundException, so the whole file counts as
                // damaged. A key in two sections keeps the value of the later one.
                foreach (var entry in document.RootElement.GetProperty(section).EnumerateObject())
                {
                    values[entry.Name] = read(entry.Value);
                }
            }
        }
        catch (Exception failure) when (failure is JsonException or FormatException or InvalidOperationException or KeyNotFoundException
            or FileNotFoundException or DirectoryNotFoundException)
        {
            // Missing or damaged, which leaves writing allowed. The two not-found exceptions are
            // IOExceptions as well, so this catch must stand before the next.
            return null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"\"{path}\" can't be opened. It may be whole, so this run saves nothing over it. {failure.Message}");
            _trouble = SaveTrouble.CantRead;
            return null;
        }
    }

    private static byte[] Encode(KeyValuePair<string, object>[] values)
    {
        // Sorts the offered array in place, so the caller must hand it over for good. Equal values
        // then give equal bytes.
        Array.Sort(values, static (a, b) => string.CompareOrdinal(a.Key, b.Key));
        var bytes = new ArrayBufferWriter<byte>();
        using var json = new Utf8JsonWriter(bytes, new() { Indented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping });
        json.WriteStartObject();
        json.WriteNumber("version", Version);
        WriteAll<int>("ints", json.WriteNumber);
        WriteAll<float>("floats", WriteFloat);
        WriteAll<string>("texts", json.WriteString);
        json.WriteEndObject();
        json.Flush();
        return bytes.WrittenSpan.ToArray();

        void WriteAll<T>(string section, Action<string, T> write)
        {
            json.WriteStartObject(section);
            foreach (var (key, value) in values)
            {
                if (value is T typed)
                {
                    write(key, typed);
                }
            }

            json.WriteEndObject();
        }

        void WriteFloat(string key, float value)
        {
            // JSON has no number for NaN or the infinities, and WriteNumber would throw, so they
            // go out as strings.
            if (float.IsFinite(value))
            {
                json.WriteNumber(key, value);
            }
            else
            {
                json.WriteString(key, value.ToString(CultureInfo.InvariantCulture));
            }
        }
    }
}
