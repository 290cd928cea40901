using Engine.Hosting;
using Engine.Ui;

namespace Engine.Rendering.Drawing;

/// <summary>
/// The 3D part of the draw step. Cameras with a target film before the interface shows what they see; the others draw after it, when it is
/// known what it hides.
/// </summary>
internal sealed class WorldRenderer
{
    private readonly LagWatch _lag = new();
    private readonly Shooting _films;
    private readonly Shooting _stage;
    private readonly HashSet<(int Renderers, int Cameras, bool IsHurrying)> _stagesBehindCover = [];
    private CameraPainter? _painter;

    private (int Renderers, int Cameras, bool IsHurrying) Rehearsable =>
        (Stage.Current.Renderers.Count, _stage.Cameras.Count, ScreenCover.Hurrying != null);

    public WorldRenderer()
    {
        _films = new Shooting(this, ofTargets: true);
        _stage = new Shooting(this, ofTargets: false);
        FrameLoop.Register(FrameStep.Draw, DrawFilms, DrawOrder.Films);
        FrameLoop.Register(FrameStep.Draw, DrawStage, DrawOrder.World);
    }

    public RenderQuality QualityOn(GraphicsDevice device) => RenderQuality.Of(device.IsSoftware, _lag.IsLagging);

    public bool HasPainter => _painter is not null;

    public CameraPainter PainterOn(GraphicsDevice device) => _painter ??= new CameraPainter(device);

    /// <summary>Gives back what only earlier screens have needed. A film belongs to a page, and what lies behind that will soon show again.</summary>
    public void Tidy(GraphicsDevice device)
    {
        if (_films.Cameras is [] && _stage.Cameras is not [])
        {
            _painter?.Fit(_stage.Cameras, QualityOn(device));
        }
    }

    private void DrawFilms()
    {
        if (GraphicsDevice.Current is { } device)
        {
            _films.Gather();
            _films.Draw(device, isRehearsal: false);
        }
    }

    private void DrawStage()
    {
        if (GraphicsDevice.Current is not { } device)
        {
            return;
        }

        _stage.Gather();
        var isHidden = ScreenCover.IsUp;
        if (!isHidden)
        {
            // What has been on the screen needs no rehearsal.
            _stagesBehindCover.Clear();
            _stagesBehindCover.Add(Rehearsable);
        }
        else if (!HasTimeToRehearse())
        {
            _stage.Cameras.Clear();
        }

        // A camera with a target goes on filming under a cover, and may be what the machine is too slow for.
        if (_stage.Cameras.Count + _films.Cameras.Count > 0 && !Tempo.Current.HasRested && !ScreenCover.IsRehearsing)
        {
            _lag.Count(GameClock.RealDelta);
        }

        _stage.Draw(device, isHidden);
    }

    /// <summary>What comes and goes, such as a phone in a hand, is rehearsed but once.</summary>
    private bool HasTimeToRehearse()
    {
        if (_stagesBehindCover.Add(Rehearsable))
        {
            ScreenCover.RehearseAnew();
        }

        return ScreenCover.HasTimeToRehearse;
    }
}
