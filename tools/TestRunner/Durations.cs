using System.Globalization;

namespace TestRunner;

/// <summary>The seconds that each test took when it last ran. The file has the slowest first, for whoever wants to speed them up.</summary>
internal sealed class Durations
{
    private readonly Dictionary<string, double> _seconds = [];
    private readonly string _path;

    public Durations(string path)
    {
        _path = path;
        foreach (var line in File.Exists(path) ? File.ReadAllLines(path) : [])
        {
            if (line.Split('\t', 2) is [var number, var name] && double.TryParse(number, CultureInfo.InvariantCulture, out var seconds))
            {
                _seconds[name] = seconds;
            }
        }
    }

    public double? Of(TestCase test) => _seconds.TryGetValue(test.Name, out var seconds) ? seconds : null;

    public void Set(TestCase test, double seconds) => _seconds[test.Name] = seconds;

    public void Save() => File.WriteAllLines(
        _path,
        _seconds.OrderByDescending(pair => pair.Value).Select(pair => FormattableString.Invariant($"{pair.Value:0.00}\t{pair.Key}")));
}
