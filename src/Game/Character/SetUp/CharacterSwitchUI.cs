/*
 * Lets the player switch between the two hero bodies and keeps the choice under one preference
 * key. Enabling the screen hooks up the buttons, applies the stored choice and writes the title;
 * disabling it unhooks what was hooked. A tap runs through Choose, Save and Apply, while a valid
 * stored choice goes straight to Apply and isn't written again. Apply brings the marks, the
 * models, the outfit and the characters elsewhere into line with the name it is given.
 */
using Game.Base.Saves;
using Game.Base.Sound;
using Game.Character.Outfits;
using Game.Localisation;

namespace Game.Character.SetUp;

/// <summary>"Choose Your Hero": changes the body type after the set-up, for every character at once.</summary>
public sealed class CharacterSwitchUI : Component
{
    public const string CharacterKey = HeroKeys.SelectedCharacter;
    /// <summary>
    /// The saved value is the enum member's own name. Renaming the member would make older saves
    /// unknown to GetMainCharcter, which would then overwrite them with the default.
    /// </summary>
    public const string Caucasian = nameof(BodyType.CAUCASIAN);
    public const string African = nameof(BodyType.AFRICAN);

    public required Button WhiteBtn;
    public required Button BlackBtn;

    /// <summary>These mark the chosen button.</summary>
    public required SceneObject WhiteUI;

    public required SceneObject BlackUI;

    /// <summary>The two bodies, where the screen shows a model.</summary>
    public SceneObject? White3D;

    public SceneObject? Black3D;

    /// <summary>The shown model's rig, and the object under which its outfit hangs.</summary>
    public Placement? rootTransform;

    public Placement? charcaterTransform;

    public static IReadOnlyDictionary<string, string> TitleText { get; } = new Dictionary<string, string>
    {
        ["fr"] = "Choisis ton héros",
        ["de"] = "Wähle deinen Helden",
        ["es"] = "Elige a tu héroe",
        ["pt"] = "Escolha seu herói",
        ["it"] = "Scegli il tuo eroe",
        ["ru"] = "Выбери своего героя",
        ["ja"] = "ヒーローを選ぼう",
        ["id"] = "Pilih pahlawanmu",
        ["tr"] = "Kahramanını seç",
        ["hi"] = "अपना हीरो चुनें",
        ["pl"] = "Wybierz swojego bohatera",
        ["zh"] = "选择你的英雄",
        ["zh-Hant"] = "選擇你的英雄",
        ["ko"] = "영웅을 선택하세요",
        ["nl"] = "Kies je held",
        ["ar"] = "اختر بطلك",
        ["fil"] = "Piliin ang iyong bayani",
        ["th"] = "เลือกฮีโร่ของคุณ",
        ["vi"] = "Chọn anh hùng của bạn",
    };

    public void SelectWhite() => Choose(Caucasian);

    public void SelectBlack() => Choose(African);

    public void GetMainCharcter()
    {
        var stored = PlayerPrefsTracked.GetString(CharacterKey);
        // The match is exact and case-sensitive, so null, an empty string or any other text takes
        // the default branch.
        if (stored is Caucasian or African)
        {
            Apply(stored);
        }
        else
        {
            EngineLog.Warning($"[CharacterSwitch] SELECTED_CHARACTER is '{stored}' -- defaulting to Black.");
            // Save also applies, so the default is shown at once and the next opening finds a
            // valid value.
            Save(African);
        }
    }

    protected override void OnEnabled()
    {
        WhiteBtn.Click.Add(SelectWhite);
        BlackBtn.Click.Add(SelectBlack);
        GetMainCharcter();
        // The event reports only later changes, so the title has to be written once by hand.
        WriteTitle(Locales.Selected);
        Locales.SelectedChanged += WriteTitle;
    }

    protected override void OnDisabled()
    {
        WhiteBtn.Click.Remove(SelectWhite);
        BlackBtn.Click.Remove(SelectBlack);
        Locales.SelectedChanged -= WriteTitle;
    }

    /// <summary>
    /// Searches depth first: a child's own name is tested, then everything below it, before the
    /// next sibling. The parent itself isn't tested, and the result is null when nothing matches.
    /// </summary>
    private static Placement? FindChild(Placement parent, string name) =>
        parent.Children.Select(child => child.Name == name ? child : FindChild(child, name)).FirstOrDefault(found => found != null);

    private void Choose(string name)
    {
        UiClickFeedback.Click();
        Save(name);
    }

    private void Save(string name)
    {
        PlayerPrefsTracked.SetString(CharacterKey, name);
        PlayerPrefsTracked.Save();
        // ApplyBodyTypeToAll, at the end of Apply, is handed no body type, so the choice is stored
        // before this call.
        Apply(name);
    }

    private void Apply(string name)
    {
        // Anything but Caucasian counts as AFRICAN; the callers pass only the two constants.
        var type = name == Caucasian ? BodyType.CAUCASIAN : BodyType.AFRICAN;
        HeroBodies.Show(type, WhiteUI, BlackUI);
        HeroBodies.Show(type, White3D, Black3D);
        if (charcaterTransform != null)
        {
            RebindOutfit(charcaterTransform.Owner);
        }

        CharacterCustomizerController.ApplyBodyTypeToAll();
    }

    private void RebindOutfit(SceneObject character)
    {
        if (character.InChildren<OutfitSkinMeshs>() is { } outfit)
        {
            outfit.SetRootParent(rootTransform);
        }
        else
        {
            EngineLog.Warning("OutfitSkinMeshs component not found on any child.");
        }
    }

    /// <summary>
    /// The argument is there to fit the event and isn't used. The table has no English entry, so
    /// the English title is passed separately.
    /// </summary>
    private void WriteTitle(Locale locale) =>
        InlineLocalizer.Write(FindChild(Placement, "Title")?.Owner.Get<Label>(), InlineLocalizer.Pick(TitleText, "Choose Your Hero"));
}
