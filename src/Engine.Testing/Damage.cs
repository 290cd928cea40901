namespace Engine.Testing;

/// <summary>Files as a bad disk or a hostile server might hand them over.</summary>
public static class Damage
{
    private const int KindsOfHarm = 6;

    /// <summary>A copy with a few bytes changed, dropped or repeated, or cut short. The same seed does the same harm.</summary>
    /// <param name="within">Harm is done only in so many bytes from the start.</param>
    public static byte[] Of(byte[] file, int seed, int within = int.MaxValue)
    {
        var dice = new Random(seed);
        var bytes = file.ToList();
        for (var left = dice.Next(1, 6); left > 0 && bytes.Count > 0; left--)
        {
            var at = dice.Next(Math.Min(within, bytes.Count));
            var length = Math.Min(dice.Next(1, 40), bytes.Count - at);
            switch (seed % KindsOfHarm)
            {
                case 0:
                    bytes.RemoveRange(at, length);
                    break;
                case 1:
                    bytes.InsertRange(at, Enumerable.Repeat(bytes.GetRange(at, length), dice.Next(1, 200)).SelectMany(run => run));
                    break;
                case 2:
                    return [.. bytes.Take(at)];
                case 3:
                    bytes[at] = dice.Next(2) == 0 ? byte.MinValue : byte.MaxValue;
                    break;
                default:
                    bytes[at] = bytes[dice.Next(bytes.Count)];
                    break;
            }
        }

        return [.. bytes];
    }
}
