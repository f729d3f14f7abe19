/*
 * Asks the player's target component for somebody to strike and hands the uuid and part to later
 * tasks through shared variables.
 */
using Orvex.ZGame;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Finds whom the player would strike.</summary>
public sealed class ClientFindSkillTarget : ClientBaseAction
{
    public SharedVariable<float> Scale = new();
    public SharedVariable<long> TargetUuid = new();
    public SharedVariable<int> PartId = new();

    public override TreeStatus OnUpdate()
    {
        if (Entity is not PlayerEnt { TargetComp: { } targets })
            return TreeStatus.Failure;
        (TargetUuid.Value, PartId.Value) = targets.OnlyFindTarget(Scale.Value, false);
        // Uuid 0 means nobody; it has been stored by then, so no older target outlives the
        // failure.
        return TargetUuid.Value != 0 ? TreeStatus.Success : TreeStatus.Failure;
    }
}
