using Game.Base.Saves;

namespace Game.Content.Stories;

/// <summary>Where each story's day files lie on the server.</summary>
public sealed class RuravRCList
{
    [Items]
    public List<RuravRC> ruravListRC = [];
}

/// <summary>One story and the address of its folder, to which a conversation's title and ".json" are appended.</summary>
public sealed class RuravRC
{
    public Rurav rurav;
    public string ruravPath = "";
}
