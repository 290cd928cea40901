using Engine.Runtime;
using Kestrum.TesterGui;
using Simulation.Backend;

namespace Simulation.Testers;

/// <summary>The overlay's panel for all that stands in for the world outside. What is switched here holds until the game ends.</summary>
public sealed class SimulationFoldout : ITesterGUIFoldout
{
    public string Name => "Simulation";

    public void FillContent(IElementFactory factory)
    {
        JournalSection.Fill(factory.AddSubFactory("Journal"));
        SwitchesSection.Fill(factory.AddSubFactory("SDK switches"));
        if (Session.Find<LocalBackend>() is { } backend)
        {
            BackendSection.Fill(factory.AddSubFactory("Backend faults"), backend);
        }

        ClockSection.Fill(factory.AddSubFactory("Device clock"));
        PhoneSection.Fill(factory.AddSubFactory("Phone"));
    }
}
