using Orvex.ZGame;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Whether the automatic battle has its turn: not while the player steers.</summary>
public sealed class ClientCanReleaseSkill : ClientBaseConditional
{
    public override TreeStatus OnUpdate() => Answer(ZBattleUtils.CheckCanReleaseSkill(Entity));
}
