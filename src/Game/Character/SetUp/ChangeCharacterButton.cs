namespace Game.Character.SetUp;

/// <summary>Chooses one body type. A second click takes the chosen look away, but not the choice.</summary>
[Needs(typeof(Button))]
public sealed class ChangeCharacterButton : Component
{
    public BodyType bodyType;
    public required CharacterSelectionHandler customizationHandler;
    public required Label buttonText;

    /// <summary>The button's two faces, of which one is shown.</summary>
    public required SceneObject delectedSprite;

    public required SceneObject selectedSprite;
    public Colour deselectedInk = Colour.White;
    public Colour selectedInk = Colour.White;

    private bool _wasClickedLast;

    public bool isSelected { get; private set; }

    public void Select() => Dress(selected: true);

    public void Deselect() => Dress(selected: false);

    protected override void OnFirstFrame()
    {
        var button = Owner.Require<Button>();
        button.Click.Add(OnClicked);
        CharacterSelectionHandler.OnBodyTypeSelected += OnAnnounced;
        Focus.Selected = Owner;
    }

    protected override void OnDestroyed()
    {
        CharacterSelectionHandler.OnBodyTypeSelected -= OnAnnounced;
        Owner.Get<Button>()?.Click.Remove(OnClicked);
    }

    private void OnAnnounced(BodyType type)
    {
        _wasClickedLast = false;
        Dress(type == bodyType);
    }

    private void OnClicked()
    {
        // The hero who is chosen to begin with has not been clicked yet.
        var isSecondClick = isSelected && _wasClickedLast;
        customizationHandler.SelectBodyType(bodyType);
        _wasClickedLast = true;
        if (isSecondClick)
        {
            Deselect();
        }
        else
        {
            Select();
        }
    }

    private void Dress(bool selected)
    {
        isSelected = selected;
        selectedSprite.SetActive(selected);
        delectedSprite.SetActive(!selected);
        buttonText.Text = StringTables.Get("HeroSetUp", selected ? "selected" : "select");
        buttonText.Colour = selected ? selectedInk : deselectedInk;
    }
}
