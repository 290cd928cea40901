/*
 * Builds the paths of design events from the selected story and its day, and sends them.
 * SetRuravEnum caches the story, at the first frame and on each change of selection, and the
 * senders at the end of the class decide which form goes out. The first frame also registers five
 * methods by name with Lua for the dialogue scripts, and OnDisabled removes them. Level reports go
 * through Progress, which keeps an argument error from reaching the caller.
 */
using Game.Base.Saves;
using Game.Content.Stories;
using Game.Shell;
using Game.Shell.Restart;
using static Game.Analytics.GameAnalyticsController.LevelBasedProgressionRelated;
using static Game.Analytics.GameAnalyticsController.Miscellaneous;

namespace Game.Analytics;

/// <summary>
/// Design events that name the story and its day, for game code and for dialogue scripts. The main story's also go out in their
/// older form, without the story.
/// </summary>
public sealed class AnalyticsEvents : Component
{
    /// <summary>
    /// Must name the same methods that OnFirstFrame registers: OnDisabled goes by this list, and a
    /// name left out would stay registered with this instance.
    /// </summary>
    private static readonly string[] Functions =
        [nameof(DayEvents), nameof(DayChoicesEvents), nameof(DayMinigameEvents), nameof(DayChoiceGroupStart), nameof(DayChoiceGroupEnd)];

    private Rurav _rurav;
    private string _currentRuravId = "";
    /// <summary>
    /// Number of the next line, from 1. It goes up with each DayEvents call until ResetEventCount.
    /// </summary>
    private int _count = 1;

    /// <summary>For code that runs inside the main scene.</summary>
    public static AnalyticsEvents instance =>
        Singleton.Of<AnalyticsEvents>() ?? throw new InvalidOperationException("The main scene is not loaded.");

    private static int Day => RuravPlayerPrefs.CurrentDay;

    private static string Level => EventTexts.Level(Day);

    /// <summary>
    /// The id and the enum value are read together so that an event's path and the main-story check
    /// speak of the same story. Without an App the id is empty.
    /// </summary>
    public void SetRuravEnum()
    {
        _currentRuravId = App.GetInstance()?.gameSO.RuravID ?? "";
        _rurav = RuravPlayerPrefs.SelectedRurav;
    }

    /// <summary>Numbers the day's lines as the player gets to them.</summary>
    public void DayEvents()
    {
        // Built before the count goes up, so the first line is nextbutton_1 and both events below
        // carry the same number.
        var button = Invariant($"nextbutton_{_count}");
        _count++;
        SendForMainStory($"{Level}:{button}");
        // On day 3 the first line of the main story goes out as "rurav:<id>:day3:nextbutton_1",
        // besides the older form that starts with Level. Other stories send one event, with Level
        // in place of day3.
        SendWithStory(_rurav.IsMain() ? Invariant($"day{Day}:{button}") : $"{Level}:{button}");
    }

    /// <summary>Older day files still call it.</summary>
    public void DayChoicesEvents(string choiceCount, string selectedCount)
    {
    }

    public void DayMinigameEvents(string minigame) => RuravUniqueEvent($"{Level}:{minigame}");

    public void DayChoiceGroupStart(string groupId) => SendChoiceGroup($"choicegroup{groupId}_start");

    public void DayChoiceGroupEnd(string groupId) => SendChoiceGroup($"choicegroup{groupId}_end");

    public void ResetEventCount() => _count = 1;

    public void OnLevelStart() => Progress(() => LogLevelStartEventWithTime(Day, _currentRuravId, _rurav));

    /// <summary>Reports the level that was started last, whatever the day.</summary>
    public void OnLevelEndSuccess(int day) => Progress(() => LogLevelEndEventWithTime(levelProgressTimeData, _currentRuravId, _rurav));

    /// <summary>
    /// The day passes through ResetGame.CountedOn first, so the reported level can differ from the
    /// argument.
    /// </summary>
    public void OnLevelEndFail(int day) => Progress(() => LogLevelFailEvent(ResetGame.CountedOn(day), _currentRuravId, _rurav));

    public void RuravUniqueEvent(string eventName)
    {
        SendForMainStory(eventName);
        SendWithStory(eventName);
    }

    /// <summary>
    /// Puts the day first, as in "day5:name", where RuravEventWithDay gives "name:day5". Neither
    /// sends the older form.
    /// </summary>
    public void RuravUniqueEventWithDay(int day, string eventName) => SendForAStory(Invariant($"day{day}:{eventName}"));

    public void RuravEventWithDay(int day, string eventName) => SendForAStory(Invariant($"{eventName}:day{day}"));

    public void UniqueEvent(string eventName) => NewDesignEvent(eventName);

    protected override void OnWake()
    {
        Singleton.Set(this);
        RuravSelection.OnRuravChange += SetRuravEnum;
    }

    protected override void OnFirstFrame()
    {
        SetRuravEnum();
        Lua.Register(nameof(DayEvents), DayEvents);
        Lua.Register(nameof(DayChoicesEvents), DayChoicesEvents);
        Lua.Register(nameof(DayMinigameEvents), DayMinigameEvents);
        Lua.Register(nameof(DayChoiceGroupStart), DayChoiceGroupStart);
        Lua.Register(nameof(DayChoiceGroupEnd), DayChoiceGroupEnd);
    }

    protected override void OnDisabled()
    {
        // Lua and the static event would otherwise go on calling an instance whose scene has gone.
        Array.ForEach(Functions, Lua.Unregister);
        RuravSelection.OnRuravChange -= SetRuravEnum;
    }

    // A level that can't be reported must not cut the day's start or its card short.
    private static void Progress(Action report)
    {
        try
        {
            report();
        }
        catch (ArgumentException failure)
        {
            EngineLog.Warning(failure.Message);
        }
    }

    private void SendChoiceGroup(string step)
    {
        // The two forms differ: the older one writes the day as a number, the one with the story
        // uses Level.
        SendForMainStory(Invariant($"day{Day}:{step}"));
        SendWithStory($"{Level}:{step}");
    }

    private void SendWithStory(string path) => NewDesignEvent($"rurav:{_currentRuravId}:{path}");

    private void SendForAStory(string path)
    {
        // With no story selected the path would name none, so nothing is sent.
        if (_rurav != Rurav.None)
        {
            SendWithStory(path);
        }
    }

    private void SendForMainStory(string path)
    {
        if (_rurav.IsMain())
        {
            NewDesignEvent(path);
        }
    }
}
