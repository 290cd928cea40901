namespace Game.Character.Outfits;

/// <summary>The closet's page, which is built when it is first opened.</summary>
public sealed class ClosetView : Component
{
    public required OutfitButtonUI outfitButtonUIPrefab;
    public required Placement contentParent;
    public required ScrollView list;
    public required FittingRoom room;
    public required CharacterCustomizerController characterCustomizer;

    /// <summary>"Choose Your Hero", over the list.</summary>
    public required SceneObject heroSheet;

    public void Enter()
    {
        room.Show(true);
        list.VerticalPosition = 1f;
    }

    public void Leave()
    {
        room.Show(false);
        heroSheet.SetActive(false);
    }

    public void TryOn(ClothingItem item)
    {
        characterCustomizer.Preview(item);
        room.ShowOff();
    }
}
