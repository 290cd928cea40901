using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using Engine.Serialisation;
using Simulation.Companion;

namespace ContentBuild.Companion;

/// <summary>
/// What the examples mean, remembered between builds: to find that out for tens of thousands takes minutes, and an edit changes a few.
/// </summary>
internal sealed class KnownGists
{
    private readonly string _path;
    private readonly GistModel _model;
    private readonly Dictionary<string, string> _known;
    private readonly ConcurrentDictionary<string, string> _used = [];

    /// <param name="folder">Where they are kept.</param>
    /// <param name="model">The sentence model's file. Another one gives other meanings.</param>
    public KnownGists(string folder, byte[] model)
    {
        _path = Path.Combine(folder, $"gists-{Convert.ToHexStringLower(SHA256.HashData(model))[..10]}.json");
        using var weights = new MemoryStream(model);
        _model = new GistModel(weights);
        _known = File.Exists(_path) ? Json.Read<Dictionary<string, string>>(File.ReadAllText(_path)) ?? [] : [];
    }

    public Gist Of(string example, ReplyBook book)
    {
        var heard = new Utterance(example, book);
        var sentence = book.Correct(heard.ToString(), _model.Pieces.Knows);
        return new Gist(heard, book)
        {
            Said = example,
            Packed = _used.GetOrAdd(sentence, _ => _known.GetValueOrDefault(sentence) ?? new Gist(heard, book, _model).Packed),
        };
    }

    public void Save() => Frame.Folders.WriteIfChanged(_path, Encoding.UTF8.GetBytes(Json.Write(new SortedDictionary<string, string>(_used, StringComparer.Ordinal))));
}
