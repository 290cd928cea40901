namespace Engine.Storage;

/// <summary>Why changes don't reach the disk.</summary>
public enum SaveTrouble
{
    None,

    /// <summary>The disk is full or read-only. The store keeps trying.</summary>
    CantWrite,

    /// <summary>The stored file couldn't be opened at the start, and is left as it is for the whole run.</summary>
    CantRead,
}

/// <summary>
/// One typed value a key: a whole number, a fraction or a text. Reading another type gives the fallback; writing replaces
/// the type. Changes reach the disk between frames, so that all that one step changed lands together: within a second,
/// after <see cref="Flush"/>, on pause and at the end. Without a profile folder they live in memory only.
/// </summary>
public sealed class PreferenceStore : IDisposable
{
    // Half of the promised second; the other half is the disk's.
    private const double SaveAfterSeconds = 0.5;

    private readonly Lock _gate = new();
    private readonly Dictionary<string, object> _values;
    private readonly PreferenceFile? _file;
    private double _saveAt = double.PositiveInfinity;
    private bool _isChangingMany;

    public PreferenceStore()
    {
        _file = Session.Current.Options.ProfileFolder is { } profile ? new PreferenceFile(Path.Combine(profile, "preferences")) : null;
        _values = _file?.Read() ?? [];
        if (_file is not null)
        {
            FrameLoop.Register(FrameStep.Cleanup, SaveIfDue, order: int.MaxValue);
            GameHost.Paused += _ => Save();
        }
    }

    public SaveTrouble Trouble => _file?.Trouble ?? SaveTrouble.None;

    /// <summary>A copy, in order.</summary>
    public IReadOnlyList<string> Keys
    {
        get
        {
            lock (_gate)
            {
                return [.. _values.Keys.Order(StringComparer.Ordinal)];
            }
        }
    }

    /// <summary>The int, float or string under a key, for tools that show whatever is there.</summary>
    public object? Find(string key)
    {
        lock (_gate)
        {
            return _values.GetValueOrDefault(key);
        }
    }

    public bool HasKey(string key) => Find(key) is not null;

    public int GetInt(string key, int fallback = 0) => Find(key) is int value ? value : fallback;

    public float GetFloat(string key, float fallback = 0f) => Find(key) is float value ? value : fallback;

    public string GetString(string key, string fallback = "") => Find(key) as string ?? fallback;

    public void SetInt(string key, int value) => Set(key, value);

    public void SetFloat(string key, float value) => Set(key, value);

    /// <summary>None is stored as the empty text.</summary>
    public void SetString(string key, string? value) => Set(key, value ?? "");

    public void DeleteKey(string key)
    {
        lock (_gate)
        {
            if (_values.Remove(key))
            {
                NoteChange();
            }
        }
    }

    public void DeleteAll()
    {
        lock (_gate)
        {
            _values.Clear();
            NoteChange();
        }
    }

    /// <summary>Several changes as one: the disk never gets a part of them, and when one throws, all are taken back.</summary>
    public void AllOrNothing(Action change)
    {
        lock (_gate)
        {
            var before = _values.ToList();
            _isChangingMany = true;
            try
            {
                change();
            }
            catch
            {
                _values.Clear();
                before.ForEach(pair => _values.Add(pair.Key, pair.Value));
                throw;
            }
            finally
            {
                _isChangingMany = false;
                NoteChange();
            }
        }
    }

    /// <summary>Saves at the end of this frame.</summary>
    public void Flush()
    {
        lock (_gate)
        {
            _saveAt = double.IsFinite(_saveAt) ? 0 : _saveAt;
        }
    }

    public void Dispose()
    {
        lock (_gate)
        {
            if (double.IsFinite(_saveAt))
            {
                _file?.Offer([.. _values]);
            }
        }

        _file?.WriteOffered();
    }

    private void Set<T>(string key, T value) where T : IEquatable<T>
    {
        lock (_gate)
        {
            if (_values.GetValueOrDefault(key) is not T old || !old.Equals(value))
            {
                _values[key] = value;
                NoteChange();
            }
        }
    }

    private void NoteChange()
    {
        _saveAt = Math.Min(_saveAt, GameClock.RealNow + SaveAfterSeconds);

        // No further frame may come.
        if (GameHost.IsPaused && !_isChangingMany)
        {
            Save();
        }
    }

    private void SaveIfDue()
    {
        if (GameClock.RealNow >= Volatile.Read(ref _saveAt))
        {
            Save();
        }
    }

    private void Save()
    {
        lock (_gate)
        {
            if (_file is not null && double.IsFinite(_saveAt))
            {
                _saveAt = double.PositiveInfinity;
                _file.Offer([.. _values]);
                WriteAsync(_file).Forget();
            }
        }
    }

    private async Task WriteAsync(PreferenceFile file)
    {
        if (!await BackgroundWork.Run(file.WriteOffered))
        {
            lock (_gate)
            {
                _saveAt = Math.Min(_saveAt, GameClock.RealNow + SaveAfterSeconds);
            }
        }
    }
}
