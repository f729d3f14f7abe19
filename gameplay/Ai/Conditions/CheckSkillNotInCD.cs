using Orvex.ZGame;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Whether a skill can be used again.</summary>
public sealed class CheckSkillNotInCD : ClientBaseConditional
{
    public SharedVariable<int> SkillId = new();

    public override TreeStatus OnUpdate() => Answer(!ZBattleUtils.CheckSkillInCd(Entity, SkillId.Value));
}
