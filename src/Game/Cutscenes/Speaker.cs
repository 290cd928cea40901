using Game.DayPlay.Import;

namespace Game.Cutscenes;

/// <summary>
/// Moves a person's mouth when their line is the newest in the chat, for about as long as it takes to say. Text messages are silent.
/// </summary>
public sealed class Speaker : Component
{
    private const float SecondsPerLetter = 0.06f;
    private const float ShortestSeconds = 0.7f;

    /// <summary>The name in the screenplay; the hero is "You".</summary>
    public string actor = "";

    private Face[] _faces = [];
    private DialogueLine? _line;

    protected override void OnWake() => _faces = [.. Owner.AllInChildren<Face>(inactive: true)];

    protected override void OnFrame()
    {
        var line = Dialogue.CurrentState?.Line;
        if (!ReferenceEquals(line, _line))
        {
            _line = line;
            Talk(line is not null && IsSpokenAloud(line) ? Math.Max(ShortestSeconds, line.Text.Length * SecondsPerLetter) : 0f);
        }
    }

    protected override void OnDisabled() => Talk(0f);

    private bool IsSpokenAloud(DialogueLine line) =>
        line.Speaker.Actor?.Name == actor && line.Text is not "" && !line.Entry.Fields.Flag(EntryFields.Phone);

    private void Talk(float seconds)
    {
        foreach (var face in _faces)
        {
            face.Talk(seconds);
        }
    }
}
