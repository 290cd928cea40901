using Game.Companion.Wire;
using Simulation.Backend;

namespace Simulation.Companion;

// Stand-in
internal sealed class CompanionRoutes : IBackendRoutes
{
    private const string Host = "https://chat.marvane.invalid/aumi";

    public void MapOnto(LocalBackend backend)
    {
        backend.Map("chat", $"POST {Host}/chat", context => context.SendJsonAsync(new AumiChatResponse { Reply = "Tell me more, partner." }));
        backend.Map("chat-greeting", $"POST {Host}/greeting", context => context.SendJsonAsync(new AumiChatResponse { Reply = "Hey, partner!" }));
        backend.Map("chat-chips", $"GET {Host}/chips", context => context.SendJsonAsync(new AumiChipList([new("Tell me a joke", "Tell me a joke")])));
    }
}
