/*
 * Shows BehitStiff and BehitStiffBack as a push of motion_.Time seconds, after which the actor is
 * held still.
 */
using Zproto;

namespace Orvex.ZGame;

public sealed class ZStateStiffGroundComp : ZStateStiffBaseComp
{
    protected override void DoStiffing(float deltaTime)
    {
        if (FollowPlayer())
            return;
        if (stiffDuration_ <= motion_.Time)
        {
            motion_.Push(Context);
            return;
        }
        HoldStill();
        // After BehitStiff a living actor stays in Stiffing, held still, until the state ends.
        if (StiffType == EBehitType.BehitStiffBack || IsDead)
            switchStiffStage(EStiffStage.StiffEnd, false);
    }

    protected override void OnMoveComplete() => motion_.HorSpeed = MathF.Max(Host.GetAttr<float>(EAttrLocalType.EContextMoveHorizontalSpeed), 0);
}
