/*
 * Looks up the skill in one of the host's slots and stores its id for later tasks.
 */
using Orvex.ZGame;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Which skill lies in a slot.</summary>
public sealed class ClientGetSkillIdBySlot : ClientBaseAction
{
    public SharedVariable<int> SlotId = new();
    public SharedVariable<int> SkillId = new();

    public override TreeStatus OnUpdate()
    {
        SkillId.Value = ZBattleUtils.GetSkillIdBySlot(Entity, SlotId.Value);
        // An id below 1 is stored too, but counts as a failure.
        return SkillId.Value >= 1 ? TreeStatus.Success : TreeStatus.Failure;
    }
}
