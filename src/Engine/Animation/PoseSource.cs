using Engine.Rendering;

namespace Engine.Animation;

/// <summary>A component that plays clips on the nodes under its object, in the animators' step of the frame.</summary>
public abstract class PoseSource : Component
{
    /// <summary>The clips of everybody who has none of their own.</summary>
    public const string SharedClips = "art/clips/people_clips";

    /// <summary>What a person plays until told otherwise.</summary>
    public const string SharedIdle = "root|M_Idle standing";

    private Rig? _rig;
    private Model? _shared;

    /// <summary>The model whose clips it plays. None: <see cref="SharedClips"/>.</summary>
    public Model? Clips { get; set; }

    /// <summary>In the order of their file.</summary>
    public IReadOnlyList<AnimationClip> AllClips => ClipFile?.Clips ?? [];

    private protected Rig Rig => _rig ??= new Rig(Placement);

    /// <summary>The methods of clip events that are due; they are called once the pose stands.</summary>
    private protected List<string> DueEvents { get; } = [];

    private Model? ClipFile => Clips.Alive() ?? (_shared ??= Assets.Load<Model>(SharedClips));

    public virtual AnimationClip? FindClip(string name) => ClipFile?.FindClip(name);

    /// <summary>
    /// The clip of that name, else the one whose name has the piece earliest, and then the shortest: "idle" is never "M_Sit_Idle".
    /// </summary>
    public AnimationClip? FindClipLike(string piece) => FindClip(piece).Alive() ?? (
        from clip in AllClips
        let at = clip.Name.IndexOf(piece, StringComparison.OrdinalIgnoreCase)
        let prefix = clip.Name.IndexOf('|', StringComparison.Ordinal) + 1
        where piece is not "" && at >= 0
        orderby at - prefix, clip.Name.Length - prefix
        select clip).FirstOrDefault();

    protected internal override void OnEnabled() => Session.State<Players>().Live.Add(this);

    protected internal override void OnDisabled() => Session.State<Players>().Live.Remove(this);

    private protected abstract void Advance();

    private protected void RaiseEvents()
    {
        // A handler may start another clip, so each event leaves the list before it is heard.
        while (DueEvents.Count > 0)
        {
            var method = DueEvents[0];
            DueEvents.RemoveAt(0);
            NamedCall.Send(Owner, method);
        }
    }

    private sealed class Players
    {
        private readonly List<PoseSource> _running = [];

        public Players() => FrameLoop.Register(FrameStep.Animators, Run);

        public List<PoseSource> Live { get; } = [];

        private void Run()
        {
            _running.AddRange(Live);
            foreach (var player in _running)
            {
                if (player.IsLive)
                {
                    player.Run(static component => ((PoseSource)component).Advance());
                }
            }

            _running.Clear();
        }
    }
}
