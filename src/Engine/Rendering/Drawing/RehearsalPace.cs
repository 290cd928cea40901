using Engine.Hosting;

namespace Engine.Rendering.Drawing;

/// <summary>
/// Spreads first draws over the frames behind a cover. A driver compiles and uploads inside the call that first needs it, so a rehearsal
/// breaks off after a slow step, and the next one gets at least one step further.
/// </summary>
internal sealed class RehearsalPace
{
    private const double SlowStepSeconds = 0.005;

    private bool _isRehearsal;
    private bool _isBrokenOff;
    private int _step;
    private int _reached;
    private double _stepBegan;

    public void Begin(bool isRehearsal)
    {
        _reached = _isBrokenOff ? _step : 0;
        _isRehearsal = isRehearsal;
        _isBrokenOff = false;
        _step = 0;
        _stepBegan = FramePacer.Now;
    }

    /// <summary>Asked before each step. A real picture takes them all.</summary>
    public bool TakesStep()
    {
        if (_isRehearsal && !_isBrokenOff)
        {
            var now = FramePacer.Now;
            _isBrokenOff = ++_step > _reached && now - _stepBegan > SlowStepSeconds;
            _stepBegan = now;
        }

        return !_isBrokenOff;
    }
}
