using Game.Base.Panels;
using Game.Base.Sound;
using Game.Minigames.Missions.Parcels;
using Game.Minigames.Missions.Road;

namespace Game.Minigames.Missions.Looks;

/// <summary>
/// Fills the end screen: a star for arriving, one for every order met, one for no crash. Less than three offers another go.
/// </summary>
[Needs(typeof(UIDialogueElement))]
public sealed class MissionResult : Component
{
    private const int MostStars = 3;

    private static readonly LocalisedText Tally = new("Missions", "result.tally");
    private static readonly LocalisedText Short = new("Missions", "result.short");
    private static readonly LocalisedText Done = new("Missions", "result.done");
    private static readonly LocalisedText Perfect = new("Missions", "result.perfect");

    public required MissionCourse course;
    public required DeliveryAgent agent;
    public required LocalisedLabel title;
    public required LocalisedLabel tally;
    public required SceneObject retry;
    public List<Picture> stars = [];

    // As the screen begins to show: filled any later, it would first promise three stars.
    protected override void OnWake() => Owner.Require<UIDialogueElement>().FadeBegun += OnFadeBegun;

    private void OnFadeBegun(bool shows)
    {
        if (!shows)
        {
            return;
        }

        var met = course.Drops.Count(drop => drop.IsSatisfied);
        var isShort = met < course.Drops.Count;
        var earned = 1 + (isShort ? 0 : 1) + (agent.Crashes == 0 ? 1 : 0);
        title.Text = isShort ? Short : earned == MostStars ? Perfect : Done;
        tally.Arguments = [met, course.Drops.Count, agent.Crashes];
        tally.Text = Tally;
        retry.SetActive(earned < MostStars);
        for (var i = 0; i < stars.Count; i++)
        {
            stars[i].Colour = i < earned ? Colour.White : new Colour(0f, 0f, 0f).WithAlpha(0.4f);
            stars[i].Placement.LocalScale = Vector3.Zero;
            stars[i].Placement.TweenScale(1f, 0.35f).Ease(Ease.OutBack).Delay(0.2f * (i + 1));
        }

        SoundManager.Instance?.PlaySFX(isShort ? "defeat" : "levelComplete");
    }
}
