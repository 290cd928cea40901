/*
 * Raises the priority of panCam and moves it above the active members in list order, then sets the
 * priority to 0 to end the tour. OnEnabled schedules PanToNextActiveMember, which pans, ends the
 * tour or schedules itself again, and moves currentIndex on in each case.
 */
namespace Game.Minigames.Missions.Staging;

/// <summary>Flies a camera over some objects, one after the other, and then gives the picture back.</summary>
public sealed class StartCameraPan : Component
{
    private const float StepSeconds = 1.2f;
    private const float Height = 25f;
    private const int Priority = 12;
    private const int EnoughPans = 2;

    /// <summary>
    /// Counts skipped members too, whereas max counts only pans. Neither is reset on enabling.
    /// </summary>
    private int currentIndex;

    /// <summary>The pans made so far.</summary>
    private int max;

    /// <summary>One more than this is made; with 0, none.</summary>
    public int maxPans = 2;

    public required VirtualCamera panCam;
    public List<SceneObject> activeMembers = [];
    public float panDuration = 0.6f;

    public void PanToNextActiveMember()
    {
        // The test comes before max is raised, so maxPans = 2 lets pans through at 0, 1 and 2,
        // which makes three.
        if (activeMembers.ElementAtOrDefault(currentIndex).Alive() is { ActiveInTree: true } member && max <= maxPans)
        {
            CameraPan(member.Placement);
            max++;
        }
        else if (max > EnoughPans || currentIndex >= activeMembers.Count)
        {
            SetPriorityToZero();
        }
        else
        {
            Schedule();
        }

        currentIndex++;
    }

    /// <summary>Ends the tour.</summary>
    public void SetPriorityToZero()
    {
        CancelCalls();
        panCam.Priority = 0;
    }

    protected override void OnEnabled()
    {
        if (maxPans == 0)
        {
            SetPriorityToZero();
        }
        else
        {
            Schedule();
        }
    }

    private void Schedule()
    {
        // Pending calls go first, so that two schedules cannot both advance the index.
        CancelCalls();
        CallAfter(0, nameof(PanToNextActiveMember), StepSeconds);
    }

    private void CameraPan(Placement member)
    {
        // The camera has no look target during its flight; the member becomes the target on
        // arrival, 25 units below it.
        panCam.LookAt = null;
        panCam.Priority = Priority;
        panCam.Placement.TweenPosition(member.Position + (Vector3.UnitY * Height), panDuration)
            .Ease(Ease.InOutSine)
            .OnComplete(() => panCam.LookAt = member);
    }
}
