using DAraz.Pool;
using Orvex.ZGame;

namespace Zservice;

public interface IInteractions
{
    /// <summary>The table row that an interaction was made from.</summary>
    int GetInteractionCfgId(IObjPooled template);

    void OnBeginInteraction(PlayerEnt player, IObjPooled template);
}
