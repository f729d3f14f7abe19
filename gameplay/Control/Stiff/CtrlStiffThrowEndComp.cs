/*
 * Moves the player along the configured curve until motion_.Time is over, then leaves lying and
 * getting up to the base. Without throw data StiffEnd begins at once. With an empty curve name no
 * move is set, but the time still runs.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Flies off after being held.</summary>
public sealed class CtrlStiffThrowEndComp : CtrlStiffBaseComp
{
    ThrowMoveEventData? throwConfig_;

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        throwConfig_ = ThrowMoveEventData.Of(Host);
    }

    public override void UnInit(EActorState toState)
    {
        throwConfig_ = null;
        base.UnInit(toState);
    }

    protected override void DoStiffing(float deltaTime)
    {
        if (stiffDuration_ > motion_.Time || throwConfig_ is not { } config)
            switchStiffStage(EStiffStage.StiffEnd);
        else if (config.EndCurveName.Length > 0)
            MoveContext.SetCurveMove(config.EndCurveName, stiffStageStartTime_, 1, 1, 0, true, Host.GetLocalAttrVirtualRot() * Vector3.Forward, true, true, false);
    }
}
