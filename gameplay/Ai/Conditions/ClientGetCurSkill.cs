/*
 * Writes the host's skill id into SkillId while the host is in the skill state; in any other state
 * it fails and leaves the old id there.
 */
using Orvex.ZGame;
using VeltEngine.Behaviors;
using Zproto;

namespace Orvex.ZAi;

/// <summary>Which skill the host uses.</summary>
public sealed class ClientGetCurSkill : ClientBaseConditional
{
    public SharedVariable<int> SkillId = new();

    public override TreeStatus OnUpdate()
    {
        if (Entity is not { } host || host.GetLocalAttrState() != (int)EActorState.ActorStateSkill)
            return TreeStatus.Failure;
        SkillId.Value = host.GetSkillId();
        return Answer(SkillId.Value >= 1);
    }
}
