namespace Engine.Rendering;

/// <summary>
/// Gives the scene its light, from a preset or from the hour of the day. The one enabled last counts. It writes
/// <see cref="SceneSettings.Current"/> only when one of its own values has changed, so others may write there in between.
/// </summary>
public sealed class Atmosphere : Component
{
    private static readonly (float Hour, string Address)[] Day =
    [
        (0f, "art/light/night"), (4.5f, "art/light/night"), (6.5f, "art/light/dawn"), (10f, "art/light/noon"),
        (15.5f, "art/light/noon"), (19f, "art/light/dusk"), (22f, "art/light/night"), (24f, "art/light/night"),
    ];

    private SceneSettings[]? _day;
    private (SceneSettings?, SceneSettings?, float, float, float)? _written;
    private float _fadeSpeed;

    /// <summary>None: the light follows <see cref="Hour"/>.</summary>
    public SceneSettings? Preset { get; set; }

    /// <summary>Dawn is at 6.5, full day from 10 to 15.5, dusk at 19, night from 22. It may run past 24.</summary>
    public float Hour { get; set; } = 19f;

    /// <summary>The preset that <see cref="Blend"/> leads to.</summary>
    public SceneSettings? Next { get; set; }

    public float Blend { get; set; }

    /// <summary>Turns all light about y, in degrees. Presets are made for a camera that looks along +z.</summary>
    public float Turn { get; set; }

    /// <summary>Changes to a preset in two seconds; the form for bound calls.</summary>
    public void FadeTo(SceneSettings preset) => FadeTo(preset, 2f);

    public void FadeTo(SceneSettings preset, float seconds)
    {
        var now = new SceneSettings();
        Compose(now);
        (Preset, Next, Blend, _fadeSpeed) = seconds > 0f ? (now, preset, 0f, 1f / seconds) : (preset, null, 0f, 0f);
    }

    protected internal override void OnEnabled()
    {
        Stage.Current.Atmospheres.Add(this);
        Write();
    }

    protected internal override void OnLateFrame()
    {
        Blend += _fadeSpeed * GameClock.Delta;
        if (_fadeSpeed > 0f && Blend >= 1f)
        {
            Preset = Next;
            Next = null;
            Blend = 0f;
            _fadeSpeed = 0f;
        }

        if (Stage.Current.Atmospheres[^1] == this && _written != (Preset, Next, Hour, Blend, Turn))
        {
            Write();
        }
    }

    protected internal override void OnDisabled()
    {
        var all = Stage.Current.Atmospheres;
        var counted = all[^1] == this;
        all.Remove(this);
        if (all.Count == 0)
        {
            SceneSettings.Current.CopyFrom(new SceneSettings());
        }
        else if (counted)
        {
            all[^1].Write();
        }
    }

    private void Write()
    {
        var settings = SceneSettings.Current;
        var turn = Rotations.Euler(0f, Turn, 0f);
        Compose(settings);
        settings.KeyDirection = turn.Turn(settings.KeyDirection);
        settings.RimDirection = turn.Turn(settings.RimDirection);
        settings.SunDirection = turn.Turn(settings.SunDirection);
        _written = (Preset, Next, Hour, Blend, Turn);
    }

    private void Compose(SceneSettings result)
    {
        if (Preset != null)
        {
            result.CopyFrom(Preset);
        }
        else
        {
            _day ??= Array.ConvertAll(Day, entry => Assets.Load<SceneSettings>(entry.Address).Alive() ?? new SceneSettings());
            var hour = Maths.Repeat(Hour, 24f);
            var next = 1;
            while (Day[next].Hour < hour)
            {
                next++;
            }

            result.Blend(_day[next - 1], _day[next], Maths.InverseLerp(Day[next - 1].Hour, Day[next].Hour, hour));
        }

        if (Next != null)
        {
            result.Blend(result, Next, Blend);
        }
    }
}
