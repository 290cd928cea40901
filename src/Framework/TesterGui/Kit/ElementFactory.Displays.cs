using Engine.Hosting;
using Engine.Ui.Elements;
using Engine.Ui.Elements.Controls;

namespace Kestrum.TesterGui;

// Labels, buttons, sections, and the widgets that only show a value.
public partial class ElementFactory
{
    public LabelElement GetLabel(string label) => new(label) { Markup = true };

    public ButtonElement GetButton(string label, Action? callback) => new(label, callback);

    public Element GetRoundedBox() => new() { Class = UIStyles.roundedBox };

    public FoldoutElement GetSubFoldout(string name) => new(name) { Class = UIStyles.subFoldout };

    public FoldoutElement GetConfirmation(string foldoutName, Action? confirmed)
    {
        var foldout = GetSubFoldout(foldoutName);
        foldout.Content.AddClass("confirmation");
        this.AddButtonTo("Cancel", () => foldout.Value = false, foldout).AddClass(UIStyles.cancelButton);
        this.AddButtonTo("Confirm", confirmed, foldout).AddClass(UIStyles.confirmButton);
        return foldout;
    }

    public Element GetCopiableValue(string label, string? value) => GetValueLabel(label, value, copyable: true);

    public LabelElement GetValueLabel(string name) => new(name) { Class = UIStyles.valueDescriptionClass };

    public Element GetValueLabel(string label, string? value, bool copyable)
    {
        var box = new Element { Class = UIStyles.valueBoxClass };
        var row = box.Add(new Element { Style = { Direction = FlexDirection.Row } });
        row.Add(new LabelElement(label) { Class = UIStyles.dimText });
        box.Add(value is null ? GetValueLabel("no value") : new LabelElement(value));
        if (value is not null && copyable)
        {
            this.AddButtonTo("Copy", () => Clipboard.Text = value, row).AddClass(UIStyles.valueCopyClass);
        }

        return box;
    }

    public IBoolStatusDisplay GetBoolStatus(string name, bool value) => new BoolStatusDisplay(name, value);

    public IProgressBar GetProgressBar(string name) => new ProgressBar(this, name);

    public ILogFoldout GetLogFoldout(string name) => new LogFoldout(this, name, startOpen: false);
}
