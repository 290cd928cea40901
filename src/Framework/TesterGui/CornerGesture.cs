using System.Numerics;

namespace Kestrum.TesterGui;

/// <summary>
/// Follows one drag through a sequence of corners. Resting in a corner counts once, the middle of the screen counts for nothing, and a
/// wrong corner starts over. It works in shares of the screen, so a new size in mid-drag loses nothing.
/// </summary>
internal sealed class CornerGesture(ScreenCorner[] sequence, float cornerSize)
{
    private int _currentSequenceIndex;
    private ScreenCorner _lastCorner = ScreenCorner.None;

    public void Reset()
    {
        _currentSequenceIndex = 0;
        _lastCorner = ScreenCorner.None;
    }

    /// <summary>Takes a place from (0, 0) bottom left to (1, 1) top right. True when it completes the sequence.</summary>
    public bool Track(Vector2 place)
    {
        var corner = CornerAt(place);
        if (corner == _lastCorner)
        {
            return false;
        }

        _lastCorner = corner;
        var isNext = corner == sequence[_currentSequenceIndex];
        _currentSequenceIndex += isNext ? 1 : 0;
        var isComplete = _currentSequenceIndex == sequence.Length;
        if (isComplete || (!isNext && corner != ScreenCorner.None))
        {
            Reset();
        }

        return isComplete;
    }

    private ScreenCorner CornerAt(Vector2 place)
    {
        var (left, right) = (place.X <= cornerSize, place.X >= 1f - cornerSize);
        var (bottom, top) = (place.Y <= cornerSize, place.Y >= 1f - cornerSize);
        return left && top ? ScreenCorner.TopLeft
            : left && bottom ? ScreenCorner.BottomLeft
            : right && top ? ScreenCorner.TopRight
            : right && bottom ? ScreenCorner.BottomRight
            : ScreenCorner.None;
    }
}
