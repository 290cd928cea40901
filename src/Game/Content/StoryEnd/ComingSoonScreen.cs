using Game.Base.Back;
using Game.DayPlay.Days;
using Game.Shell;

namespace Game.Content.StoryEnd;

// Stand-in
/// <summary>Stands over the list of stories when the selected one has run out of days, and offers to start it over.</summary>
public sealed class ComingSoonScreen : Component
{
    public required SceneObject dialog;
    public required LocalisedLabel title;
    public required LocalisedLabel about;

    /// <summary>The dialog's two pages: the news, and the question before starting over.</summary>
    public required SceneObject news;

    public required SceneObject question;

    public void Show(RuravStatus status)
    {
        var key = status == RuravStatus.Completed ? "finished" : "more_days";
        (title.Text, about.Text) = (new("Stories", key), new("Stories", key + "_about"));
        ShowDailogueElement(true);
    }

    public void ShowDailogueElement(bool show)
    {
        AskToStartOver(false);
        dialog.SetActive(show);
        BackButtonManager.Instance?.UnRegister(Close);
        if (show)
        {
            BackButtonManager.Instance?.Register(Close);
        }
    }

    public void AskToStartOver(bool ask)
    {
        news.SetActive(!ask);
        question.SetActive(ask);
    }

    public void Close()
    {
        ShowDailogueElement(false);
        ScriptRegistry.Current.ruravSelection.EnableRuravSelectionUI();
    }
}
