using Orvex.ZGame;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Presses a slot and lets it go.</summary>
public sealed class ClientClickSlot : ClientBaseAction
{
    public SharedVariable<int> SlotId = new();

    /// <summary>A press of the player's own that comes to nothing is forgotten.</summary>
    public override TreeStatus OnUpdate()
    {
        if (!ZBattleUtils.ClickSlot(Entity, SlotId.Value) && ZEntityMgr.Instance.PlayerEnt?.SkillInputComp?.SkillInputMgr is { } input && input.AICachePressSlot == SlotId.Value)
            input.AICachePressSlot = 0;
        return TreeStatus.Success;
    }
}
