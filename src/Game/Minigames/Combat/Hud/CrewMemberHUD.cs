/*
 * Follows one fighter on the screen with a plate of name, health and stun mark. Initialize ties it
 * to the fighter and must come first, since OnLateFrame does nothing without one. From then on
 * OnLateFrame places the plate and eases its opacity each frame, while the fighter's events slide
 * the health bar. Defeat empties the bar and hands the opacity over to a last fade. PlateStack
 * writes Lift after the plate is placed, so a new lift shows a frame later.
 */
using Game.DayPlay.Bubbles;
using Game.Minigames.Combat.Crew;

namespace Game.Minigames.Combat.Hud;

/// <summary>Name and health over a fighter's head. It is faint unless they act or are attacked.</summary>
[RunOrder(AfterTheCamera)]
[Needs(typeof(OpacityGroup))]
public sealed class CrewMemberHUD : Component
{
    /// <summary>
    /// PlateStack takes this plus one, so that it measures plates which already stand in this
    /// frame's place.
    /// </summary>
    internal const int AfterTheCamera = 6000;

    private const float SmallestChange = 0.01f;
    private const float ShortestSlide = 0.1f;
    private const float MournSeconds = 1.5f;
    private const float FadeOutSeconds = 1f;

    public required Picture healthFillImage;
    public Label? nameText;
    public SceneObject? stunIcon;
    public SceneObject? activeIndicator;
    public Colour friendColour = Colour.White;
    public Colour foeColour = Colour.White;

    /// <summary>In bars a second.</summary>
    public float healthChangeSpeed = 2f;

    public Vector3 offset = new(0f, 1.8f, 0f);
    public float defaultAlpha = 0.25f;
    public float activeAlpha = 1f;
    public float transitionSpeed = 4f;

    private Camera? mainCamera;
    private CrewMember? crewMember;
    /// <summary>
    /// Where the bar is heading, which during a slide is not what it shows.
    /// </summary>
    private float targetHealthFill = 1f;
    private bool isActive;
    private bool isTargeted;
    private bool isDead;

    /// <summary>The pixels by which it stands above its place, to keep clear of other plates.</summary>
    [NotAuthored]
    public float Lift { get; set; }

    private OpacityGroup Group => Owner.Require<OpacityGroup>();

    public CrewMember? GetCrewMember() => crewMember;

    public void Initialize(CrewMember member)
    {
        crewMember = member;
        member.OnHealthChanged += OnHealthChanged;
        member.OnDefeated += OnCrewMemberDefeated;
        nameText.Alive()?.Text = member.IsHero ? RichText.Escape(ChatTokens.HeroName()) : member.characterName;
        ForceUpdateHealth();
        stunIcon.Alive()?.SetActive(member.isStunned);
        SetActive(false);
        Group.Opacity = defaultAlpha;
        mainCamera = Cameras.Main;
    }

    public void ShowSide(bool isOurs) => healthFillImage.Colour = isOurs ? friendColour : foeColour;

    public void SetActive(bool active)
    {
        isActive = active;
        activeIndicator.Alive()?.SetActive(active);
    }

    public void SetTargeted(bool targeted) => isTargeted = targeted;

    public void ForceUpdateHealth()
    {
        // A fighter who is gone counts as empty. The bar jumps here, without a slide.
        targetHealthFill = crewMember.Alive()?.HealthShare ?? 0f;
        healthFillImage.FillAmount = targetHealthFill;
    }

    protected override void OnLateFrame()
    {
        if (crewMember == null || mainCamera == null)
        {
            return;
        }

        var point = mainCamera.WorldToScreen(crewMember.Placement.Position + offset);
        // A point behind the camera has no useful place on the screen, so the plate stays where it
        // was and fades towards nothing.
        var isBehindCamera = point.Z <= 0f;
        if (!isBehindCamera)
        {
            Placement.Position = new Vector3(KeptInside(mainCamera.PixelRect, point.X), point.Y + Lift, 0f);
        }

        stunIcon.Alive()?.SetActive(crewMember.isStunned);
        // After defeat the tween of FadeOutHUD owns the opacity, and easing it here as well would
        // pull the plate back into view.
        if (!isDead)
        {
            var wanted = isBehindCamera ? 0f : isActive || isTargeted ? activeAlpha : defaultAlpha;
            // Goes a share of the remaining way: at speed 4 and a frame of 0.02 seconds that is
            // 8%, so 0.25 on the way to 1 becomes 0.31.
            Group.Opacity = Maths.Lerp(Group.Opacity, wanted, Maths.Clamp01(GameClock.Delta * transitionSpeed));
        }
    }

    protected override void OnDestroyed()
    {
        // The fighter can outlive the plate, which is destroyed whenever the set is rebuilt or
        // cleared.
        crewMember.Alive()?.OnHealthChanged -= OnHealthChanged;
        crewMember.Alive()?.OnDefeated -= OnCrewMemberDefeated;
    }

    private void OnHealthChanged(int _)
    {
        // Compares with the goal, not with the last health, so small losses add up: from a goal of
        // 0.50, 0.495 is passed over, but 0.485 starts a slide.
        if (crewMember != null && Math.Abs(crewMember.HealthShare - targetHealthFill) > SmallestChange)
        {
            AnimateHealthChange(crewMember.HealthShare);
        }
    }

    private void OnCrewMemberDefeated(CrewMember _)
    {
        AnimateHealthChange(0f);
        isDead = true;
        FadeOutHUD();
    }

    private void FadeOutHUD() => Group.TweenOpacity(0f, FadeOutSeconds).Delay(MournSeconds).Ease(Ease.Linear);

    /// <summary>A fighter may be pushed to the picture's edge, where the plate would be cut.</summary>
    private float KeptInside(Rect view, float x)
    {
        // A plate 200 wide in a view from 0 to 1920 keeps its x between 100 and 1820. One wider
        // than the view gets half the view instead, which leaves the middle as the one place.
        var half = Math.Min(Owner.Require<UiRect>().ScreenRect.Width, view.Width) / 2f;
        return Math.Max(view.Min.X + half, Math.Min(x, view.Max.X - half));
    }

    private void AnimateHealthChange(float fill)
    {
        targetHealthFill = fill;
        // Two slides at once would both write the fill.
        Tweens.Kill(healthFillImage);
        // From 1 to 0.4 at 2 bars a second takes 0.3 seconds. A change of 0.05 would take 0.025
        // and is stretched to 0.1, so that it can be seen.
        var seconds = Math.Max(ShortestSlide, Math.Abs(healthFillImage.FillAmount - fill) / healthChangeSpeed);
        healthFillImage.TweenFill(fill, seconds).Ease(Ease.Linear);
    }
}
