/*
 * Drives the face shapes of one mesh, once in each late frame: first the lips from the voice, then
 * the eyelids, then the expression. Init must succeed first, since it maps shape names to indices
 * in _idx and sets _face, without which nothing moves. Blend eases a weight kept in _cur and
 * writes it to the mesh, so lips and expression share one memory of where each shape stands.
 */
namespace Game.Companion.Avatar;

/// <summary>Moves her lips with the voice, blinks, and holds an expression. Weights run from 0 to 100; a missing shape is −1.</summary>
public sealed class AumiFaceDriver : Component
{
    /// <summary>An imported shape is full at 1.</summary>
    private const float WeightScale = 0.01f;

    private const float JawSpeed = 22f;
    private const float VowelSpeed = 18f;
    private const float ExpressionSpeed = 8f;
    private const float DecaySpeed = 2.5f;
    private const float SnapWithin = 0.2f;
    private const double HoldAfterSetting = 2;
    private const double HoldAfterVoice = 1.2;

    private readonly Dictionary<string, int> _idx = [];
    private readonly Dictionary<int, float> _moodTarget = [];
    private readonly VoiceAnalysis _analysis = new();
    private readonly Blink _blink = new(firstWait: 2f, longestWait: 5f);
    private SkinnedRenderer? _face;
    private SoundSource? _voice;
    private HashSet<int> _lipOwned = [];
    private float[] _cur = [];
    private double _moodHold;

    public string Mood { get; private set; } = FaceTables.Neutral;

    /// <summary>False for a mesh that has neither a jaw nor a left eyelid.</summary>
    public bool Init(SkinnedRenderer face, SoundSource? voice)
    {
        if (face.Mesh is not { } mesh)
        {
            return false;
        }

        // This one shape decides for the whole mesh. If it is missing, positions in FaceOrder
        // serve as indices, so "jawOpen" becomes 17.
        var hasNames = mesh.ShapeIndex("jawOpen") >= 0;
        foreach (var (position, name) in FaceTables.FaceOrder.Index())
        {
            var index = hasNames ? mesh.ShapeIndex(name) : position;
            // A mesh of 50 unnamed shapes ends at "noseSneerLeft", index 49; the later names are
            // left out and IndexOf gives −1 for them.
            if (index >= 0 && index < mesh.Shapes.Count)
            {
                _idx[name] = index;
            }
        }

        if (IndexOf("jawOpen") < 0 && IndexOf("eyeBlinkLeft") < 0)
        {
            return false;
        }

        string[] lipShapes =
            ["jawOpen", "A", "E", "O", "mouthFunnel", "mouthStretchLeft", "mouthStretchRight", "PMB", "eyeBlinkLeft", "eyeBlinkRight"];
        _face = face;
        _voice = voice;
        // HoldExpression must not pull these back to 0 while MoveLips moves them. Missing shapes
        // add −1, which matches no index.
        _lipOwned = [.. lipShapes.Select(IndexOf)];
        _cur = new float[mesh.Shapes.Count];
        SetExpression(FaceTables.Neutral);
        return true;
    }

    /// <summary>It lasts for two seconds, or for as long as she is heard. An unknown name is neutral.</summary>
    public void SetExpression(string? name)
    {
        Mood = name is not null && FaceTables.Expressions.ContainsKey(name) ? name : FaceTables.Neutral;
        _moodHold = GameClock.Now + HoldAfterSetting;
        // Shapes that the new expression does not name lose their target and sink to 0 in
        // HoldExpression, more slowly than the new ones rise.
        _moodTarget.Clear();
        foreach (var (shape, weight) in FaceTables.Expressions[Mood])
        {
            if (_idx.TryGetValue(shape, out var index))
            {
                _moodTarget[index] = weight;
            }
        }
    }

    /// <summary>
    /// A gesture that is not in the table gives null, which SetExpression turns into neutral.
    /// </summary>
    public void SetMood(string? gesture) => SetExpression(FaceTables.GestureMood.GetValueOrDefault(gesture ?? ""));

