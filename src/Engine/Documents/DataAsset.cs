namespace Engine.Documents;

/// <summary>A typed record that an <c>&lt;asset&gt;</c> document fills. Changes at run time are never written back.</summary>
public abstract class DataAsset : Asset
{
    /// <summary>Keeps the document in memory, so that its address gives this instance for as long as anyone holds it.</summary>
    internal Document? Origin { get; set; }

    /// <summary>Called once when a document has filled the fields.</summary>
    protected internal virtual void OnLoaded()
    {
    }
}
