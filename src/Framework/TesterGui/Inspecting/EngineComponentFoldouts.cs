using System.Numerics;
using Engine.Rendering;
using Engine.Sound;
using Engine.Ui.Painting;

namespace Kestrum.TesterGui;

/// <summary>The sliders' ranges lie around the values at the moment when the section is built.</summary>
[ComponentFoldout(typeof(Placement), overridable: true)]
public sealed class TransformComponentFoldout : IComponentFoldout
{
    private const string Axes = "XYZ";
    private const float Reach = 2f;

    public void FillComponent(IElementFactory factory, Component component)
    {
        var place = (Placement)component;
        foreach (var (axis, name) in Axes.Index())
        {
            var scale = place.LocalScale[axis];
            factory.AddSlider($"Scale {name}", scale / Reach, scale * Reach, scale, value =>
                place.LocalScale = place.LocalScale.WithElement(axis, value));
        }

        foreach (var (axis, name) in Axes.Index())
        {
            var at = place.LocalPosition[axis];
            factory.AddSlider($"Pos {name}", at - Reach, at + Reach, at, value =>
                place.LocalPosition = place.LocalPosition.WithElement(axis, value));
        }

        factory.AddVectorField("Rotation", () => place.LocalEuler, degrees => place.LocalEuler = degrees);
    }
}

[ComponentFoldout(typeof(Camera), overridable: true)]
public sealed class CameraFoldout : IComponentFoldout
{
    public void FillComponent(IElementFactory factory, Component component)
    {
        var camera = (Camera)component;
        factory.AddLabel("Camera");
        factory.AddSlider("Fov", 0f, 360f, camera.FieldOfView, degrees => camera.FieldOfView = degrees);

        // The two ranges don't meet, so that no pair of values leaves the camera without depth.
        factory.AddNumberField("Near", 0.01f, 5f, () => camera.Near, metres => camera.Near = metres);
        factory.AddNumberField("Far", 6f, 5000f, () => camera.Far, metres => camera.Far = metres);
    }
}

[ComponentFoldout(typeof(Light), overridable: true)]
public sealed class LightFoldout : IComponentFoldout
{
    public void FillComponent(IElementFactory factory, Component component)
    {
        var light = (Light)component;
        factory.AddToggle("On", light.On, isOn => light.On = isOn);
        factory.AddSlider("Intensity", 0f, MathF.Max(4f, light.Intensity * 2f), light.Intensity, value => light.Intensity = value);
        factory.AddSlider("Range", 0.1f, MathF.Max(12f, light.Range * 2f), light.Range, metres => light.Range = metres);
        factory.AddColourField("Colour", () => light.Colour, colour => light.Colour = colour);
    }
}

[ComponentFoldout(typeof(SoundSource), overridable: true)]
public sealed class SoundSourceFoldout : IComponentFoldout
{
    public void FillComponent(IElementFactory factory, Component component)
    {
        var source = (SoundSource)component;
        factory.AddValueLabel("Clip", source.Clip.Alive()?.Name);
        factory.AddSlider("Volume", 0f, 1f, source.Volume, value => source.Volume = value);
        factory.AddSlider("Pitch", 0.25f, 3f, source.Pitch, value => source.Pitch = value);
        factory.AddToggle("Mute", source.Mute, isMute => source.Mute = isMute);
        factory.AddToggle("Loop", source.Loop, loops => source.Loop = loops);
    }
}

[ComponentFoldout(typeof(Picture), overridable: true)]
public sealed class PictureFoldout : IComponentFoldout
{
    public void FillComponent(IElementFactory factory, Component component)
    {
        var picture = (Picture)component;
        factory.AddValueLabel("Sprite", picture.Sprite.Alive()?.Name);
        factory.AddColourField("Colour", () => picture.Colour, colour => picture.Colour = colour);
        factory.AddSlider("Fill amount", 0f, 1f, picture.FillAmount, share => picture.FillAmount = share);
        factory.AddToggle("Catches the pointer", picture.CatchesPointer, catches => picture.CatchesPointer = catches);
    }
}
