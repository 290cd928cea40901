using Game.Base.Saves;

namespace Game.Character;

/// <summary>Every object that shows the hero carries one body of each type, and switches on the chosen one.</summary>
internal static class HeroBodies
{
    /// <summary>None before the hero's set-up, or when the save holds something else.</summary>
    public static BodyType? Stored => PlayerPrefsTracked.GetString(HeroKeys.SelectedCharacter, "") switch
    {
        nameof(BodyType.AFRICAN) => BodyType.AFRICAN,
        nameof(BodyType.CAUCASIAN) => BodyType.CAUCASIAN,
        _ => null,
    };

    public static void Show(BodyType type, SceneObject? caucasian, SceneObject? african)
    {
        caucasian.Alive()?.SetActive(type == BodyType.CAUCASIAN);
        african.Alive()?.SetActive(type == BodyType.AFRICAN);
    }

    /// <summary>Without a stored type both stay as they are.</summary>
    public static void ShowStored(SceneObject? caucasian, SceneObject? african)
    {
        if (Stored is { } type)
        {
            Show(type, caucasian, african);
        }
    }

    /// <inheritdoc cref="ShowStored(SceneObject?, SceneObject?)"/>
    public static void ShowStored(List<Placement?> caucasian, List<Placement?> african)
    {
        if (Stored is { } type)
        {
            caucasian.ForEach(body => body.Alive()?.Owner.SetActive(type == BodyType.CAUCASIAN));
            african.ForEach(body => body.Alive()?.Owner.SetActive(type == BodyType.AFRICAN));
        }
    }
}