    protected override void OnLateFrame()
    {
        if (_face == null)
        {
            return;
        }

        var isAudible = _voice.Alive() is { IsPlaying: true, Mute: false };
        MoveLips(isAudible);
        if (_blink.Advance(GameClock.Delta) is { } closed)
        {
            // This bypasses Blend: the value already runs from 0 to 1, and easing would blur a
            // quick blink.
            _face.SetShape(IndexOf("eyeBlinkLeft"), closed);
            _face.SetShape(IndexOf("eyeBlinkRight"), closed);
        }

        HoldExpression(isAudible);
    }

    private void MoveLips(bool isAudible)
    {
        if (isAudible && _voice != null)
        {
            _analysis.Listen(_voice);
        }
        else
        {
            _analysis.Decay(GameClock.Delta);
        }

        // Vowels are told apart by their shapes: a face that has none rounds and stretches its lips at once.
        var vowel = IndexOf(_analysis.Vowel switch { Vowel.A => "A", Vowel.E => "E", Vowel.O => "O", _ => "" });
        // In silence the vowels aim straight at 0, while the jaw below follows the envelope as it
        // fades.
        var level = isAudible ? _analysis.Envelope : 0f;
        var a = vowel == IndexOf("A") ? level : 0f;
        var e = vowel == IndexOf("E") ? level : 0f;
        var o = vowel == IndexOf("O") ? level : 0f;
        // At an envelope of 0.5 the jaw aims at 35, or at 22.5 for an O, which is rounded rather
        // than wide open.
        Blend(IndexOf("jawOpen"), _analysis.Envelope * (vowel == IndexOf("O") ? 45f : 70f), JawSpeed);
        Blend(IndexOf("A"), a * 90f, VowelSpeed);
        Blend(IndexOf("E"), e * 75f, VowelSpeed);
        Blend(IndexOf("O"), o * 85f, VowelSpeed);
        Blend(IndexOf("mouthFunnel"), o * 35f, VowelSpeed);
        Blend(IndexOf("mouthStretchLeft"), e * 25f, VowelSpeed);
        Blend(IndexOf("mouthStretchRight"), e * 25f, VowelSpeed);
    }

    private void HoldExpression(bool isAudible)
    {
        if (isAudible)
        {
            // The voice replaces the earlier deadline, even with a nearer one: set at 0 s and
            // heard until 0.5 s, an expression ends after 1.7 s, not 2.
            _moodHold = GameClock.Now + HoldAfterVoice;
        }
        else if (Mood != FaceTables.Neutral && GameClock.Now > _moodHold)
        {
            SetExpression(FaceTables.Neutral);
        }

        for (var index = 0; index < _cur.Length; index++)
        {
            if (_moodTarget.TryGetValue(index, out var weight))
            {
                Blend(index, weight, ExpressionSpeed);
            }
            else if (_cur[index] > 0.01f && !_lipOwned.Contains(index))
            {
                Blend(index, 0f, DecaySpeed);
            }
        }
    }

    /// <summary>
    /// Goes a share of the remaining way each frame. From 0 to 70 at speed 22 and 0.02 s the share
    /// is 0.44, so the weight becomes 30.8 and the mesh gets 0.308. Within 0.2 it lands on the
    /// target, so the equality test can end the work.
    /// </summary>
    private void Blend(int index, float target, float speed)
    {
        if (index < 0 || _cur[index] == target)
        {
            return;
        }

        var weight = Maths.Lerp(_cur[index], target, speed * GameClock.Delta);
        _cur[index] = MathF.Abs(target - weight) < SnapWithin ? target : weight;
        _face.Alive()?.SetShape(index, _cur[index] * WeightScale);
    }

    private int IndexOf(string shape) => _idx.GetValueOrDefault(shape, -1);
}
