using System.Collections;
using Game.Shell;

namespace Game.Character.Outfits;

/// <summary>
/// Dresses a hero in what the player has chosen, whenever he is switched on and whenever that changes. An index is a position among the
/// catalogue's items of one type.
/// </summary>
public sealed partial class CharacterCustomizerController : Component
{
    private const string UnderHatShape = "underHat";

    /// <summary>None: this object.</summary>
    public Placement? outfitParent;

    public Placement? hatParent;

    /// <summary>For a player who has never chosen.</summary>
    public int defaultOutfitIndex;

    /// <summary>What the story has put on this hero, if anything. The wearer then leaves him alone.</summary>
    public string storyOutfit = "";

    private readonly Dictionary<ClothType, (ClothingItem Item, OutfitSkinMeshs Garment)> _spawned = [];
    private ClothingItem_SO? databaseInstance;
    private bool _isInBed;

    private bool IsDressedByStory => storyOutfit is not "";

    /// <summary>None without a hat, and before the outfit is loaded.</summary>
    public ClothingItem? Wearing(ClothType type) => _spawned.GetValueOrDefault(type).Item;

    /// <summary>Also ends a preview.</summary>
    public void LoadOutfit()
    {
        if (ScriptRegistry.Instance is not { } registry)
        {
            StartRoutine(LoadWhenRegistered());
            return;
        }

        databaseInstance = registry.ClothingItemDatabase;
        if (databaseInstance == null)
        {
            EngineLog.Error("CharacterCustomizer: Database is missing.");
            On = false;
            return;
        }

        ApplyBodyType();
        if (_isInBed)
        {
            SelectByIndex(ClothType.Outfit, defaultOutfitIndex);
            TakeOff(ClothType.Hat);
        }
        else
        {
            PutOnWhatWasChosen();
        }

        SkinToneChange();
    }

    /// <summary>In bed he has his own clothes on and no hat, whatever was chosen for the day.</summary>
    public void SetInBed(bool inBed)
    {
        if (_isInBed != inBed)
        {
            _isInBed = inBed;
            if (!IsDressedByStory && Owner.ActiveInTree)
            {
                LoadOutfit();
            }
        }
    }

    /// <summary>Wears it from now on. An index outside the group means its nearest end.</summary>
    public void EquipByIndex(ClothType type, int index)
    {
        try
        {
            if (PutOn(type, index) is { } worn)
            {
                WornClothes.Store(type, worn);
            }
        }
        catch (Exception failure) when (failure is AssetException or InvalidOperationException)
        {
            EngineLog.Error($"Outfit Buy Exception {failure}");
        }
    }

    /// <summary>Only tries it on.</summary>
    public void SelectByIndex(ClothType type, int index) => PutOn(type, index);

    /// <summary>Tries an item on with the rest of what he wears.</summary>
    public void Preview(ClothingItem item)
    {
        LoadOutfit();
        SelectByIndex(item.clothType, databaseInstance?.IndexInGroup(item) ?? 0);
    }

    public void SelectOutfit(int index) => EquipByIndex(ClothType.Outfit, index);

    public void SelectOutfitPickUp(int index) => SelectByIndex(ClothType.Outfit, index);

    public void SelectHat(int index) => EquipByIndex(ClothType.Hat, index);

    public void GetNewCloth() => SelectOutfit(2);

    public void SelectOutfitById(int id)
    {
        var index = ResolveOutfitIndex(id);
        if (index < 0)
        {
            EngineLog.Error(Invariant($"[CharacterCustomizer] SelectOutfitById({id}) -- no outfit with that id."));
        }
        else if (databaseInstance != null)
        {
            SelectOutfit(index);
        }
        else
        {
            WornClothes.Store(ClothType.Outfit, index);
            EngineLog.Info(
                Invariant($"[CharacterCustomizer] Not initialised yet -- saved outfit id {id} (index {index}) for the next load."));
        }
    }

    /// <summary>-1 for a hat or an unknown id.</summary>
    public int ResolveOutfitIndex(int id) =>
        (databaseInstance ?? ScriptRegistry.Instance?.ClothingItemDatabase)?.Group(ClothType.Outfit).FindIndex(item => item.id == id) ?? -1;

    protected override void OnEnabled()
    {
        if (!IsDressedByStory)
        {
            CharacterCustomizerManager.UpdateCloth += OnClothChanged;
            LoadOutfit();
        }
    }

    protected override void OnDisabled() => CharacterCustomizerManager.UpdateCloth -= OnClothChanged;

    /// <summary>The closet has stored the item under its type before it tells.</summary>
    private void OnClothChanged(int id) => LoadOutfit();

    private void PutOnWhatWasChosen()
    {
        EquipByIndex(ClothType.Outfit, WornClothes.IndexOf(ClothType.Outfit) ?? defaultOutfitIndex);
        if (WornClothes.IndexOf(ClothType.Hat) is { } hat)
        {
            EquipByIndex(ClothType.Hat, hat);
        }
        else
        {
            TakeOff(ClothType.Hat);
        }
    }

    private IEnumerator LoadWhenRegistered()
    {
        while (ScriptRegistry.Instance?.ClothingItemDatabase == null)
        {
            yield return null;
        }

        LoadOutfit();
    }

    /// <returns>The index that is worn now; none if nothing could be put on.</returns>
    private int? PutOn(ClothType type, int index)
    {
        if (databaseInstance?.Group(type) is not { } group)
        {
            return null;
        }

        if (group is [])
        {
            EngineLog.Warning($"CharacterCustomizer: No items available for {type}.");
            return null;
        }

        index = Math.Clamp(index, 0, group.Count - 1);
        var item = group[index];
        if (!item.prefabToAttach.HasKey)
        {
            EngineLog.Warning(Invariant($"CharacterCustomizer: '{item.id}' ({type}) has no prefab assigned."));
            return null;
        }

        // Timelines switch the hero on at every cut, and mostly nothing has changed.
        if (Wearing(type) != item)
        {
            Spawn(item);
        }

        return index;
    }

    private void Spawn(ClothingItem item)
    {
        var template = Assets.Require<SceneObject>(item.prefabToAttach.Address).Require<OutfitSkinMeshs>();
        TakeOff(item.clothType);
        var garment = Things.Clone(template, (item.clothType == ClothType.Hat ? hatParent : outfitParent).Alive() ?? Placement);
        garment.SetRootParent(rootTransform);
        garment.Placement.SetLocal(Vector3.Zero, Quaternion.Identity, Vector3.One);
        _spawned[item.clothType] = (item, garment);
        FitHair();
    }

    private void TakeOff(ClothType type)
    {
        if (_spawned.Remove(type, out var worn))
        {
            // At once: the next garment must not find this one's skeleton.
            Things.DestroyNow(worn.Garment.Owner);
            FitHair();
        }
    }

    private void FitHair()
    {
        var flatness = _spawned.ContainsKey(ClothType.Hat) ? 1f : 0f;
        Owner.AllInChildren<SkinnedRenderer>(inactive: true).ForEach(mesh => mesh.SetShape(UnderHatShape, flatness));
    }
}
