/*
 * Sends the struck actor through the air by motion_ until a vertical hit ends the fall, while the
 * player's drawn body only follows his position.
 */
using Zproto;

namespace Orvex.ZGame;

public sealed class ZStateStiffAirComp : ZStateStiffBaseComp
{
    public override void UnInit(EActorState toState)
    {
        // The host keeps this after the component ends, so the next flight would otherwise begin
        // with the old stage.
        Host.SetAttr(EAttrLocalType.EAttrStiffAirStage, (int)EStiffAirStage.ERise);
        base.UnInit(toState);
    }

    protected override void DoStiffing(float deltaTime)
    {
        if (!FollowPlayer())
            motion_.Fly(Host, Context);
    }

    protected override void DoStiffStandUp(float deltaTime) => standUpByCurve();

    protected override void OnMoveComplete()
    {
        if (Host.IsPlayer || StiffStage != EStiffStage.Stiffing)
            return;
        motion_.TakeSpeeds(Host);
        if (((EMoveResult)Host.GetAttr<int>(EAttrLocalType.EContextMoveGOResult)).HasFlag(EMoveResult.EVerHitHappened))
            switchStiffStage(AfterFall, false);
    }
}
