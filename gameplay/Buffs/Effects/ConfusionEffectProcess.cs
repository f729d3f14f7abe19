/*
 * Writes the kind of confusion, its radius and its source to the host's attributes and, for a
 * walking player, swaps his controls: the automatic mover goes on, the ordinary mover and the way
 * points go off. The kind that plays skills also starts a timer that keeps using the skill of the
 * first slot. Stop ends the timer, but undoes the attributes and the swap only when LatestProcess
 * finds no confusion any more.
 */
using DAraz.Pool;
using DAraz.Timer;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The player is no longer master of his steps, or strikes about him.</summary>
public sealed class ConfusionEffectProcess : BuffEffectProcess
{
    const int FirstSlot = 1;
    const ulong StrikeMs = 1500;

    readonly ZTimerCallback0 onStrike_;
    /// <summary>
    /// 0 while no timer runs.
    /// </summary>
    ulong timer_;

    public ConfusionEffectProcess() => onStrike_ = fireSkill;

    /// <summary>Only who walks is led astray.</summary>
    bool IsWalking => Host is PlayerEnt { PlayerCtrlComp.CurrentCtrlBase: PlayerCtrlDefault };

    /// <summary>Steps that are not the player's own take the place of his.</summary>
    internal static void LeadAstray(ZEntity player)
    {
        // The kind is read back from the attribute, so EConfusionType must be set before this is
        // called. Kinds other than the two moves, such as EBECPlaySkill, give ENone, though the
        // automatic mover is still switched on below.
        player.SetAttr(EAttrLocalType.EAutoMoveType, (int)((EBuffEffectConfusionType)player.GetAttr<int>(EAttrLocalType.EConfusionType) switch
        {
            EBuffEffectConfusionType.EBECPlayMove => EAutoMoveType.ECloseToTheTarget,
            EBuffEffectConfusionType.EBECPlayRandMove => EAutoMoveType.ERandomInRange,
            _ => EAutoMoveType.ENone,
        }));
        Use(player.GetComponent<CtrlAutoMoveComp>(), true);
    }

    public override void Recycle() => ZObjectPool<ConfusionEffectProcess>.Shared.Recycle(this);

    protected override void Process(ReadOnlySpan<byte> data)
    {
        if (Buff is not { } buff)
            return;
        var confusion = new BuffEffectConfusion();
        confusion.MergeFrom(data);
        // The attributes are written for a host that is not walking too; the controls are not
        // touched then.
        Host.SetAttr(EAttrLocalType.EIsConfusion, true);
        Host.SetAttr(EAttrLocalType.EConfusionType, (int)confusion.Type);
        Host.SetAttr(EAttrLocalType.EConfusionRandRadius, confusion.RandRadius);
        Host.SetAttr(EAttrLocalType.EConfusionFireUuid, buff.FireUuid);
        if (!IsWalking)
            return;
        LeadAstray(Host);
        // A second Process on this object would otherwise overwrite the id of a running timer,
        // which could then no longer be cancelled.
        CancelTimer();
        if (confusion.Type == EBuffEffectConfusionType.EBECPlaySkill)
            timer_ = ZTimer.GloabalTimer.Schedule(onStrike_, StrikeMs, StrikeMs);
        Use(Host.MoveCtrl, false);
        Use(Host.GetComponent<CtrlWayPointComp>(), false);
    }

    protected override void Stop()
    {
        // Stands before the test for other confusions: the strikes of this buff end even if the
        // confusion goes on.
        CancelTimer();
        // Another buff may go on with it.
        if (buffComp_.LatestProcess<ConfusionEffectProcess>() != null)
            return;
        Host.SetAttr(EAttrLocalType.EIsConfusion, false);
        Host.SetAttr(EAttrLocalType.EConfusionType, -1);
        Host.SetAttr(EAttrLocalType.EConfusionRandRadius, 0f);
        Host.SetAttr(EAttrLocalType.EConfusionFireUuid, 0L);
        Host.SetAttr(EAttrLocalType.EAutoMoveType, (int)EAutoMoveType.ENone);
        if (!IsWalking)
            return;
        Use(Host.GetComponent<CtrlAutoMoveComp>(), false);
        Use(Host.MoveCtrl, true);
        Use(Host.GetComponent<CtrlWayPointComp>(), true);
    }

    void fireSkill()
    {
        // When the player is gone the timer cancels itself at its next tick.
        if (Player is { } player)
            ZBattleUtils.InputSkillBySlot(player, FirstSlot, false);
        else
            CancelTimer();
    }

    void CancelTimer()
    {
        if (timer_ != 0)
            ZTimer.GloabalTimer.Cancel(ref timer_);
    }

    static void Use(ZCtrlComponent? comp, bool isUsed)
    {
        // Makes repeated calls harmless: a second confusion does not Init a mover that is already
        // in use.
        if (comp == null || comp.IsInitialized == isUsed)
            return;
        if (isUsed)
            comp.Init(EActorState.ActorStateDefault);
        else
            comp.UnInit(EActorState.ActorStateDefault);
    }
}
