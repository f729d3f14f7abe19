using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Falls to the ground and lies still. Scripts hear of a death, but not of drowning, which the server ends soon.</summary>
public sealed class PlayerCtrlDead : PlayerCtrlBase
{
    float fallSpeed_;

    public override ECheckEnterResult CanEnterFrom(EActorState fromState) => ECheckEnterResult.ESuccess;

    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        fallSpeed_ = 0;
        if (Host.GetLocalAttrDeadType() == (int)EDeathType.EDeathTypeDrowning)
            Host.SetAttr(EAttrLocalType.ESwimStage, (int)ESwimStage.EDrowning);
        else
            LuaClient.Instance?.CallTableFunc(null, "Z.Game.OnDead");
    }

    public override void OnUpdate(float deltaTime)
    {
        var mover = Host.MoveModuleComp!;
        if (CharCtrl.IsGrounded || Host.GetAttr<bool>(EAttrLocalType.EIsInWater))
        {
            fallSpeed_ = 0;
            mover.MoveContext.Reset();
            return;
        }
        mover.MoveContext.SetParabolaMove(fallSpeed_, mover.Gravity, 0, 0, Vector3.Zero, 0, 0, EMoveOption.ENotStickGround, EParabolaSimulateType.ENormal, false);
        fallSpeed_ += mover.Gravity * deltaTime;
    }
}
