namespace Game.Base.Panels;

public enum PopUpType
{
    Alert = 0,

    /// <summary>Without a button.</summary>
    Blank = 1,
}

/// <summary>The words and the button of the alert.</summary>
public sealed class Popup : Component
{
    public required Label descriptionTxt;

    /// <summary>Its parent is the button.</summary>
    public required Label btnTxt;

    [NotAuthored]
    public PopUpType Type
    {
        get;
        set
        {
            field = value;
            btnTxt.Placement.Parent.Alive()?.Owner.SetActive(value != PopUpType.Blank);
        }
    }

    [NotAuthored]
    public string Description
    {
        get => descriptionTxt.Text;
        set => descriptionTxt.Text = value;
    }

    [NotAuthored]
    public string BtnTitle
    {
        get => btnTxt.Text;
        set => btnTxt.Text = value;
    }
}
