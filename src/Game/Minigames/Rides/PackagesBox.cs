using System.Collections;
using Engine.Collisions;
using Game.Base.Sound;

namespace Game.Minigames.Rides;

/// <summary>A pick-up point. Its packages hop onto the rider who passes, and new ones come after he has left.</summary>
public sealed class PackagesBox : Component, IContactHandler
{
    private const float RenewalSeconds = 2f;

    /// <summary>Its children are the packages.</summary>
    public required SceneObject packagePrefab;

    /// <summary>The marker on the ground.</summary>
    public required SceneObject floorCanvas;

    /// <summary>The story has only the one: a replay keeps what is carried, and must not bring a second.</summary>
    public bool isOneOfAKind;

    public BoundEvent onCollected = new();

    public List<SceneObject> PackagesBoxes { get; } = [];

    public void CreatePackageBox()
    {
        PackagesBoxes.Clear();
        PackagesBoxes.AddRange(Things.Clone(packagePrefab, Placement).Placement.Children.Select(package => package.Owner));
        floorCanvas.SetActive(true);
    }

    public void CollectPackeges(Placement parent) => StartRoutine(Transfer(parent));

    public void OnEnter(Collider other)
    {
        if (PlayerControllerDelivaryMinigame.Of(other) is { } rider && (floorCanvas.ActiveSelf || !isOneOfAKind))
        {
            CollectPackeges(rider.collectedBoxParent);
            rider.gridLayoutGroup3D.Arrange();
            SoundManager.Instance?.PlaySFX("pickUp");
            onCollected.Invoke();
        }
    }

    public void OnExit(Collider other)
    {
        if (other.Tag == PlayerControllerDelivaryMinigame.RiderTag && !isOneOfAKind)
        {
            CallAfter(RenewalSeconds, CreatePackageBox);
        }
    }

    protected override void OnWake() => CreatePackageBox();

    private IEnumerator Transfer(Placement parent)
    {
        floorCanvas.SetActive(false);
        foreach (var package in PackagesBoxes.ToArray())
        {
            if (package != null)
            {
                package.Placement.SetParent(parent, keepWorldPose: true);
                yield return null;
            }
        }
    }
}
