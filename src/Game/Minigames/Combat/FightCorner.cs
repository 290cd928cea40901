using Game.Base.Saves;
using Game.Base.Sound;
using Game.Cutscenes;
using Game.Minigames.Combat.Battle;
using Game.Minigames.Combat.Crew;
using Game.Minigames.Combat.Duel;

namespace Game.Minigames.Combat;

/// <summary>
/// What screenplays call with "@fight". Each hook builds its page below this object and holds the conversation; when the player is
/// through, the page is destroyed and the next line comes.
/// </summary>
public sealed class FightCorner : Component
{
    private const float SlideSeconds = 0.3f;

    public required StoryHold story;
    public required CrewManager crew;
    public ContentRef<SceneObject> hiringPage = new();
    public ContentRef<SceneObject> lessonPage = new();

    /// <summary>The finishing moves that the hero knows without a lesson.</summary>
    public CombatMovesManager.CombatMove[] knownMoves = [];

    private SceneObject? _page;
    private SceneObject? _dayCamera;
    private Clip? _dayMusic;
    private Clip? _battleMusic;
    private CombatMovesManager.CombatMove[] _taughtMoves = [];
    private string _crewName = "";

    /// <summary>Held, so that they stay decoded until the next day starts.</summary>
    private Task<List<Asset>>? _battleFiles;

    public CombatMovesManager.CombatMove[] Moves => [.. knownMoves, .. _taughtMoves.Where(move => move.unlocked)];

    /// <summary>For a line of a walk: the partner joins the hero at once.</summary>
    [ContentHook]
    public void PickPartner()
    {
        var page = Open<CrewCharacterSlectionController>(hiringPage.Address);
        page.Confirmed.Add(() =>
        {
            if (story.Release())
            {
                _crewName = page.inputField.Text;
                Close();
                crew.HireMember(page.selectedCharacterUIE.nameText.Text);
                crew.SaveHiredCrewMembers();
            }
        });
    }

    [ContentHook]
    public void TeachMove()
    {
        var page = Open<CombatUnlockMoveUIE>(lessonPage.Address);
        _taughtMoves = page.combatMoves;
        page.dialogueElement.OnHideDialogue += HandBack;
        page.dialogueElement.Show();
    }

    /// <summary>For a line well before the battle: its files are decoded on workers while the player reads.</summary>
    [ContentHook]
    public void Prepare(string address)
    {
        _battleFiles = Assets.HoldAsync(address);
        _battleFiles.Forget();
    }

    [ContentHook]
    public void Battle(string address)
    {
        var page = Open<BattlePage>(address);
        var chat = PlayScreen.Chat;
        PlayScreen.Fade();
        chat.header.Hide();
        chat.textAreaRect.TweenAnchoredY(-chat.textAreaStartRectYPOS, SlideSeconds).Clock(ClockKind.Real).Id(this);
        _dayCamera = Cameras.Main?.Owner;
        _dayCamera.Alive()?.SetActive(false);
        _dayMusic = SoundManager.Instance?.musicSource.Clip;
        _battleMusic = page.music;
        SoundManager.Instance?.PlayMusic(page.music);

        page.Open(crew.GetActiveHiredCrewMember()?.characterName, _crewName);
        page.Left.Add(() =>
        {
            PlayScreen.Fade();
            chat.ShowTextArea();
            HandBack();
        });
    }

    /// <summary>Takes the page away, if there is one, and hands nothing back.</summary>
    public void Close()
    {
        Tweens.Kill(this);
        Things.Destroy(_page);
        _page = null;
        _dayCamera.Alive()?.SetActive(true);
        _dayCamera = null;
        GiveMusicBack();
    }

    protected override void OnEnabled() => CutSceneEventHandler.OnDayStart += Disband;

    protected override void OnDisabled() => CutSceneEventHandler.OnDayStart -= Disband;

    private T Open<T>(string address) where T : Component
    {
        Close();
        story.Hold();
        _page = Things.Clone(Assets.Require<SceneObject>(address), Placement);
        return _page.Require<T>();
    }

    private void HandBack()
    {
        Close();
        story.HandBack();
    }

    /// <summary>If the day was left, whatever came after it may have put on music of its own.</summary>
    private void GiveMusicBack()
    {
        if (_battleMusic != null && SoundManager.Instance is { } sound && sound.musicSource.Clip == _battleMusic)
        {
            sound.PlayMusic(_dayMusic.Alive());
        }

        _dayMusic = null;
        _battleMusic = null;
    }

    /// <summary>A crew is hired for a day. All stories share the street, and the prisoners of one must not turn up in another.</summary>
    private void Disband()
    {
        _taughtMoves = [];
        _crewName = "";
        _battleFiles = null;
        if (PlayerPrefsTracked.HasKey(CrewManager.SaveKey))
        {
            crew.ClearSavedCrewData();
        }
    }
}
