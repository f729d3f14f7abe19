/*
 * Drives the host straight away from the threat, on the level, one step of the base class each
 * tick. A vanished threat, enough distance or spent time all count as success; a missing host or
 * mover is failure.
 */
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Flees from somebody, or from the player if nobody is named, but not too far from a place.</summary>
public sealed class ClientRunAway : ClientBaseWalk
{
    public SharedVariable<float> TriggerRange = new();
    public SharedVariable<long> TargetUuid = new();
    public SharedVariable<float> RunAwaySpeed = new();
    public SharedVariable<float> RunAwayRange = new();
    public SharedVariable<float> RunAwayTime = new();
    public SharedVariable<Vector3> Orign = new();

    /// <summary>
    /// Seconds fled in this run; OnEnd clears it so that the next run has its full time.
    /// </summary>
    float CurRunAwayDuration;

    public override TreeStatus OnUpdate()
    {
        CurRunAwayDuration += blackboard_.DeltaTime;
        if ((TargetUuid.Value != 0 ? ZEntityMgr.Instance.GetEntity(TargetUuid.Value) : ZEntityMgr.Instance.PlayerEnt) is not { } threat)
            return TreeStatus.Success;
        if (Entity is not { } host)
            return TreeStatus.Failure;
        var place = host.GetLocalAttrVirtualPos();
        var way = Level(place - threat.GetLocalAttrVirtualPos());
        // One range serves both distances: with 10, a host 10.5 from the place stops although the
        // threat is only 2 away.
        if (Level(place - Orign.Value).Length > RunAwayRange.Value || CurRunAwayDuration > RunAwayTime.Value || way.Length > RunAwayRange.Value)
            return TreeStatus.Success;
        if (Mover == null)
        {
            EngineConsole.LogError("该entity没有移动组件 无法执行逃跑节点");
            return TreeStatus.Failure;
        }
        Go(host, way.Normalized, RunAwaySpeed.Value * blackboard_.DeltaTime);
        ShowWalk(host);
        return TreeStatus.Running;
    }

    public override void OnEnd()
    {
        CurRunAwayDuration = 0;
        // The base gives control of the mover back and puts the host into its idle animation.
        base.OnEnd();
    }
}
