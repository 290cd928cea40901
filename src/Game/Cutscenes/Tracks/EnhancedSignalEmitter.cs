using Engine.Timelines.Tracks;

namespace Game.Cutscenes.Tracks;

/// <summary>A signal with a note for authors, which has no effect.</summary>
public sealed class EnhancedSignalEmitter : Signal
{
    public string tooltipNote = "";
}
