using Kestrum.TesterGui;
using Kestrum.Utility;

namespace Kestrum.Advertisements.Panels;

/// <summary>The overlay's panel in which a tester drives every ad unit, and each of its providers, by hand.</summary>
public sealed class AdvertisementsFoldout : ITesterGUIFoldout
{
    public string Name => "Advertisements Tester";

    public void FillContent(IElementFactory factory)
    {
        factory.AddLabel("Available ad units:");
        foreach (var unit in AdvertisementsService.GetAdResultTypes())
        {
            var type = typeof(AdvertisementsControllerFoldout<>).MakeGenericType(unit);
            if (ReflectionUtility.CreateInstance(type, factory, AdvertisementsExtensions.GetAdUnitName(unit)) is IGetVisualElement panel)
            {
                factory.Add(panel.GetVisualElement());
            }
        }
    }
}
