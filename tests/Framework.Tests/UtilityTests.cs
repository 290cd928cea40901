using System.Globalization;
using System.IO.Compression;
using Engine.Objects;
using Engine.Ui;
using Engine.Ui.Elements;
using Kestrum;
using Kestrum.Config;
using Kestrum.Google.Sheets;
using Kestrum.Localization;
using Kestrum.ModuleInfo;
using Kestrum.ModuleInfo.Data;
using Kestrum.Tools.ConfigurationValidator;
using Kestrum.Utility;
using LocalNotifications;

namespace Framework.Tests;

public sealed class UtilityTests
{
    [Theory]
    [InlineData("hello WORLD. second LINE.", "Hello world. Second line.")]
    [InlineData("  a. b", "A. B")]
    [InlineData("a. .b", "A..B")]
    public void Sentences_begin_with_a_capital(string text, string cased) =>
        Assert.Equal(cased, TextUtility.ToSentenceCase(text, CultureInfo.InvariantCulture));

    [Theory]
    [InlineData(TextCaseFormat.UpperCase, "A. BUS STOP")]
    [InlineData(TextCaseFormat.SentenceCase, "A. Bus stop")]
    [InlineData(TextCaseFormat.TitleCase, "A. Bus Stop")]
    public void A_caption_takes_the_case_that_it_asks_for(TextCaseFormat format, string cased) => Assert.Equal(
        cased, TextUtility.GetNonWrappedVisualStringFromBdiString("a. bus STOP", rightToLeft: true, format, CultureInfo.InvariantCulture));

    [Theory]
    [InlineData("a b\u00A0c\nd", "abc")]
    [InlineData(" a\t", "a")]
    public void A_text_is_closed_up_and_cut(string text, string shortened) =>
        Assert.Equal(shortened, TextUtility.Truncate(TextUtility.RemoveWhitespaces(text), 3));

    [Theory]
    [InlineData("abc \u05D0", true)]
    [InlineData("\u200F", true)]
    [InlineData("\U0001F600\U00010800", true)]
    [InlineData("abc\u200E \u0660", false)]
    public void Right_to_left_letters_are_found(string text, bool found) =>
        Assert.Equal(found, TextUtility.IsAnyCharacterRightToLeft(text));

    [Theory]
    [InlineData("0z", "10")]
    [InlineData("9", "A")]
    [InlineData("zz", "000")]
    public void Identifiers_count_up_in_base_62(string previous, string next) => Assert.Equal(next, SimpleGuid.NextGuid(previous));

    [Theory]
    [InlineData("", "00")]
    [InlineData("z", "00")]
    [InlineData("Az", "B0")]
    [InlineData("zz", null)]
    public void Identifiers_of_a_fixed_length_come_to_an_end(string previous, string? next)
    {
        string? found = null;
        var failure = Record.Exception(() => found = SimpleGuid.NextGuidOfLength(previous, 2));

        Assert.Equal((next, next is null), (found, failure is InvalidOperationException));
    }

    [Fact]
    public void A_new_identifier_is_drawn_from_the_same_62_signs() => Assert.Matches("^[0-9A-Za-z]{40}$", SimpleGuid.NewGuid(40));

    [Fact]
    public void A_system_error_and_its_result_code_are_converted_both_ways()
    {
        const int sharingViolation = unchecked((int)0x80070020);

        Assert.Equal(sharingViolation, FileUtility.GetHResultFromErrorCode(32));
        Assert.Equal(32, FileUtility.GetErrorCodeFromHresult(sharingViolation));
    }

    [Fact]
    public void Sequences_have_short_ways()
    {
        Assert.Equal(["one", "three"], ExtensionMethods.DistinctBy(["one", "two", "three"], word => word.Length));
        Assert.Equal((3, 0), (ExtensionMethods.Last<int>([1, 2, 3]), ExtensionMethods.Last<int>([])));
        Assert.Equal([7], 7.Yield());
    }

    [Fact]
    public void A_branch_is_searched_down_to_its_first_component()
    {
        using var game = FrameworkRun.Start();
        var room = new SceneObject("Room").Add<UiRect>();
        var shelf = Below(room, "Shelf").Placement;
        var onShelf = Below(shelf, "Lamp").Add<OpacityGroup>();
        var onFloor = Below(room, "Lamp").Add<OpacityGroup>();
        Below(onFloor, "Bulb").Add<OpacityGroup>();

        Assert.Equal([onShelf, onFloor], room.GetFirstComponents<OpacityGroup>());

        static SceneObject Below(Component parent, string name)
        {
            var child = new SceneObject(name);
            child.Placement.SetParent(parent.Placement);
            return child;
        }
    }

    [Theory]
    [InlineData("/data/a.txt", "file:///data/a.txt")]
    [InlineData("jar:file:///a.apk!/assets/a.txt", "jar:file:///a.apk!/assets/a.txt")]
    public void A_plain_path_becomes_an_address(string path, string address) => Assert.Equal(address, FileUtility.FixPathFileProtocol(path));

    [Fact]
    public void A_package_may_name_neither_its_platform_nor_its_modules()
    {
        using var game = FrameworkRun.Start();

        Assert.Equal((Platform.MissingPlatformFile, "Unknown"), (Platform.Current, Platform.CurrentPlatformName));
        Assert.Empty(CoreModuleInfo.Modules);
        Assert.Single(game.Lines("[CoreModuleInfo] Could not load resource Core/CoreModuleVersions"));
    }

