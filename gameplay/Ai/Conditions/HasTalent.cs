using Orvex.ZGame;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Whether the player has learned a talent.</summary>
public sealed class HasTalent : ClientBaseConditional
{
    public SharedVariable<uint> TalentId = new();

    public override TreeStatus OnUpdate() => Answer(ZBattleUtils.HasTalent(Entity, TalentId.Value));
}
