using System.Diagnostics.CodeAnalysis;
using System.Text.Json;
using Game.Base.Saves;

namespace Game.DayPlay.Goals;

/// <summary>The selected story's place among its installments. The balance is not kept: it is the player's cash.</summary>
public sealed class MilestoneSave
{
    public const string Key = "Milestones.Save.v1";

    public int currentIndex;
    public float currentTarget;
    public bool isCurrentComplete;

    /// <summary>A record that can't be read counts as missing.</summary>
    public static bool TryLoad([NotNullWhen(true)] out MilestoneSave? record)
    {
        try
        {
            record = RuravPlayerPrefs.HasKey(Key) ? Json.Read<MilestoneSave>(RuravPlayerPrefs.GetString(Key)) : null;
        }
        catch (JsonException damage)
        {
            EngineLog.Warning($"The saved goals can't be read and begin anew: {damage.Message}");
            record = null;
        }

        return record is not null;
    }

    public void Save()
    {
        RuravPlayerPrefs.SetString(Key, Json.Write(this));
        PlayerPrefsTracked.Save();
    }
}
