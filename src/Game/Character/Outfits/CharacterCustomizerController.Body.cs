using Game.Character.SetUp;
using Game.Cutscenes;
using Game.Shell;

namespace Game.Character.Outfits;

// The body under the clothes.
public sealed partial class CharacterCustomizerController
{
    public SceneObject? black;
    public SceneObject? White;

    /// <summary>The wearer is on one of the two bodies, and something above it chooses between them.</summary>
    public bool sitsOnOneBody;

    public Placement? rootTransform;

    /// <summary>For every hero of the loaded scenes, shown or not. One that fails does not stop the others.</summary>
    public static void ApplyBodyTypeToAll()
    {
        var applied =
            ApplyToEach<CharacterCustomizerController>("'{0}' failed to apply the body type", static one => one.ApplyBodyAndSkin())
            + ApplyToEach<CutSceneEventHandler>("day handler '{0}' failed to apply the body type", static one => one.GetMainCharcter())
            + ApplyToEach<CharacterEnabler>("'{0}' (CharacterEnabler) failed", static one => one.EnableCharacter())
            + ApplyToEach<PlayerCharacterController>("'{0}' (PlayerCharacterController) failed", static one => one.EnableCharacter())
            + ApplyToEach<NewFramewrightScript>("'{0}' (Army character) failed", static one => one.GetMainCharcter());
        EngineLog.Info(Invariant($"[CharacterCustomizer] character re-applied to {applied} object(s) across all systems."));

        // The chat's portrait, and whoever else only listens.
        ScriptRegistry.Instance?.characterSelectionHandler.Alive()?.LoadSelection();
    }

    public void ApplyBodyType()
    {
        if (black != null && White != null)
        {
            HeroBodies.Show(CharacterSelectionHandler.SelectedBodyType, White, black);
        }
        else if (!sitsOnOneBody)
        {
            EngineLog.Warning($"[CharacterCustomizer] black/White not assigned on '{Name}' -- cannot apply body type.");
        }
    }

    /// <summary>Moves the clothes to the body that shows, and gives them its skin.</summary>
    public void SkinToneChange()
    {
        if (rootTransform == null)
        {
            EngineLog.Warning($"[CharacterCustomizer] rootTransform not assigned on '{Name}' -- skipping skin tone.");
            return;
        }

        if (_spawned.Count == 0 && !IsDressedByStory && Owner.ActiveInTree)
        {
            EngineLog.Warning("OutfitSkinMeshs component not found on any child.");
        }

        foreach (var (_, garment) in _spawned.Values)
        {
            garment.SetRootParent(rootTransform);
        }
    }

    private static int ApplyToEach<T>(string complaint, Action<T> apply) where T : Component
    {
        var applied = 0;
        foreach (var hero in Finder.All<T>(inactive: true))
        {
            try
            {
                apply(hero);
                applied++;
            }
            catch (Exception failure)
            {
                EngineLog.Error($"[CharacterCustomizer] {complaint.Replace("{0}", hero.Name, StringComparison.Ordinal)}: {failure}");
            }
        }

        return applied;
    }

    private void ApplyBodyAndSkin()
    {
        ApplyBodyType();
        SkinToneChange();
    }
}
