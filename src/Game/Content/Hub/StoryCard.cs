using Game.Base.Saves;
using Game.Content.Stories;
using Game.DayPlay.Days;

namespace Game.Content.Hub;

// Stand-in
/// <summary>One story of the <see cref="StoryHub"/>. Its button says where the player stands in it.</summary>
public sealed class StoryCard : Component
{
    public required Picture cover;
    public required LocalisedLabel role;
    public required LocalisedLabel title;
    public required LocalisedLabel line;
    public required Button button;
    public required LocalisedLabel caption;

    /// <summary>The button of a story not yet begun, of one under way, and of one that has run out of days.</summary>
    public required Look fresh;

    public required Look underWay;
    public required Look runOut;

    public Rurav Rurav { get; private set; }

    public void Present(RuravDetails story)
    {
        (Rurav, Owner.Name) = (story.rurav, $"Card {story.rurav}");
        cover.Sprite = story.lifeChapterCardSprite;
        role.Text = Text(story.lifeChapterRole == LifeChapterRole.SideRurav ? "side_story" : "main_story");
        (title.Text, line.Text) = (story.ruravTitle_localized, story.ruravSubTitle_localized);
    }

    public void ShowProgress(RuravStatus status, int day)
    {
        var (look, key) = status switch
        {
            RuravStatus.NotStarted => (fresh, "play"),
            RuravStatus.Started => (underWay, "continue"),
            RuravStatus.ComingSoon => (runOut, "more_days"),
            _ => (runOut, "finished"),
        };
        (caption.Arguments, caption.Text) = ([day], Text(key));
        var face = button.Owner.Require<Picture>();
        (face.Face, face.Lip) = (look.face, look.lip);
        button.Owner.AllInChildren<Graphic>().Where(graphic => graphic != face).ToList().ForEach(graphic => graphic.Colour = look.ink);
    }

    public void ShowOpening() => caption.Text = Text("opening");

    private static LocalisedText Text(string key) => new("Stories", key);

    /// <summary>The colours of the button.</summary>
    public sealed class Look
    {
        public Colour face;
        public Band lip;
        public Colour ink;
    }
}
