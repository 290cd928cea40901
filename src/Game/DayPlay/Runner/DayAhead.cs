using Game.Base.Saves;
using Game.Cutscenes;
using Game.DayPlay.Days;

namespace Game.DayPlay.Runner;

/// <summary>Decodes the files of the first day while the main scene comes up, when the workers have nothing else to do.</summary>
internal static class DayAhead
{
    /// <summary>Holds them until that day stands, since its build begins by dropping whatever is unused.</summary>
    /// <param name="days">Those of the main story. A player of another one gains nothing.</param>
    public static async Task DecodeAsync(Levels_SO days)
    {
        var number = Rurav.Marvane.SavedDay();
        if (!RuravPlayerPrefs.SelectedRurav.IsMain() || number < 1 || number > days.GetTotalLevelsCount() || days.GetLevelDataByIndex(number) is not { } day)
        {
            return;
        }

        try
        {
            var dialogue = Assets.HoldAsync(day.dialogueDatabaseRef.Address);
            var scene = await Assets.HoldAsync(day.addressablePrefab.Address);
            var places = await Task.WhenAll(PlacesOf(day).Select(Assets.HoldAsync));
            await Frames.Until(() => LevelManager.Instance is { isReady: true });
            GC.KeepAlive((await dialogue, scene, places));
        }
        catch (AssetException)
        {
            // It is broken, or not on the device yet. The build meets that again, and tells the player.
        }
    }

    private static IEnumerable<string> PlacesOf(Level day) =>
        Assets.Require<SceneObject>(day.addressablePrefab.Address).Get<CutSceneEventHandler>()?.enviromentManager is { } places
            ? places.environmentsToSpawn.Select(places.enviromentDatabase.GetPrefab).OfType<ContentRef>().Select(place => place.Address)
            : [];
}
