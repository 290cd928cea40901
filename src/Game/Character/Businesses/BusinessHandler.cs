namespace Game.Character.Businesses;

// Stand-in
/// <summary>No business is run.</summary>
public sealed class BusinessHandler : Component
{
    /// <summary>A kind of business, of which the chat shows the icon.</summary>
    public sealed class BusinessType
    {
        public Sprite? businessIcon;
    }
}
