using Halvor;
using Halvor.Table;
using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// Does the work of a state: it decides how the actor moves while the state lasts, and asks the movement module for it.
/// </summary>
public abstract class ZCtrlComponent : ZComponent
{
    bool isInitialized_;
    readonly ZEventHandler onMoveCompleteEvent_;

    protected ZCtrlComponent() => onMoveCompleteEvent_ = new(OnMoveComplete);

    protected static Global Global => ZGlobalMgr<Global>.Instance;
    protected static GlobalParkour GlobalParkour => ZGlobalMgr<GlobalParkour>.Instance;

    /// <summary>Actors that this client made are steered only while their control component is.</summary>
    public override bool Enabled => isInitialized_ && base.Enabled
        && (Host.SourceType == EEntitySourceType.EntitySourceServer || Host.CtrlCompBase is { Enabled: true });

    /// <summary>Between the entry into a state that uses the component, and its exit.</summary>
    public bool IsInitialized => isInitialized_;

    protected CharCtrlCompBase? CtrlComp => Host.CtrlComp;

    protected ZCharController CharCtrl => CtrlComp!.CharCtrl!;

    protected MoveContext? MoveContext => Host.MoveModuleComp?.MoveContext;

    protected EActorState CurrentState => Host.StateMachine.CurrentState;

    public virtual void Init(EActorState fromState)
    {
        isInitialized_ = true;
        Host.RegEvent(EEventLocalType.MoveComplete, onMoveCompleteEvent_);
        Host.SetAttr(EAttrLocalType.EContextMoveSyncInterval, ZGameConfig.MOVE_SYNC_INTERVAL);
        SetMoveSyncFlag(EMoveSyncFlag.EStart);
    }

    public virtual void UnInit(EActorState toState)
    {
        Host.UnregEvent(EEventLocalType.MoveComplete, onMoveCompleteEvent_);
        isInitialized_ = false;
        MoveContext?.Reset();
    }

    public override void OnDestroy() => isInitialized_ = false;

    /// <summary>The movement module has made a step of what was asked for.</summary>
    protected virtual void OnMoveComplete() { }

    protected void SetMoveSyncFlag(EMoveSyncFlag syncFlag) => Host.MoveModuleComp!.SetSyncFlag(syncFlag, false);

    /// <summary>Stands upright again, and on the ground if there is any.</summary>
    protected void CorrectRotation()
    {
        if (Host is not PlayerEnt)
            return;
        var isGrounded = CharCtrl.IsGrounded;
        Host.MoveModuleComp!.MoveComp.SimpleRot(Quaternion.Euler(0, Host.GetLocalAttrVirtualRot().EulerAngles.Y, 0));
        if (isGrounded)
            Host.MoveModuleComp.MoveComp.StickOnGround(false);
        CtrlComp!.RefreshControllerPosAndRot(true);
    }
}
