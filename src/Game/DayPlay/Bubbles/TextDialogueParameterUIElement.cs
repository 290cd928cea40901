using Engine.Particles;
using Game.DayPlay.Stats;

namespace Game.DayPlay.Bubbles;

/// <summary>A badge: the change of one stat, on a bubble or an answer.</summary>
public sealed class TextDialogueParameterUIElement : Component
{
    private const int Thousand = 1000;
    private const string Red = "#FF4444";
    private const string Yellow = "#FFEE7A";
    private const string Green = "#44FF44";
    private const string White = "#FFFFFF";

    /// <summary>By then the bubble has popped in and the chat has scrolled to it, so the icons leave from where the badge rests.</summary>
    private const float TakeOffSeconds = 0.4f;

    private const int FewestIcons = 2;
    private const int MostIcons = 8;

    /// <summary>A <see cref="StatId"/>.</summary>
    public string id = "";

    public required Label valueText;
    public required ParticleEmitter fxParticle;

    public UiRect RectTransform => Owner.Require<UiRect>();

    public int value { get; private set; }

    public bool playParticles { get; private set; }

    public void UpdateElement(int value)
    {
        this.value = value;
        valueText.Text = (value, id) switch
        {
            ( <= -Thousand, _) => Coloured(Red, Amount),
            ( < 0, StatId.Hp) => Coloured(Yellow, Amount),
            ( < 0, _) => Coloured(Red, Amount),
            ( < Thousand, StatId.Hp) => Coloured(Green, $"{Amount}%"),
            _ => Coloured(Green, $"+{Amount}"),
        };
    }

    public void SetParticleAttractor()
    {
        var attractor = Counters.Of(id).UIParticleAttractor;
        attractor.Arrived.RemoveAll();
        attractor.Attract(fxParticle);
    }

    /// <summary>Pays the gain at once; the icons that fly to the counter only tell of it.</summary>
    public void PlayParticle()
    {
        var counter = Counters.Of(id);
        valueText.Text = Coloured(White, $"+{Amount}");
        counter.UpdateUIElementDirect_2(value);
        playParticles = true;
        if (counter.IsVisible())
        {
            fxParticle.Burst = Math.Clamp(value, FewestIcons, MostIcons);
            Tweens.After(TakeOffSeconds, fxParticle.Play).LiveWith(this);
        }
    }

    private string Amount =>
        value is > -Thousand and < Thousand ? Invariant($"{value}") : Invariant($"{Math.Round((double)value / Thousand)}K");

    private static string Coloured(string colour, string text) => $"<color={colour}>{text}</color>";
}
