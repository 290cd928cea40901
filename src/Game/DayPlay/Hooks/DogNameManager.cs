/*
 * Keeps the chosen dog as a number in the player's prefs and turns it into a spelling only when
 * text is shown. Register offers SetDogName to Lua before the first scene, and SetDogName saves
 * the id. Resolve puts CurrentName in place of the token, and CurrentName joins the saved id with
 * the dialogue language. Because the id is stored and not the name, a change of language changes
 * the spelling too.
 */
using Game.Base.Saves;
using Game.DayPlay.Import;
using Game.Localisation;

namespace Game.DayPlay.Hooks;

/// <summary>The name that the player chose for the dog. Dialogue sets it with "SetDogName" and shows it with a token.</summary>
public static class DogNameManager
{
    private const string DogNameKey = "DOG_NAME_ID";
    private const int FirstDog = 1;

    private static readonly string[] LatinLanguages = ["en", "fr", "de", "es", "pt", "id", "tr", "it", "pl", "nl", "fil-ph", "vi"];
    /// <summary>
    /// Spellings pairs these codes with each list in Names by position, so the order must match. A
    /// list that is one short loses "th", which then falls back to English. No code may stand in
    /// both arrays, or ToDictionary throws.
    /// </summary>
    private static readonly string[] OtherLanguages = ["ru", "ja", "zh", "ko", "ar", "hi", "th"];

    /// <summary>By dog id, then by language code. The second dog is named after a person, and is styled like one.</summary>
    public static IReadOnlyDictionary<int, IReadOnlyDictionary<string, string>> Names { get; } = new Dictionary<int, IReadOnlyDictionary<string, string>>
    {
        [1] = Spellings("Biscuit", ["Бискит", "ビスケット", "比斯基特", "비스킷", "بيسكيت", "बिस्किट", "บิสกิต"], name => name),
        [2] = Spellings("Rico", ["Рико", "リコ", "里科", "리코", "ريكو", "रिको", "ริโก้"], name => $"<style=\"actor\">{name}</style>"),
        [3] = Spellings("Sherlock", ["Шерлок", "シャーロック", "夏洛克", "셜록", "شيرلوك", "शर्लॉक", "เชอร์ล็อก"], name => name),
    };

    [RunAtStart(StartStage.BeforeFirstScene)]
    public static void Register() => Lua.Register(nameof(SetDogName), SetDogName);

    public static void SetDogName(double dogId)
    {
        // Lua passes numbers as doubles, so the id is rounded: 1.9 becomes 2, and 0.4 becomes 0
        // and is refused.
        var id = (int)MathF.Round((float)dogId);
        if (!Names.TryGetValue(id, out var spellings))
        {
            EngineLog.Error(Invariant($"[DogName] SetDogName({dogId}) -- no dog with id {id}. Expected 1, 2 or 3; ignoring."));
            return;
        }

        PlayerPrefsTracked.SetInt(DogNameKey, id);
        PlayerPrefsTracked.Save();
        EngineLog.Info(Invariant($"[DogName] Player named the dog: id={id} ('{spellings[Locales.English]}')."));
    }

    /// <summary>
    /// A stored number that names no dog, such as 0, counts as the first dog, so the lookup in
    /// CurrentName can't fail.
    /// </summary>
    public static int CurrentDogId() => PlayerPrefsTracked.GetInt(DogNameKey) is var id && Names.ContainsKey(id) ? id : FirstDog;

    public static string CurrentName()
    {
        var spellings = Names[CurrentDogId()];
        var code = LanguageManager.DialogueLanguageCode(Locales.Shown.Code);
        // The whole code is tried first, as "fil-ph" has an entry only in full. Then comes the
        // part before the hyphen, so "pt-br" finds "pt", and last English.
        return spellings.GetValueOrDefault(code) ?? spellings.GetValueOrDefault(code.Split('-')[0]) ?? spellings[Locales.English];
    }

    public static string Resolve(string text) => text.Contains(DialogueContract.DogNameToken, StringComparison.Ordinal)
        ? text.Replace(DialogueContract.DogNameToken, CurrentName(), StringComparison.Ordinal)
        : text;

    private static Dictionary<string, string> Spellings(string latin, string[] others, Func<string, string> styled) =>
        LatinLanguages.Select(code => (code, latin))
            .Concat(OtherLanguages.Zip(others))
            .ToDictionary(pair => pair.Item1, pair => styled(pair.Item2));
}
