namespace Game.Content.Stories;

public sealed class RuravSelection : Component
{
    [NotAuthored]
    public Rurav selectedRurav;

    public static event Action? OnRuravChange
    {
        add => Session.State<Listeners>().Changed += value;
        remove => Session.State<Listeners>().Changed -= value;
    }

    public bool IsSwitchingRurav { get; private set; }

    public void EnableRuravSelectionUI() { }

    public void OpenFromHome() { }

    public void CheckForButtonShow(int currentDay) { }

    public void HideSelectionButton() { }

    public void SetActive(bool value) { }

    private sealed class Listeners
    {
        public Action? Changed;
    }
}
