/*
 * Runs a day whose street errand lives in one cloned template. StartDay makes the clone, the hooks
 * reach the parcel and the meeting trigger through it, and HomeScreenCycle destroys it. The street
 * hooks therefore need StartDay to have run first, while the two minigame hooks only need the
 * manager.
 */
using Buildings;
using Game.Cutscenes.Daylight;
using Game.Minigames.Combat;
using Game.Shell;

namespace Game.Cutscenes.Days;

/// <summary>The Last Page, day 3: the kitchen yard, the van, and an errand in the street, all between morning and dark.</summary>
public sealed class LeftoversDayHandler : CommonCutSceneEventHandler
{
    private const string ErrandTemplate = "street/errand";
    private const float HaltAhead = 7f;

    /// <summary>A line's own calls end by freeing the advance button, so whatever holds it comes just after them.</summary>
    private const float AfterTheLine = 0.05f;

    private SceneObject? _errand;

    /// <summary>
    /// Throws while there is no live errand, so a hook called too early fails here with a plain
    /// message.
    /// </summary>
    private SceneObject Errand => _errand.Alive() ?? throw new InvalidOperationException("The day has not started.");

    private Day02PackageInteractionController Package => Errand.Require<Day02PackageInteractionController>();

    private CharacterNPCInteractionTrigger Meeting => Package.interactionTrigger;

    public override void StartDay()
    {
        // Starting the day again replaces the old errand, so two never stand in the street
        // together.
        Things.DestroyNow(_errand);
        base.StartDay();
        _errand = Things.Clone(Assets.Require<SceneObject>(ErrandTemplate), Placement);
        Errand.Require<LightingManager>().Reset();
    }

    public override void HomeScreenCycle()
    {
        Things.DestroyNow(_errand);
        base.HomeScreenCycle();
    }

    [ContentHook]
    public void ClearTheYard() => Manager.StartMinigame("StackingYard");

    [ContentHook]
    public void DriveTheVan() => Manager.StartMinigame("Day04DrivingGame");

    [ContentHook]
    public void MeetSender() => Meeting.PlaceInteractionTrigger("Miller");

    [ContentHook]
    public void ShowParcel() => Package.StartInteraction();

    /// <summary>
    /// Package is looked up now and only the giving waits, so a missing errand fails at the hook
    /// itself.
    /// </summary>
    [ContentHook]
    public void TakeParcel() => CallAfter(AfterTheLine, Package.GivePlayerPackage);

    /// <summary>She takes the hero for a summons.</summary>
    [ContentHook]
    public void MeetReceiver()
    {
        Meeting.SetInteractionAnimation("crossHands");
        Meeting.PlaceInteractionTrigger("Judge");
    }

    [ContentHook]
    public void HandOverParcel()
    {
        // Written first but runs last: the delay puts it after the delivery below.
        CallAfter(AfterTheLine, ShowButtonElipsis);
        Package.DeliverPackage();
    }

    [ContentHook]
    public void WalkOn()
    {
        Meeting.CompleteInteraction();
        Package.LeaveDeliveredBox();
    }

    [ContentHook]
    public void RunIntoTrouble()
    {
        var halt = Errand.AllInChildren<CharacterCombatInteractionTrigger>(inactive: true)[0];
        // Only X follows the player; Y and Z become 0. With the player at X 12, the halt stands at
        // (19, 0, 0).
        halt.Placement.Position = Vector3.UnitX * (ScriptRegistry.Current.player.Placement.Position.X + HaltAhead);
        halt.Owner.SetActive(true);
        CrewManager.instance?.CrewMembersRun();
        CallAfter(AfterTheLine, ShowButtonElipsis);
    }

    [ContentHook]
    public void LeaveTheStreet() => Errand.Placement.Find("Street")?.Owner.SetActive(false);
}
