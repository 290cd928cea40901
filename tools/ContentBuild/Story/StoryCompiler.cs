using Engine.Conversations;

namespace ContentBuild.Story;

/// <summary>Reads, dresses and checks screenplays. content/story/README.md has the grammar.</summary>
internal sealed class StoryCompiler(StoryContract contract)
{
    private readonly LuaSyntax _lua = new();

    /// <summary>The screenplay is none when it could not be read to its end; with any fault, it must not be exported.</summary>
    public (Screenplay? Play, List<ScriptFault> Faults) Compile(string name, string text)
    {
        try
        {
            var play = ScreenplayReader.Read(name, text, contract);
            Dressing.Apply(play, contract);
            return (play, ScreenplayChecks.Run(play, _lua));
        }
        catch (ScriptException failure)
        {
            return (null, [failure.Fault]);
        }
    }
}
