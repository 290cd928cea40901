namespace Game.Content.Downloads;

/// <summary>A small bar with a line of text, for downloads that don't take the whole screen, such as a language's font.</summary>
public sealed class DownloadScreen : Component
{
    public required SceneObject downloadScreen_Obj;
    public required Label download_Text;
    public required Picture fill_Image;

    public void SetActive(bool show) => downloadScreen_Obj.SetActive(show);

    /// <param name="value">0 to 1.</param>
    public void SetProgressValue(float value) => fill_Image.FillAmount = value;

    public void SetText(string text) => download_Text.Text = text;

    protected override void OnWake() => SetProgressValue(0f);
}
