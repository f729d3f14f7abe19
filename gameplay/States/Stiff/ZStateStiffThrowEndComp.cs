/*
 * Lets an actor who was held fly off backwards along the curve of the throw, timed from the moment
 * when base.Init began the stage.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Flies off after being held.</summary>
public sealed class ZStateStiffThrowEndComp : ZStateStiffBaseComp
{
    ThrowMoveEventData? throwConfig_;

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        throwConfig_ = ThrowMoveEventData.Of(Host);
        // playAnim has no case for this kind in Stiffing, so the end motion is played from here.
        if (throwConfig_ != null)
            ZStateStiffThrowMoveComp.PlayMotion(Host, throwConfig_.EndMotion);
    }

    public override void UnInit(EActorState toState)
    {
        throwConfig_ = null;
        base.UnInit(toState);
    }

    protected override void DoStiffing(float deltaTime)
    {
        // Without a config there is neither a motion nor a movement.
        if (throwConfig_ is not { } config)
            return;
        if (Host.IsPlayer)
            Host.MoveModuleComp!.MoveComp.SimpleMoveGo(false);
        else
            Context.SetCurveMove(config.EndCurveName, stiffStageStartTime_, 1, 1, 0, true, Host.GetLocalAttrVirtualRot() * Vector3.Back, true, true, false);
    }
}
