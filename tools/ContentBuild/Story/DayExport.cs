/*
 * Turns the beats of a screenplay into flat records: one conversation whose entries link to each
 * other by id, and a scene event for each beat that has calls. DayFile builds both, and Packaged
 * adds the cast and the starting variables to its result. An entry finds its calls through the key
 * from EventKey, which both sides work out from the same beat. Ids must be given beforehand: a
 * beat without one is written as 0, which is the root's id.
 */
using System.Globalization;
using Engine.Conversations;
using Game.DayPlay.Import;
using static Game.DayPlay.Import.EntryFields;

namespace ContentBuild.Story;

/// <summary>Writes a dressed screenplay as the records of a day file.</summary>
internal static class DayExport
{
    private const int NodesInRow = 8;

    /// <summary>The file that the server hands out.</summary>
    public static ExportedDatabase DayFile(Screenplay play)
    {
        // The first actor named becomes actor 1 in an empty database, and actor 1 never gets a bubble: it must be the stage.
        var root = new Beat(0, "", Beat.Stage) { Id = 0, Text = "START", Links = { play.Start } };
        // The root goes in first, at row 0, which is what marks it as the root. Its only link
        // leads to the play's first beat.
        List<ExportedDialogueEntry> entries = [Entry(play, root, Beat.Narrator, row: 0)];
        var listener = Beat.Narrator;
        foreach (var beat in play.Beats)
        {
            // The hero speaks to whoever spoke last, leaving out the hero, the stage and the
            // narrator. If Ann speaks, then the narrator, then the hero, the hero's line goes to
            // Ann. Before anyone has spoken it goes to the narrator. All other beats are addressed
            // to the hero.
            listener = beat.Actor is Beat.Hero or Beat.Stage or Beat.Narrator ? listener : beat.Actor;
            entries.Add(Entry(play, beat, beat.Actor == Beat.Hero ? listener : Beat.Hero, entries.Count));
        }

        return new ExportedDatabase
        {
            conversations =
            [
                new()
                {
                    id = play.Day.Id,
                    title = play.Title,
                    description = play.Chapter,
                    actorName = Beat.Stage,
                    conversantName = Beat.Narrator,
                    dialogueEntries = [.. entries],
                },
            ],
            sceneEvents =
            [
                .. play.Beats.Where(beat => beat.Calls.Count > 0)
                    .Select(beat =>
                        new ExportedSceneEventData { guid = EventKey(play, beat), onExecuteCalls = [.. beat.Calls.Select(Call)] }),
            ],
        };
    }

    /// <summary>The day as it ships with the game: the same records, with the whole cast and the variables.</summary>
    public static PackagedDatabase Packaged(ExportedDatabase day, StoryContract contract) => new()
    {
        conversations = day.conversations,
        sceneEvents = day.sceneEvents,
        actors = [.. contract.Cast.Select(member => CastMember(member.Key, member.Value, contract))],
        variables = [.. contract.Start.Select(variable => Field(variable.Key, $"{variable.Value}", FieldType.Number))],
    };

    private static PackagedActor CastMember(string name, int id, StoryContract contract)
    {
        var portraits = contract.Portraits.GetValueOrDefault(name) ?? [];
        // With one portrait or none there is nothing to choose, so no season is written. Otherwise
        // the season's number is held to the number of portraits: with 3 portraits, a season at 5
        // gives 3.
        var seasons = portraits.Length > 1 ? contract.Seasons : [];
        return new PackagedActor
        {
            id = id,
            name = name,
            portraits = portraits,
            fields = [.. seasons.Select(season => Field(season.Key, $"{Math.Min(season.Value, portraits.Length)}", FieldType.Number))],
        };
    }

    /// <summary>
    /// The row is the entry's place in the whole list, from which its place on a grid follows.
    /// Entry 10 stands in column 2 of the second line, so x is 160 + 400 = 560 and y is 30 + 60 =
    /// 90.
    /// </summary>
    private static ExportedDialogueEntry Entry(Screenplay play, Beat beat, string conversant, int row) => new()
    {
        id = beat.Id.GetValueOrDefault(),
        actorName = beat.Actor,
        conversantName = conversant,
        dialogueText = beat.Text,
        menuText = beat.Button,
        sequence = "",
        conditionsString = beat.Condition,
        userScript = beat.Script,
        isRoot = row == 0,
        canvasX = 160 + (200 * (row % NodesInRow)),
        canvasY = 30 + (60 * (row / NodesInRow)),
        canvasWidth = 160,
        canvasHeight = 30,
        sceneEventGuid = beat.Calls.Count > 0 ? EventKey(play, beat) : "",
        onExecuteCalls = [],
        outgoingLinks =
        [
            .. beat.Links.Select(next => new ExportedLink
            {
                originConversationID = play.Day.Id,
                originDialogueID = beat.Id.GetValueOrDefault(),
                destinationConversationID = play.Day.Id,
                destinationDialogueID = next.Id.GetValueOrDefault(),
            }),
        ],
        customFields = [.. beat.Fields.Select(field => Field(field.Key, field.Value, TypeOf(field.Key)))],
    };

    // A running game keeps the first event of each key, so a changed call must make a new key.
    private static string EventKey(Screenplay play, Beat beat)
    {
        // Calls A with argument x and B with none, on beat 7 of a play named p, give p/7/A=x+B.
        var calls = beat.Calls.Select(call => call.Argument.Length > 0 ? $"{call.Method}={call.Argument}" : call.Method);
        return $"{play.Name}/{beat.Id}/{string.Join('+', calls)}";
    }

    /// <summary>
    /// Numbers and text go only into the slot that fits what the call takes; the other slots get 0
    /// or an empty text. Parsing ignores the machine's culture, so 1.5 reads the same everywhere,
    /// and an argument that is no number throws.
    /// </summary>
    private static ExportedPersistentCall Call(StageCall call) => new()
    {
        methodName = call.Method,
        targetType = call.Type,
        targetName = call.Object,
        targetAssetPath = "",
        argumentMode = call.Takes switch { "int" => "3", "float" => "4", "text" => "5", "flag" => "6", _ => "1" },
        argumentInt = call.Takes == "int" ? int.Parse(call.Argument, CultureInfo.InvariantCulture) : 0,
        argumentFloat = call.Takes == "float" ? float.Parse(call.Argument, CultureInfo.InvariantCulture) : 0,
        argumentString = call.Takes == "text" ? call.Argument : "",
        argumentBool = call.Argument == "true",
        argumentObjectType = "",
        argumentObjectName = "",
        argumentObjectAssetPath = "",
    };

    /// <summary>
    /// The prefix is tested first, so a field that begins with PaidBy is a Boolean even if
    /// LineReader would count it as a number.
    /// </summary>
    private static FieldType TypeOf(string field) =>
        field.StartsWith(PaidBy, StringComparison.Ordinal) ? FieldType.Boolean
        : LineReader.IsNumberField(field) ? FieldType.Number
        : FieldType.Text;

    /// <summary>
    /// The type is written as the name of its enum member, so renaming a member of FieldType
    /// changes the records.
    /// </summary>
    private static ExportedField Field(string title, string value, FieldType type) =>
        new() { title = title, value = value, type = type.ToString() };
}
