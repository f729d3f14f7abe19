using Orvex.ZGame.EPFlowGraph;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// Suffers the last blow, falls to the ground and lies still. Scripts hear of a death, but not of drowning, which the server ends soon.
/// </summary>
public sealed class PlayerCtrlDead : PlayerCtrlBase
{
    /// <summary>The death was announced: now the body is held.</summary>
    bool isOpenDead_;
    CtrlStiffBaseComp? ctrlStiffComponent_;
    EDeathType deadType_;
    float fallSpeed_;

    bool IsByBlow => deadType_ is EDeathType.EDeathTypeSkill or EDeathType.EDeathTypeFall;

    public override ECheckEnterResult CanEnterFrom(EActorState fromState) => ECheckEnterResult.ESuccess;

    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        (isOpenDead_, fallSpeed_, deadType_) = (false, 0, (EDeathType)Host.GetLocalAttrDeadType());
        var type = (EBehitType)Host.GetAttr<int>(EAttrLocalType.EAttrStiffType);
        if (type != EBehitType.BehitNormal && IsByBlow)
        {
            ctrlStiffComponent_ = PlayerCtrlStiff.ComponentFor(Host, type, true);
            ctrlStiffComponent_.Init(fromState);
        }
        else if (deadType_ == EDeathType.EDeathTypeDrowning)
            Host.SetAttr(EAttrLocalType.ESwimStage, (int)ESwimStage.EDrowning);
        else
            openDead();
    }

    public override void OnUpdate(float deltaTime)
    {
        if (isOpenDead_)
            Lie(deltaTime);
        else if (deadType_ <= EDeathType.EDeathTypeFall
            && (ctrlStiffComponent_ == null || Host.GetAttr<int>(EAttrLocalType.EAttrStiffStage) != (int)EStiffStage.Stiffing))
            openDead();
    }

    public override void OnExit(EActorState toState)
    {
        EndReaction(toState);
        // Who was cut off may have missed how he got up.
        if (isOpenDead_ && toState != EActorState.ActorStateResurrection)
            LuaClient.Instance?.CallTableFunc(null, "Z.Game.OnResurrection");
        (isOpenDead_, deadType_) = (false, EDeathType.EDeathTypeNull);
        base.OnExit(toState);
    }

    /// <summary>The last blow is over.</summary>
    public void BeginDead()
    {
        if (IsByBlow)
            EndReaction(EActorState.ActorStateDead);
    }

    void openDead()
    {
        EPFlowManager.Instance.StopAllFlows();
        LuaClient.Instance?.CallTableFunc(null, "Z.Game.OnDead");
        isOpenDead_ = true;
    }

    void EndReaction(EActorState toState)
    {
        ctrlStiffComponent_?.UnInit(toState);
        ctrlStiffComponent_ = null;
    }

    /// <summary>Who died in the air falls first.</summary>
    void Lie(float deltaTime)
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
