using Engine.Ui.Elements.Styling;

namespace Engine.Ui.Elements;

/// <summary>
/// The looks of a document's elements, as a ".css" file in the dialect of docs/elements.md. It is read on first use, on the main
/// thread, since it names colours, fonts and pictures.
/// </summary>
/// <param name="text">Any text will do: what can't be read is left out and stands among the <see cref="Problems"/>.</param>
/// <param name="file">What the problems name.</param>
public sealed class StyleSheet(string text, string file = "") : Asset
{
    private readonly StyleSheetReader _reader = new(file, text);

    public IReadOnlyList<DocumentProblem> Problems
    {
        get
        {
            _ = Rules;
            return _reader.Problems;
        }
    }

    internal StyleRule[] Rules => field ??= _reader.Read();
}

[AssetImporter(".css")]
internal sealed class StyleSheetImporter : IAssetImporter
{
    public Asset Import(AssetFile file) => new StyleSheet(new TextAsset(file.ReadAllBytes()).Text, file.Path);
}
