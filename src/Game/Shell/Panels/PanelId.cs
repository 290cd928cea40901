/*
 * Gathers the strings by which code finds panels, so that a lookup and the scene share one
 * spelling. The value is what has to match the scene, not the constant's name, and the two often
 * differ in wording, case or suffix. Renaming a constant is harmless to the scene, while changing
 * a value needs the panel renamed with it.
 */
namespace Game.Shell.Panels;

/// <summary>The panels that code looks up. The content build fails when the main scene lacks one.</summary>
public static class PanelId
{
    public const string AdvanceButton = "advanceButton";
    public const string BabyNameInput = "nameInput_baby";
    public const string Business = "Business";
    public const string BusinessPointer = "foodAnimatedPointer_business_unlock_03";
    public const string CharacterSelection = "characterSelection";
    public const string ChatContent = "chatContent";
    public const string CustomizationConfirmation = "customizationConfirmation";
    public const string DayCompleted = "dayCompleted";
    public const string DeliveriesPopup = "deliveriesCanvas_popup";
    public const string DeliveryMoveButton = "deliveryGameMoveButton";
    public const string DrawingArea = "drawingArea_canvas";
    public const string FinishCombat = "finishCombat";
    public const string Food = "Food";
    public const string FoodExitPointer = "foodAnimatedPointer_exitFoods";
    /// <summary>
    /// This value is also the beginning of BusinessPointer's and FoodExitPointer's values, so only
    /// a comparison of the whole name tells the three apart.
    /// </summary>
    public const string FoodPointer = "foodAnimatedPointer";
    public const string FoodSelect = "foodSelect";
    public const string GameOver = "gameOver";
    public const string Header = "header";
    public const string Keyboard = "Keyboard_02";
    public const string LoadingBar = "loadingBar";
    public const string NameInput = "nameInput";
    public const string OutfitPickUp = "OutfitPickUp";
    public const string OutfitSelect = "outfitSelect";
    public const string ScreenFade = "screenFade";
    public const string SettingsButton = "settings_button";
    public const string SoftMask = "softMask";
    /// <summary>
    /// BootPicture's cover is a separate reference and does not use this name.
    /// </summary>
    public const string StartupCover = "initializationCanvas";
    public const string SwipeHint = "swipeFTUE";
    public const string TextArea = "textArea";
    public const string VideoBlocker = "rvBlocker";
}
