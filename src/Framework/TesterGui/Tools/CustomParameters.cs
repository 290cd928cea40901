using System.Numerics;

namespace Kestrum.TesterGui;

/// <summary>A number of a scene component that testers may tune while the game runs.</summary>
public interface ICustomParameter
{
    string ParameterName { get; }

    float Value { get; set; }

    /// <summary>X is the lowest value, Y the highest.</summary>
    Vector2 Range { get; }

    /// <summary>A component has this member and the next by itself.</summary>
    SceneObject Owner { get; }

    string Name { get; }
}

/// <summary>A slider for each <see cref="ICustomParameter"/> on an active object. Without any, the panel hides itself.</summary>
[DefaultVisibility(false)]
public sealed class CustomParameters : ITesterGUIFoldout
{
    public string Name => "Custom Params";

    public void FillContent(IElementFactory factory)
    {
        var parameters = Finder.All<ICustomParameter>();
        if (parameters.Count == 0)
        {
            factory.AddLabel("No custom parameter listeners found \n Add ParameterReceiver to the scene");
            factory.Content.Style.Displayed = false;
        }

        foreach (var parameter in parameters)
        {
            var range = parameter.Range;
            factory.AddLabel($"[{parameter.Owner.Name}] {parameter.ParameterName}");
            factory.AddSlider("", range.X, range.Y, MathF.Min(parameter.Value, range.Y), value => parameter.Value = value);
        }
    }
}
