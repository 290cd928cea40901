using Engine.Particles;
using Game.Character;

namespace Game.Minigames.Combat.Crew;

/// <summary>Somebody who can walk beside the hero or stand in a battle. This part is the body and its postures.</summary>
[RunOrder(BeforeTheBattle)]
public sealed partial class CrewMember : Component
{
    /// <summary>The <see cref="characterName"/> of the hero's own body.</summary>
    private const string HeroBody = "player";

    private const int BeforeTheBattle = -100;
    private const float FadeSeconds = 0.1f;
    private const string Guard = "combat_Idle";
    private const string SoundGroup = "SFXVolume";

    public Sprite? characterImage;

    /// <summary>Without a comma, which parts the names of a saved crew.</summary>
    public string characterName = "";

    public int maxHealth;
    public int currentHealth;

    /// <summary>That of a move of 100 percent.</summary>
    public int baseDamage;

    public SoundSource? audioSource;
    public FloatingNumber? damageNumberPrefab;
    public ParticleEmitter? hitFx;
    public bool isStunned;

    /// <summary>A battle fills an empty list with its default moves.</summary>
    public List<CombatAction> combatActions = [];

    /// <summary>That of the body that shows: the hero has several.</summary>
    public Animator? animator
    {
        get
        {
            if (field.Alive() is not { Owner.ActiveInTree: true })
            {
                field = Owner.InChildren<Animator>();
            }

            return field;
        }
        set;
    }

    /// <summary>The local position at which it began.</summary>
    [NotAuthored]
    public Vector3 bodyPos { get; set; }

    public bool IsHero => characterName == HeroBody;

    public float HealthShare => maxHealth == 0 ? 0f : (float)currentHealth / maxHealth;

    /// <summary>The street's hero is switched off between walks, and a battle's hero then moves by himself.</summary>
    private PlayerCharacterController? Avatar =>
        IsHero && PlayerCharacterController.instance is { Owner.ActiveInTree: true } avatar ? avatar : null;

    public bool IsAlive() => currentHealth > 0;

    public bool IsStunned() => isStunned;

    public void Initialize() => Move();

    public void Move() => Go("root|M_Walk normal", static avatar => avatar.Move());

    public void Run() => Go("root|M_Run", static avatar => avatar.Run());

    public void Stop() => Go("root|M_Idle standing", static avatar => avatar.StopMoving(faceCamera: false));

    public void JumpIn() => FadeTo("jump_in");

    public void JumpOut() => FadeTo("Dodging Back");

    public void SetCombatIdle() => FadeTo(Guard);

    public void OnStartFight() => SetCombatIdle();

    public void Cheer() => FadeTo("M_Cheer");

    /// <summary>The fallen stay down.</summary>
    public void Stun()
    {
        isStunned = true;
        if (IsAlive())
        {
            FadeTo("Dizzy");
        }
    }

    public void RemoveStun()
    {
        isStunned = false;
        SetCombatIdle();
    }

    public void FadeTo(string state) => animator.Alive()?.FadeTo(state, FadeSeconds);

    protected override void OnFirstFrame()
    {
        currentHealth = maxHealth;
        bodyPos = Placement.LocalPosition;
        if (audioSource == null)
        {
            audioSource = Owner.GetOrAdd<SoundSource>();
            audioSource.Group = SoundGroup;
        }

        foreach (var body in Owner.AllInChildren<Animator>(inactive: true).Where(body => body.Owner != Owner))
        {
            body.Owner.GetOrAdd<ClipEventRelay>().member = this;
        }
    }

    private void Go(string state, Action<PlayerCharacterController> asAvatar)
    {
        if (Avatar.Alive() is { } avatar)
        {
            asAvatar(avatar);
        }
        else
        {
            FadeTo(state);
        }
    }
}
