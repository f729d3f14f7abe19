/*
 * Moves the host up or down by Offset at the given Speed, measured by its own sum of steps and not
 * by the host's real height. OnUpdate adds one step each tick; OnEnd clears the sum and gives
 * control of the mover back.
 */
using DAraz;
using Orvex.ZGame;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Rises by so many metres, or sinks.</summary>
public sealed class ClientSimpleYOffset : ClientBaseAction
{
    public SharedVariable<float> Speed = new();
    public SharedVariable<float> Offset = new();

    float CurOffset;

    public override TreeStatus OnUpdate()
    {
        var mover = Entity?.MoveModuleComp;
        mover?.SetInCtrl(true);
        // Asked before the mover is checked, so an Offset of 0 succeeds at once even without one.
        if (MathF.Abs(CurOffset) >= MathF.Abs(Offset.Value))
            return TreeStatus.Success;
        if (mover == null)
        {
            ZDebug.LogError("该entity没有移动组件 无法执行移动");
            return TreeStatus.Failure;
        }
        // Offset gives the direction: with -2, a Speed of 4 and ticks of 0.25 seconds each step is
        // -1, and two steps are enough.
        var step = Speed.Value * blackboard_.DeltaTime * MathF.Sign(Offset.Value);
        CurOffset += step;
        var next = Entity!.GetLocalAttrVirtualPos() + Vector3.Up * step;
        mover.MoveContext.SetSimpleMove(next, 0, true);
        mover.MoveGOContext.SetSimpleMove(next, 0, true);
        return TreeStatus.Running;
    }

    public override void OnEnd()
    {
        CurOffset = 0;
        if (Entity?.MoveModuleComp is not { MoveContext: { } context } mover)
            return;
        context.Reset();
        mover.SetInCtrl(false);
    }
}
