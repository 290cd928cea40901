using Game.Base.Saves;
using Game.DayPlay.Chat;
using Game.Minigames.Combat.Crew;
using Game.Shell;

namespace Game.Minigames.Combat;

/// <summary>Those whom the hero has hired, who walk, run and stop with him. It sits on his object, beside his own member.</summary>
[Needs(typeof(CrewMember))]
public sealed class CrewManager : Component
{
    public const string SaveKey = "HiredCrewMembers";

    private const char Separator = ',';
    private const float SecondBubbleSeconds = 0.5f;

    /// <summary>Who can be hired. Their objects are off until then.</summary>
    public CrewMember[] crewMembers = [];

    /// <summary>Carries loaded members along with the hero.</summary>
    public Placement? hiredCrewParentTransform;

    public LocalisedText joinedText = LocalisedText.Empty;
    public LocalisedText setOffText = LocalisedText.Empty;

    private CrewMember? hiredCrewMember;

    /// <summary>The one that woke last.</summary>
    public static CrewManager? instance => Singleton.Of<CrewManager>();

    /// <summary>The hero first, then the others in the order of their hiring.</summary>
    [NotAuthored]
    public List<CrewMember> hiredCrewMembers { get; } = [];

    public CrewMember? GetActiveHiredCrewMember() => hiredCrewMember;

    public void HireMember(string characterName) => Array.ForEach(Named(characterName), OnHireCrewMember);

    public void CrewMembersMove() => hiredCrewMembers.ForEach(static member => member.Move());

    public void CrewMembersStop() => hiredCrewMembers.ForEach(static member => member.Stop());

    public void CrewMembersRun() => hiredCrewMembers.ForEach(static member => member.Run());

    public void CrewMembersFight() => hiredCrewMembers.ForEach(static member => member.OnStartFight());

    public void SaveHiredCrewMembers()
    {
        var names = string.Join(Separator, hiredCrewMembers.Select(member => member.characterName));
        PlayerPrefsTracked.SetString(SaveKey, names);
        PlayerPrefsTracked.Save();
        EngineLog.Info($"Saved crew members: {names}");
    }

    public void LoadHiredCrewMembers()
    {
        KeepOnlyTheHero();
        if (!PlayerPrefsTracked.HasKey(SaveKey))
        {
            return;
        }

        var names = PlayerPrefsTracked.GetString(SaveKey);
        EngineLog.Info($"Loading crew members: {names}");
        foreach (var member in names.Split(Separator, StringSplitOptions.RemoveEmptyEntries).SelectMany(Named))
        {
            Enlist(member);
            member.Placement.SetParent(hiredCrewParentTransform, keepWorldPose: true);
        }
    }

    /// <summary>The hero stays.</summary>
    public void ClearSavedCrewData()
    {
        PlayerPrefsTracked.DeleteKey(SaveKey);
        PlayerPrefsTracked.Save();
        hiredCrewMembers.FindAll(member => member.Owner != Owner).ForEach(member => member.Owner.SetActive(false));
        hiredCrewMember = null;
        KeepOnlyTheHero();
        EngineLog.Info("Cleared all saved crew data");
    }

    protected override void OnWake()
    {
        // Not in the first frame: the street sets the crew off in the very frame in which it switches the hero on.
        Singleton.Set(this);
        KeepOnlyTheHero();
    }

    protected override void OnEnabled() => SaveGameManager.OnDataSaved += SaveHiredCrewMembers;

    protected override void OnFirstFrame() => LoadHiredCrewMembers();

    protected override void OnDisabled() => SaveGameManager.OnDataSaved -= SaveHiredCrewMembers;

    private static void Say(LocalisedText text, CrewMember? member)
    {
        if (member != null)
        {
            ScriptRegistry.Instance?.textGameController.CreateTextDialogueElement($"{text.Get(member.characterName)} ", out _);
        }
    }

    private CrewMember[] Named(string characterName) => Array.FindAll(crewMembers, member => member.characterName == characterName);

    private void KeepOnlyTheHero()
    {
        hiredCrewMembers.Clear();
        hiredCrewMembers.Add(Owner.Require<CrewMember>());
    }

    private void Enlist(CrewMember member)
    {
        hiredCrewMembers.Add(member);
        member.Owner.SetActive(true);
        member.Move();
    }

    private void OnHireCrewMember(CrewMember member)
    {
        hiredCrewMember = member;
        Enlist(member);
        Say(joinedText, member);
        CallAfter(SecondBubbleSeconds, ShowOnHireMessage);
    }

    private void ShowOnHireMessage() => Say(setOffText, hiredCrewMember);
}
