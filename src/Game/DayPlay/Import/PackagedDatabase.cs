namespace Game.DayPlay.Import;

/// <summary>
/// A day as it ships with the game, in a ".dialogue" file: the server's format, and besides it the cast and the variables.
/// </summary>
public sealed class PackagedDatabase : ExportedDatabase
{
    public const string Extension = ".dialogue";

    public PackagedActor[] actors = [];
    public ExportedField[] variables = [];

    /// <summary>Its scene events stay with the database, so the day plays without a server and on any thread's load.</summary>
    public DialogueDatabase ToDatabase()
    {
        var database = new DialogueDatabase { Actors = [.. actors.Select(actor => actor.ToActor())] };
        ConversationImport.SetFields(database.Variables, variables);
        foreach (var conversation in (conversations ?? []).Select(ConversationImport.Required))
        {
            ConversationImport.Merge(database, conversation);
        }

        database.SceneEvents.AddRange(DialogueHelper.SceneEventsOf(this, isTaken: _ => false));
        return database;
    }

    [AssetImporter(Extension)]
    private sealed class Importer : IAssetImporter
    {
        public Asset Import(AssetFile file) =>
            Json.Read<PackagedDatabase>(new TextAsset(file.ReadAllBytes()).Text)?.ToDatabase()
                ?? throw new InvalidDataException("It is empty.");
    }
}

public sealed class PackagedActor
{
    public int id;
    public string name = "";

    /// <summary>Asset addresses; the first is the default.</summary>
    public string[] portraits = [];
    public ExportedField[] fields = [];

    internal Actor ToActor()
    {
        var actor = Actor.Named(id, name);
        actor.Portraits.AddRange(portraits);
        ConversationImport.SetFields(actor.Fields, fields);
        return actor;
    }
}
