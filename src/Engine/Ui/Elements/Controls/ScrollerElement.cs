using Engine.Inputs;
using Engine.Ui.Widgets;

namespace Engine.Ui.Elements.Controls;

/// <summary>What scrolls up and down, by wheel, drag, keys and its bar. It goes by real time.</summary>
public abstract class ScrollerElement : Element
{
    private const float UnitsPerNotch = 64f;
    private const float PageShare = 0.9f;

    private readonly ScrollMotion _motion = new();

    // The motion counts in absolute offsets, which a list of rows that were never measured doesn't have.
    private float _travelled;
    private float _draggedTo;

    private protected ScrollerElement()
    {
        AddClass("ui-scroller");
        CatchesPointer = true;
        Schedule(Advance).Every(0);
    }

    /// <summary>How far it is scrolled, from 0 at the top to 1.</summary>
    public abstract float Position { get; set; }

    /// <summary>The share of the content that is in view; 1 when there is nothing to scroll.</summary>
    public abstract float ShareInView { get; }

    private protected float ViewHeight => MathF.Max(0f, Layout.Height - Style.BorderWidth.Both(Axis.Vertical));

    /// <summary>Moves on by so many units at once. False when an end stopped it.</summary>
    public abstract bool ScrollBy(float distance);

    internal override bool OnWheel(float notches) => Turn(-notches * UnitsPerNotch);

    internal override bool OnKey(Key key)
    {
        if (key is Key.Home or Key.End)
        {
            StopMoving();
            Position = key == Key.Home ? 0f : 1f;
            return true;
        }

        return key switch
        {
            Key.Up or Key.Down => Turn(key == Key.Up ? -UnitsPerNotch : UnitsPerNotch),
            Key.PageUp or Key.PageDown => Turn(ViewHeight * (key == Key.PageUp ? -PageShare : PageShare)),
            _ => false,
        };
    }

    internal override bool TakesPress(Vector2 pixel)
    {
        StopMoving();
        return false;
    }

    internal override bool TakesDrag(Vector2 pixel)
    {
        if (ShareInView >= 1f)
        {
            return false;
        }

        _draggedTo = PointFromScreen(pixel).Y;
        _travelled = 0f;
        _motion.Grab(0f);
        return true;
    }

    internal override void OnDrag(Vector2 pixel)
    {
        var y = PointFromScreen(pixel).Y;
        _motion.Drag(_draggedTo - y);
        _draggedTo = y;
    }

    internal override void OnLetGo() => _motion.LetGo(glides: true);

    internal void StopMoving() => _motion.Stop();

    /// <summary>Puts the content where it belongs. Called in every frame, when the first layout has given the view its size.</summary>
    private protected abstract void Settle();

    private bool Turn(float distance)
    {
        var canMove = ShareInView < 1f && (distance < 0f ? Position > 0f : Position < 1f);
        if (canMove)
        {
            _motion.Turn(distance);
        }

        return canMove;
    }

    private void Advance()
    {
        if (!IsDisplayedInTree)
        {
            return;
        }

        var reached = _motion.Advance(_travelled, float.MinValue, float.MaxValue, give: 0f, GameClock.RealDelta);
        if (reached != _travelled && !ScrollBy(reached - _travelled))
        {
            StopMoving();
        }

        _travelled = _motion.IsDragged ? reached : 0f;
        Settle();
    }
}