    [Fact]
    public void A_validator_sees_the_nodes_in_use_behind_all_other_assets()
    {
        using var game = FrameworkRun.Start();
        var (node, unused, asset) = (new DiagnosticsConfig(), new DiagnosticsConfig(), new NotificationDatabase());

        var context = new ValidationContext([unused, asset, null], [node]);

        Assert.Equal([asset, null, node], context.ScriptableObjectsForValidation);
    }

    [Theory]
    [InlineData("2.3.1.0.7/beta", "2.3.1.0")]
    [InlineData("abc", "0.0.0")]
    public void A_module_version_is_cut_to_four_numbers(string text, string version) =>
        Assert.Equal(version, new CoreModuleData { version = text }.Version.ToString());

    [Fact]
    public void Files_are_never_moved_over_others_nor_written_into_the_package()
    {
        const TargetDirectory cache = TargetDirectory.Cache;
        using var game = FrameworkRun.Start();
        FileUtility.WriteTextFile("deep/a.txt", "abc", cache);
        FileUtility.WriteTextFileAsync("b.txt", "b", cache);
        game.Step();

        Assert.False(FileUtility.MoveFile("deep/a.txt", "b.txt", cache));
        Assert.False(FileUtility.WriteTextFile("a.txt", "a", TargetDirectory.StreamingAssets));
        Assert.True(FileUtility.MoveFile("deep/a.txt", "other/a.txt", cache));
        Assert.Null(FileUtility.ReadTextFile("deep/a.txt", cache));
        Assert.Equal("900150983cd24fb0d6963f7d28e17f72", CryptographyUtility.MD5(FileUtility.ReadBinaryFile("other/a.txt", cache) ?? []));
        Assert.Equal(2, game.Errors.Count);
    }

    [Fact]
    public void A_folder_goes_with_all_that_it_holds()
    {
        const TargetDirectory cache = TargetDirectory.Cache;
        using var game = FrameworkRun.Start();
        var inner = FileUtility.CombinePath("outer", null, "inner/", "deep");
        Assert.Equal("outer/inner/deep", inner);

        Assert.True(FileUtility.CreateDirectory(inner, cache));
        Assert.True(FileUtility.DeleteDirectory("outer", cache));

        Assert.False(FileUtility.DirectoryExists(inner, cache));
    }

    [Fact]
    public void A_shuffle_loses_no_card()
    {
        using var game = FrameworkRun.Start();
        var cards = Enumerable.Range(0, 40).ToList();

        cards.Shuffle();

        Assert.NotEqual(Enumerable.Range(0, 40), cards);
        Assert.Equal(Enumerable.Range(0, 40), cards.Order());
        Assert.Contains(cards.PickRandom(), cards);
    }

    [Fact]
    public void A_file_in_use_reads_as_none()
    {
        const TargetDirectory cache = TargetDirectory.Cache;
        using var game = FrameworkRun.Start();
        using var holder = File.Open(FileUtility.GetGlobalPathToFile("a.txt", cache), FileMode.Create, FileAccess.Write, FileShare.None);

        Assert.Null(FileUtility.ReadTextFile("a.txt", cache));
        Assert.Null(FileUtility.ReadBinaryFile("a.txt", cache));
    }

    [Fact]
    public void Streaming_assets_of_a_split_install_are_read_from_its_base_package()
    {
        const TargetDirectory assets = TargetDirectory.StreamingAssets;
        using var game = FrameworkRun.Start();
        using var install = new Engine.Testing.TemporaryFolder();
        using (var package = ZipFile.Open(Path.Combine(install.Path, "base.apk"), ZipArchiveMode.Create))
        {
            using var entry = package.CreateEntry("assets/notes/a.txt").Open();
            entry.Write("a\r\nb"u8);
        }

        Kestrum.Vantry.Application.DataPath = Path.Combine(install.Path, "split_config.arm64.apk");

        Assert.Equal("a\nb\n", FileUtility.ReadTextFile("notes/a.txt", assets));
        Assert.Equal("a\r\nb"u8.ToArray(), FileUtility.ReadBinaryFile("notes/a.txt", assets));
        Assert.Equal((true, false), (FileUtility.FileExists("notes/a.txt", assets), FileUtility.FileExists("notes/b.txt", assets)));
    }

    [Fact]
    public void A_batch_of_edits_puts_a_text_together_once()
    {
        var (text, updates) = (new LocalizedText(), 0);
        text.ValueUpdated += () => updates++;

        text.BeginBatchEdit();
        text.SetText("{0} of {1}");
        text.SetParameter(1, "ten");
        text.SetParameter(0, "one");
        text.EndBatchEdit();

        Assert.Equal(("one of ten", 1), (text.Value, updates));
    }

    [Theory]
    [InlineData("first", "1")]
    [InlineData("third", "")]
    [InlineData("unknown", "")]
    public void A_spreadsheet_without_an_identifier_has_an_empty_one(string preferred, string identifier) => Assert.Equal(
        identifier,
        new GoogleSheetsCache { sheetsNames = ["first", "second", "third"], sheetsGuids = ["1", "2"], preferredSheet = preferred }
            .PreferredSheetGuid);

    [Fact]
    public void A_bubble_keeps_its_narrow_sides()
    {
        using var game = FrameworkRun.Start();
        var bubble = new Element().MakeElementBubble();
        var note = bubble.AddLabelSmall("note");
        Assert.Equal(new Edges(5f, 4f, 5f, 4f), bubble.Style.Padding);
        Assert.Equal((bubble, 10f, 4f), (note.Parent, note.Style.FontSize, note.Style.PaddingLeft));
        Assert.Equal(new Edges(2f), note.SetBorder(2).Style.BorderWidth);
    }
}
