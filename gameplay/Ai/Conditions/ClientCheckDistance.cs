/*
 * Measures how far the host is from a fixed place or from an entity and compares that with a
 * limit, both squared so that no root is needed. A missing host or target means failure.
 */
using Orvex.ZGame;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>How far the host is from a place or from somebody; the player if nobody is named.</summary>
public sealed class ClientCheckDistance : ClientBaseConditional
{
    public SharedVariable<long> TargetUuid = new();
    public SharedVariable<bool> UseEntity = new();
    public SharedVariable<Vector3> TargetPos = new();
    public ECompareSignal CompareSignal;
    public SharedVariable<float> Distance = new();
    public SharedVariable<bool> UseRadius = new();

    public override TreeStatus OnUpdate()
    {
        if (Entity is not { } host)
            return TreeStatus.Failure;
        var (place, distance) = (TargetPos.Value, Distance.Value);
        if (UseEntity.Value)
        {
            if ((TargetUuid.Value != 0 ? ZEntityMgr.Instance.GetEntity(TargetUuid.Value) : ZEntityMgr.Instance.PlayerEnt) is not { } target)
                return TreeStatus.Failure;
            place = target.GetLocalAttrVirtualPos();
            // The radius widens the limit and leaves the measured way alone: Distance 3 and a
            // close radius of 1.5 compare against 4.5 squared, 20.25.
            distance += UseRadius.Value ? ZBattleUtils.GetCloseRadius(host, target) : 0;
        }
        return Answer(ExecuteOperator(CompareSignal, (place - host.GetLocalAttrVirtualPos()).SquaredLength, distance * distance));
    }
}
