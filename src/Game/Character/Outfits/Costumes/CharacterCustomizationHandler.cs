/*
 * Runs the costume trunk: it opens the side screen, shows the hero's body in the fitting room and
 * keeps the costume cards in step with the saved flags. ShowOutfirSelection leads to
 * OpenCustomisationScreen, which reads each costume's state from its saved keys and hands it to
 * its card. A card that equips a costume calls back ToggleEquiped, OnEquip and UpdatButtonUI in
 * that order. OnEquip raises onOutfitEquipped, by which wearers such as CostumeWearer change their
 * model.
 */
using Game.Base.Saves;
using Game.Character.Screens;
using Game.Shell;
using Game.Shell.Home;

namespace Game.Character.Outfits.Costumes;

/// <summary>The older closet, which a day brings as a costume trunk: a few costumes, each for gems or a video.</summary>
public class CharacterCustomizationHandler : Component
{
    private const string ButtonUnlockedKey = "OUTFITS_UNLOCKED";
    private const float FadeSeconds = 0.2f;
    private const float OpenSeconds = 0.8f;

    public required SideScreen screen;
    public required FittingRoom room;
    public required CustomizableCharacter blackCharaceter;
    public required CustomizableCharacter whiteCharacter;
    public List<OutfitData> outfits = [];
    public List<HatsAccessoriesData> hatsAccessoriesDatas = [];

    /// <summary>One for each of <see cref="outfits"/>.</summary>
    public List<OutfitButtonUI> outfitButtons = [];

    /// <summary>
    /// Subscribers are kept in the session's Listeners object, not in a static field, so adding,
    /// removing and raising must all go through Session.State.
    /// </summary>
    public static event Action<OutfitData>? onOutfitEquipped
    {
        add => Session.State<Listeners>().Equipped += value;
        remove => Session.State<Listeners>().Equipped -= value;
    }

    public CustomizableCharacter? selectedCharacter { get; private set; }

    private static HomeScreenButton? HomeButton => BehindScreen.Home.GetButton(HomeButtonId.Closet);

    public void CheckForSave()
    {
        if (PlayerPrefsTracked.HasKey(ButtonUnlockedKey))
        {
            HomeButton?.EnableButton();
        }
    }

    public void EnableCostumeButton()
    {
        BehindScreen.Home.DisableButtonsFTUE();
        HomeButton?.UnlockButton();
        PlayerPrefsTracked.SetInt(ButtonUnlockedKey, 1);
    }

    public void ShowOutfirSelection()
    {
        // The fade is given 0.2 + 0.8 = 1 second, a little more than the 0.8 seconds passed to the
        // screen.
        ScriptRegistry.Current.screenFade.FadeInFast(FadeSeconds + OpenSeconds);
        screen.Open(OpenSeconds);
        ToggleRoom(true);
        OpenCustomisationScreen();
        BehindScreen.MakeRoom();
        BehindScreen.Home.homeScreenButtonParent.SetActive(false);
        if (!RuravPlayerPrefs.HasKey(HomeKeys.CostumesUnlocked))
        {
            RuravPlayerPrefs.SetInt(HomeKeys.CostumesUnlocked, 1);
            PlayerPrefsTracked.Save();
        }
    }

    public void CloseOutfitSelection()
    {
        // When Close returns false nothing is undone, so the space behind is given back only for a
        // screen that did close.
        if (screen.Close())
        {
            BehindScreen.GiveRoomBack();
            ToggleRoom(false);
        }
    }

    public void OpenCustomisationScreen()
    {
        EnableSelectedCharacter();
        CheckForUnlockedOutfits();
        UpdatButtonUI();
        // Announces the saved costume again so that wearers match it; a missing key or an unknown
        // name gives null, and nothing is announced.
        if (GetEquipedOutfit() is { } outfit)
        {
            OnEquip(outfit);
        }
    }

    public virtual void EnableSelectedCharacter()
    {
        // With no stored body the earlier choice stays, which is null at first, and then nobody is
        // dressed.
        if (HeroBodies.Stored is { } type)
        {
            HeroBodies.Show(type, whiteCharacter.Owner, blackCharaceter.Owner);
            selectedCharacter = type == BodyType.AFRICAN ? blackCharaceter : whiteCharacter;
        }

        selectedCharacter.Alive()?.EquipOutfitFromSave();
    }

    public void CheckForUnlockedOutfits() =>
        outfits.FindAll(static outfit => outfit.IsSavedAsOwned).ForEach(static outfit => outfit.Unlock());

    public void UpdatButtonUI()
    {
        // Pairs by position and stops at the shorter list: with four outfits and three buttons,
        // the fourth outfit gets no card.
        foreach (var (outfit, button) in outfits.Zip(outfitButtons))
        {
            outfit.SetLockState();
            outfit.SetEquippedState();
            button.customizationHandler = this;
            button.UpdateButton(outfit);
            button.SetButtonEvents(outfit);
        }
    }

    public OutfitData? GetOutfitByName(string name) => outfits.Find(outfit => outfit.outfitName == name);

    public OutfitData? GetEquipedOutfit() =>
        PlayerPrefsTracked.HasKey(OutfitData.SelectedKey) ? GetOutfitByName(PlayerPrefsTracked.GetString(OutfitData.SelectedKey)) : null;

    public void OnEquip(OutfitData outfit)
    {
        Session.State<Listeners>().Equipped?.Invoke(outfit);
        room.ShowOff();
        EngineLog.Info("Equipped: " + outfit.outfitName);
    }

    /// <summary>
    /// False also writes each costume's key as 0 and saves; true changes memory only, until
    /// UpdatButtonUI reads the keys again.
    /// </summary>
    public void ToggleEquiped(bool value)
    {
        foreach (var outfit in outfits)
        {
            outfit.isEquipped = value;
            if (!value)
            {
                outfit.Unequip();
            }
        }
    }

    public void ToggleRoom(bool show) => room.Show(show);

    private sealed class Listeners
    {
        public Action<OutfitData>? Equipped;
    }
}
