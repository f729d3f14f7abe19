using Orvex.ZGame;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Forgets what the player has pressed during the automatic battle.</summary>
public sealed class ClientClearCachePressSlot : ClientBaseAction
{
    public override TreeStatus OnUpdate()
    {
        if (Entity?.GetComponent<PlayerSkillInputComp>() is not { } input)
            return TreeStatus.Failure;
        input.SkillInputMgr.AICachePressSlot = 0;
        return TreeStatus.Success;
    }
}
