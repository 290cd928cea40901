namespace Game.Base.Sound;

/// <summary>A row of the effect table.</summary>
public sealed class SoundEffect
{
    public string id = "";
    public Clip? audioClip;

    /// <summary>A document may give just the clip's address; the file's name is then the effect's.</summary>
    public static SoundEffect Parse(string address) => new()
    {
        id = Path.GetFileName(address),
        audioClip = Assets.Load<Clip>(address) ?? throw new FormatException($"There is no sound \"{address}\"."),
    };
}

/// <summary>A mixer group that can be muted by name. Levels are in dB.</summary>
public sealed class MixerGroupSetting
{
    public string title = "";
    public string exposedParam = "";
    public float defaultDB;
    public float mutedDB = Mixer.Silent;

    public bool isMuted { get; private set; }

    internal void SetMuted(bool muted)
    {
        isMuted = muted;
        Mixer.SetLevel(exposedParam, muted ? mutedDB : defaultDB);
    }
}

/// <summary>The pieces of music by name, for authors to choose from. No code reads it.</summary>
public sealed class MusicTypeLibrary : DataAsset
{
    public List<MusicTypeEntry> types = [];
}

public sealed class MusicTypeEntry
{
    public string name = "";
    public Clip? clip;
}
