using Orvex.ZGame;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>What the player has pressed during the automatic battle.</summary>
public sealed class ClientGetCachePressSlot : ClientBaseAction
{
    public SharedVariable<int> CachePressSlot = new();

    public override TreeStatus OnUpdate()
    {
        CachePressSlot.Value = ZBattleUtils.GetCachePressSlot(Entity);
        return CachePressSlot.Value >= 1 ? TreeStatus.Success : TreeStatus.Failure;
    }
}
