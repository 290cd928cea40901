namespace Engine.Tweening;

/// <summary>Moves all tweens in the order they were made, so of two on one property the later one shows.</summary>
internal sealed class TweenRunner
{
    private readonly List<Tween> _tweens = [];

    public TweenRunner() => FrameLoop.Register(FrameStep.Tweens, Advance);

    public void Add(Tween tween) => _tweens.Add(tween);

    public List<Tween> Find(object handle) => _tweens.FindAll(tween => tween.IsAlive && !tween.IsInChain && tween.AnswersTo(handle));

    private void Advance()
    {
        // What a callback makes begins in the next frame.
        for (int i = 0, count = _tweens.Count; i < count; i++)
        {
            var tween = _tweens[i];
            try
            {
                if (!tween.IsInChain)
                {
                    tween.Advance();
                }
            }
            catch (Exception failure)
            {
                EngineLog.Exception(failure);
                tween.Kill();
            }
        }

        _tweens.RemoveAll(static tween => !tween.IsAlive || tween.IsInChain);
    }
}
