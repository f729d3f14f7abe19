using Orvex.ZGame;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>In which slot a skill lies, if the automatic battle may use that.</summary>
public sealed class ClientGetSkillSlot : ClientBaseAction
{
    public SharedVariable<int> SkillId = new();
    public SharedVariable<int> SlotId = new();

    public override TreeStatus OnUpdate()
    {
        SlotId.Value = ZBattleUtils.GetSlotBySkillId(Entity, SkillId.Value);
        return SlotId.Value >= 1 ? TreeStatus.Success : TreeStatus.Failure;
    }
}
