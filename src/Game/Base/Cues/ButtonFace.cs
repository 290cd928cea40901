namespace Game.Base.Cues;

/// <summary>One of the backgrounds between which code switches a button. It is drawn as a shape, and so is sharp at any size.</summary>
public sealed class ButtonFace
{
    public Colour face;
    public Band lip;
    public Band topLine;

    public void ShowOn(Picture? picture)
    {
        if (picture != null)
        {
            picture.Face = face;
            picture.Lip = lip;
            picture.TopLine = topLine;
        }
    }
}
