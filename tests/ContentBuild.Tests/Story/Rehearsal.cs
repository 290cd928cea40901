using ContentBuild.Story;
using Engine.Conversations;
using Engine.Documents;
using Engine.Objects;
using Engine.Serialisation;
using Engine.Testing;
using Game.DayPlay.Import;

namespace ContentBuild.Tests.Story;

/// <summary>The project's screenplays, compiled once, with every call turned to the <see cref="Rehearsal"/>'s stage hand.</summary>
internal static class Scripts
{
    private static readonly string Folder = Path.Combine(ProjectFolders.Content, "story");

    public static StoryContract Contract { get; } = StoryContract.Parse(File.ReadAllText(Path.Combine(Folder, "contract.json")));

    /// <summary>The text of each day file, by the day's name in the contract.</summary>
    public static Dictionary<string, string> DayFiles { get; } = Compile(new StoryCompiler(Contract));

    private static Dictionary<string, string> Compile(StoryCompiler compiler) => Contract.Days.Keys.ToDictionary(name => name, name =>
    {
        var (story, title) = name.Split('/') is [var side, var day] ? (side, day) : (Contract.Main, name);
        var (play, faults) = compiler.Compile(name, File.ReadAllText(Path.Combine(Folder, story, $"{title.ToLowerInvariant()}.chat")));
        Assert.Empty(faults);
        var file = DayExport.DayFile(play!); // There is one whenever there is no fault.
        foreach (var call in file.sceneEvents!.SelectMany(sceneEvent => sceneEvent!.onExecuteCalls!).OfType<ExportedPersistentCall>())
        {
            var argument = call.argumentMode switch
            {
                "3" => $"{call.argumentInt}",
                "6" => call.argumentBool ? "true" : "false",
                _ => call.argumentString,
            };
            call.argumentString = $"{call.methodName} {argument}".TrimEnd();
            call.argumentMode = "5";
            call.targetType = nameof(Rehearsal.StageHand);
            call.targetName = "Stage";
            call.methodName = nameof(Rehearsal.StageHand.Run);
        }

        return Json.Write(file);
    });
}

/// <summary>
/// Plays days on the real import and runner, without scenes: hooks do to the conversation what the contract says of them.
/// </summary>
internal sealed class Rehearsal : IDisposable
{
    private readonly GameHarness _game = GameHarness.Start(new() { Assemblies = [typeof(Rehearsal).Assembly], RunsStartStages = false });
    private readonly Dictionary<string, DialogueDatabase> _days = [];
    private DayContract _day = new();
    private bool _hooksMove;
    private bool _hasEnded;

    public Rehearsal()
    {
        new SceneObject("Stage").Add<StageHand>().Called = RunHook;
        Lua.Register("PlayClip", (string clip) => Called?.Invoke($"PlayClip {clip}"));
        Lua.Register("SetDogName", (double dog) => Called?.Invoke($"SetDogName {dog}"));
        Lua.Register("DayEvents", () => { });
        Lua.Register("DayMinigameEvents", (string minigame) => { });
        Lua.Register("DayChoiceGroupStart", (string group) => { });
        Lua.Register("DayChoiceGroupEnd", (string group) => { });
        Lua.Register("DayEnd", () =>
        {
            _hasEnded = true;
            Called?.Invoke("DayEnd");
        });
    }

    public event Action<string>? Called;

    public IEnumerable<Engine.Runtime.LogLine> Complaints => _game.Log.Where(line => line.Kind != Engine.Runtime.LogKind.Log);

    public void Dispose() => _game.Dispose();

    /// <summary>Plays the day to its end, and gives its conversation and the entries that were shown.</summary>
    /// <param name="name">The day's name in the contract.</param>
    /// <param name="hooksMove">Off: the day's handler does nothing, as if it were missing, and the text goes on by its links.</param>
    /// <param name="pick">Given the number of answers, the one to take.</param>
    public (Conversation Conversation, HashSet<DialogueEntry> Shown) Play(string name, bool hooksMove, Func<int, int> pick)
    {
        _day = Scripts.Contract.Days[name];
        _hooksMove = hooksMove;
        _hasEnded = false;
        var database = Load(name);
        var shown = new HashSet<DialogueEntry>();
        Dialogue.AddDatabase(database);
        Dialogue.Start(database.Conversations[0].Title, entryId: _day.Start);
        for (var taps = 0; !_hasEnded; taps++)
        {
            var state = Dialogue.CurrentState ?? throw new HarnessException($"{name} stops before its end.");
            Assert.True(taps < 3000, $"{name} does not end.");
            shown.Add(state.Line.Entry);
            if (Dialogue.IsMenuOpen)
            {
                Dialogue.Choose(state.Responses[pick(state.Responses.Length)]);
            }
            else
            {
                Dialogue.Continue();
            }
        }

        Dialogue.StopAll();
        Dialogue.RemoveDatabase(database);
        _game.Step();
        return (database.Conversations[0], shown);
    }

    private DialogueDatabase Load(string name)
    {
        if (!_days.TryGetValue(name, out var database))
        {
            _days[name] = database = DayExport.Packaged(new(), Scripts.Contract).ToDatabase();
            DialogueHelper.ExecuteImport(database, Scripts.DayFiles[name]);
        }

        return database;
    }

    private void RunHook(string call)
    {
        if (call is not ("CutScene_hideEllipsis" or "ResetAnalyticsCounter"))
        {
            Called?.Invoke(call);
        }

        if (_hooksMove && _day.Hooks.GetValueOrDefault(call)?.To is { } entry)
        {
            Dialogue.StopAll();
            Dialogue.Start(Dialogue.LastConversationTitle, entryId: entry);
        }
    }

    internal sealed class StageHand : Component
    {
        [NotAuthored]
        public Action<string>? Called { get; set; }

        [ContentHook]
        public void Run(string call) => Called?.Invoke(call);
    }
}
