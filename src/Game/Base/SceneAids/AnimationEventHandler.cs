namespace Game.Base.SceneAids;

/// <summary>Turns a named event of an animation clip into calls that the scene binds.</summary>
public sealed class AnimationEventHandler : Component
{
    public AnimationEvent[] animationEvents = [];

    public void ExecuteEvent(string name) => Array.Find(animationEvents, entry => entry.name == name)?.VantryEvent.Invoke();

    public sealed class AnimationEvent
    {
        public string name = "";
        public BoundEvent VantryEvent = new();
    }
}
