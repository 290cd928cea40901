namespace Game.Cutscenes;

/// <summary>Shows its children while a flag of the story is set: for a thing in the picture that depends on an answer.</summary>
public sealed class ShownIf : Component
{
    /// <summary>As the screenplay's "set" names it.</summary>
    public string flag = "";

    protected override void OnEnabled() => Apply();

    protected override void OnFrame() => Apply();

    private void Apply()
    {
        var isShown = Dialogue.Variables.GetInt(flag) == 1;
        for (var i = 0; i < Placement.Children.Count; i++)
        {
            Placement.Children[i].Owner.ActiveSelf = isShown;
        }
    }
}
