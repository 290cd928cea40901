using Engine.Hosting;

namespace Engine.Ui.Painting;

/// <summary>
/// Draws the UI behind a <see cref="ScreenCover"/> a few graphics a frame, round and round. Skia drops what an opaque picture
/// hides, so all their shaders would otherwise be compiled in the one frame in which the cover begins to lift.
/// </summary>
internal sealed class Rehearsal
{
    private const int GraphicsPerFrame = 3;

    private UiNode? _cover;
    private int _first;
    private int _end;
    private int _passed;

    public void BeginFrame()
    {
        _cover = ScreenCover.Up?.Rect.Node;
        _passed = 0;
        _end = ScreenCover.HasTimeToRehearse ? _first + GraphicsPerFrame : _first;
    }

    /// <summary>Told of each node before it is painted. From the cover on, everything is.</summary>
    public void Reach(UiNode node)
    {
        if (node == _cover)
        {
            _cover = null;
            _first = _end < _passed ? _end : 0;
            GraphicsDevice.Current?.Skia.Flush();
        }
    }

    /// <summary>Asked for each graphic in turn: whether to draw it.</summary>
    public bool Admits() => _cover is null || (_passed++ >= _first && _passed <= _end);
}
