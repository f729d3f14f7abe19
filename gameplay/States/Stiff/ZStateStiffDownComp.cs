/*
 * Knocks an actor down: others are pushed for motion_.Time seconds and then pass to AfterFall,
 * while the player's body goes by his own control.
 */
using Zproto;

namespace Orvex.ZGame;

public sealed class ZStateStiffDownComp : ZStateStiffBaseComp
{
    protected override void DoStiffing(float deltaTime)
    {
        if (Host.IsPlayer)
        {
            Host.MoveModuleComp!.MoveComp.SimpleMoveGo(false);
            HoldStill();
        }
        else if (stiffDuration_ <= motion_.Time)
            motion_.Push(Context);
        else
        {
            HoldStill();
            switchStiffStage(AfterFall, false);
        }
    }

    protected override void DoStiffStandUp(float deltaTime) => standUpByCurve();

    protected override void OnMoveComplete()
    {
        // The speed left after the move goes back into motion_, on which the next step calls Push.
        if (Host.GetAttr<int>(EAttrLocalType.EAttrStiffStage) == (int)EStiffStage.Stiffing)
            motion_.HorSpeed = Host.GetAttr<float>(EAttrLocalType.EContextMoveHorizontalSpeed);
    }
}
