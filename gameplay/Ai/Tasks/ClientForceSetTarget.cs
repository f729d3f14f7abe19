/*
 * Forces a hostile entity upon the player's target component, or fails and leaves the present
 * target alone.
 */
using Orvex.ZGame;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Makes an enemy the one whom the player means.</summary>
public sealed class ClientForceSetTarget : ClientBaseAction
{
    public SharedVariable<long> Uuid = new();
    public SharedVariable<bool> HasTargetNoSet = new();

    public override TreeStatus OnUpdate()
    {
        // && binds before ||: with HasTargetNoSet, a target other than 0 is kept. An unknown uuid
        // gives null, which is not Hostile either.
        if (Entity is not PlayerEnt { TargetComp: { } targets } player || HasTargetNoSet.Value && player.GetAttrTargetId() != 0
            || ZEntityMgr.Instance.GetEntity(Uuid.Value)?.GetCampWithPlayer() != ECampRelation.Hostile)
            return TreeStatus.Failure;
        targets.ForceSetTarget(Uuid.Value);
        return TreeStatus.Success;
    }
}
