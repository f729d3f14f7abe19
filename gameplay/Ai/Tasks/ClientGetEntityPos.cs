/*
 * Turns a uuid into an entity and stores its position for later tasks.
 */
using Orvex.ZGame;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Where somebody is: the host (0), the player (-1) or anybody else.</summary>
public sealed class ClientGetEntityPos : ClientBaseAction
{
    public SharedVariable<long> UUid = new();
    public SharedVariable<Vector3> Position = new();

    const long Host = 0, Player = -1;

    public override TreeStatus OnUpdate()
    {
        // 0 and -1 are sorted out first, so that GetEntity is not asked for them.
        var entity = UUid.Value switch
        {
            Host => Entity,
            Player => ZEntityMgr.Instance.PlayerEnt,
            var uuid => ZEntityMgr.Instance.GetEntity(uuid),
        };
        // Host, player and looked-up entity may each be missing; Position then keeps its former
        // value.
        if (entity == null)
            return TreeStatus.Failure;
        Position.Value = entity.GetLocalAttrVirtualPos();
        return TreeStatus.Success;
    }
}
