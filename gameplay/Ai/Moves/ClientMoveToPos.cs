/*
 * Walks the host to TargetPos with one step of the base class each tick, and succeeds once less
 * than 0.1 is left on the level; height does not count.
 */
using VeltEngine;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Walks to a place.</summary>
public sealed class ClientMoveToPos : ClientBaseWalk
{
    const float Near = 0.1f;

    public SharedVariable<float> BackSpeed = new();
    public SharedVariable<Vector3> TargetPos = new();

    public override TreeStatus OnUpdate()
    {
        if (Entity is not { } host)
            return TreeStatus.Failure;
        var way = Level(TargetPos.Value - host.GetLocalAttrVirtualPos());
        if (way.Length < Near)
            return TreeStatus.Success;
        if (Mover == null)
        {
            EngineConsole.LogError("该entity没有移动组件 无法执行移动节点");
            return TreeStatus.Failure;
        }
        // This tick's step is capped at the way left: 0.3 to go and a step of 0.5 ask for 0.3.
        Go(host, way.Normalized, MathF.Min(BackSpeed.Value * blackboard_.DeltaTime, way.Length));
        ShowWalk(host);
        return TreeStatus.Running;
    }
}
