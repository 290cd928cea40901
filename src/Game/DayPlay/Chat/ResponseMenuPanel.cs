namespace Game.DayPlay.Chat;

/// <summary>The choice menu at the end of the chat. It fades in while the list makes room for it.</summary>
[Needs(typeof(OpacityGroup))]
public sealed class ResponseMenuPanel : ChoiceMenu
{
    private const float FadeSeconds = 0.3f;

    /// <summary>The answers take no taps.</summary>
    internal bool IsLocked { set => Group.Interactable = !value; }

    private OpacityGroup Group => Owner.Require<OpacityGroup>();

    public override void ShowResponses(Response[] responses)
    {
        base.ShowResponses(responses);
        Tweens.Kill(Group);
        Group.Opacity = 0f;
        Group.TweenOpacity(1f, FadeSeconds).Ease(Ease.InQuad).Clock(ClockKind.Real);

        EngineLog.Info("Testing Filed called");
        foreach (var response in responses)
        {
            EngineLog.Info($"Testing Filed : {response.Destination.Fields.Flag("RV_BTN")}");
        }
    }
}
