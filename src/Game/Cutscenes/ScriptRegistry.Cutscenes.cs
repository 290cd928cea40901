using Game.Cutscenes;

namespace Game.Shell;

public sealed partial class ScriptRegistry
{
    public required CutSceneManager cutSceneManager;
    public required GameOverScreen gameOverScreen;
    public required VirtualCamera gameCam;

    /// <summary>Holds the people that a day can put into the street.</summary>
    public required Placement NpcParent;
}
