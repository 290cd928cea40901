namespace Game.Gallery;

/// <summary>A button for every sound of the game, and the spectrum of the one that plays.</summary>
internal sealed class SoundBoard : Component
{
    private readonly float[] _bands = new float[64];
    private readonly List<Picture> _bars = [];

    public required SoundSource Source { get; set; }

    public required Label Status { get; set; }

    /// <summary>The inactive bar that is copied for each band.</summary>
    public required Picture Bar { get; set; }

    /// <summary>The inactive button that is copied for each sound.</summary>
    public required Button Key { get; set; }

    /// <summary>For each folder of sounds, the grid that takes its buttons.</summary>
    public Dictionary<string, Placement> Shelves { get; set; } = [];

    public void Stop()
    {
        Source.Stop();
        Status.Text = "Silence";
    }

    protected override void OnFirstFrame()
    {
        foreach (var (folder, shelf) in Shelves)
        {
            foreach (var address in Packaged.List(folder, deep: true))
            {
                var key = Things.Clone(Key, shelf);
                key.Name = address[(folder.Length + 1)..];
                key.Owner.InChildren<Label>(inactive: true).Alive()?.Text = key.Name;
                key.Click.Add(() => Play(address));
                key.Owner.SetActive(true);
            }
        }

        while (_bars.Count < _bands.Length / 2)
        {
            _bars.Add(Things.Clone(Bar, Bar.Placement.Parent));
            _bars[^1].Owner.SetActive(true);
        }
    }

    protected override void OnFrame()
    {
        Source.GetSpectrum(_bands);
        for (var i = 0; i < _bars.Count; i++)
        {
            var loudness = Maths.InverseLerp(-75f, -15f, 20f * MathF.Log10(_bands[i] + 1e-6f));
            _bars[i].FillAmount = Math.Max(Math.Max(0.04f, loudness), _bars[i].FillAmount - (1.5f * GameClock.RealDelta));
        }
    }

    private void Play(string address)
    {
        var clip = Assets.Require<Clip>(address);
        Source.Clip = clip;
        Source.Loop = address.StartsWith("sound/music/", StringComparison.Ordinal);
        Source.Play();
        Status.Text = Invariant($"{address}, {clip.Length:F1} s");
    }
}
