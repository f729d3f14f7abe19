/*
 * Carries the vertical speed from one parabola move to the next: Update passes it in, and
 * OnMoveComplete stores what the move made of it.
 */
using DAraz.Interface;

namespace Orvex.ZGame;

public sealed class CtrlFallTeleportComp : ZPlayerCtrlComponent, IUpdate
{
    public void Update(float deltaTime) => MoveContext.SetParabolaMove(Host.GetLocalAttrJumpVerVelocity(), Global.Gravity, 0, 0, Vector3.Zero, 0, 0, 0,
        EParabolaSimulateType.ENormal, false);

    protected override void OnMoveComplete() => Host.SetLocalAttrJumpVerVelocity(Host.GetAttr<float>(EAttrLocalType.EContextMoveVerticalSpeed));
}
