using Game.Base.Back;

namespace Game.Shell.Pages;

/// <summary>
/// The studio's web site and mailbox exist only inside the game, so their links open here. A page is the texts "NAME.title" and
/// "NAME.text" of the table "Pages", where the name is the last word of the address's path, else the first of its host.
/// </summary>
public sealed class StudioPage : Component
{
    private const string Table = "Pages";

    public required LocalisedLabel title;
    public required LocalisedLabel text;
    public required PlainLabel address;

    public void Close() => Things.Destroy(Owner);

    protected override void OnEnabled() => BackButtonManager.Instance?.Register(Close);

    protected override void OnDisabled() => BackButtonManager.Instance?.UnRegister(Close);

    [RunAtStart(StartStage.BeforeFirstScene)]
    private static void TakeLinks() => Opener.OwnPages = Show;

    private static void Show(Uri link)
    {
        var isMail = link.Scheme == Uri.UriSchemeMailto;
        string[] names = isMail ? ["mail"] : [link.Segments[^1].Trim('/'), link.Host.Split('.')[0]];
        var name = Array.Find(names, name => StringTables.Has(Table, $"{name}.title")) ?? "other";

        var page = Finder.First<StudioPage>() ?? Things.Clone(Assets.Require<StudioPage>("ui/pages/page"), null);
        page.title.Text = new LocalisedText(Table, $"{name}.title");
        page.text.Text = new LocalisedText(Table, $"{name}.text");
        page.address.Text = isMail ? $"{link.UserInfo}@{link.Host}" : link.Host + link.AbsolutePath;
    }
}
