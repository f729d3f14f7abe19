/*
 * Turns the server's interaction info into the attributes that other code of the same entity
 * reads: partner, state and whether the pair is simulated. OnCreate runs the same path as a
 * change, so an interaction already under way is picked up. For the player, Steer then blocks
 * input through SetIgnored and switches his control. curFlag_ ties these calls together, since a
 * block has to be lifted with the very mask that set it.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Who does something together with whom, as the server says: the one who has asked leads, the other one is led.</summary>
public sealed class MultActionAttrWatcher : ZEntityAttrWatcher
{
    const int Begin = 1, End = 2, Gone = 3;

    /// <summary>
    /// These inputs stay free, and the masks below are complements, so an input not named here is
    /// blocked. MultAction stays free only beside another player.
    /// </summary>
    const ulong WithSomebody = 1ul << (int)EInputMask.Move | 1ul << (int)EInputMask.Zoom | 1ul << (int)EInputMask.Rotation
        | 1ul << (int)EInputMask.Walk | 1ul << (int)EInputMask.Run | 1ul << (int)EInputMask.UIInteract;

    /// <summary>What the player cannot do meanwhile.</summary>
    const ulong ignoreFlag_ = ~(WithSomebody | 1ul << (int)EInputMask.MultAction), noUiIgnoreFlag_ = ~WithSomebody;

    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrInteractionInfo)];

    /// <summary>The one that holds now; 0 for none.</summary>
    ulong curFlag_;

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate()
    {
        curFlag_ = 0;
        OnAttrChanged();
    }

    protected override void OnDestroy()
    {
        // The block lies with ZIgnoreMgr, not here, and would outlast this watcher if it were not
        // lifted now.
        SetIgnored(0, Gone);
        base.OnDestroy();
    }

    public override void OnAttrChanged()
    {
        var info = Host.GetAttr<InteractionInfo>(EAttrType.AttrInteractionInfo);
        var stage = (EInteractionStage)info.InteractionStage;
        if (stage == EInteractionStage.EStageInteracting)
        {
            // The last one is remembered afterwards.
            var (other, kind) = (info.InviteeId == Host.CharId ? info.OriginatorId : info.InviteeId, KindOf(info));
            Host.SetAttr(EAttrModelType.EModelHandInHandOtherId, other);
            Host.SetAttr(EAttrModelType.EModelHandInHandOtherEntType, (int)kind);
            Host.SetAttr(EAttrLocalType.EHandInHandOtherId, other);
            Host.SetAttr(EAttrLocalType.EHandInHandOtherEntType, (int)kind);
        }
        // A request or an answer to it has begun nothing yet, so state, input and control stay as
        // they were.
        if (stage is EInteractionStage.EStageRequest or EInteractionStage.EStageResponse)
            return;
        // With originator 7 and invitee 9, host 7 gets Invited and host 9 BeInvited; any other
        // host, or any other stage, gives Null.
        var state = stage != EInteractionStage.EStageInteracting ? EMultActionState.Null
            : info.OriginatorId == Host.CharId ? EMultActionState.Invited : info.InviteeId == Host.CharId ? EMultActionState.BeInvited : EMultActionState.Null;
        Host.SetAttr(EAttrLocalType.EMultiActionState, (int)state);
        Host.SetAttr(EAttrModelType.EModelHandInHandState, (int)state);
        if (Host.IsPlayer)
            Steer(state, KindOf(info));
        Host.SetAttr(EAttrLocalType.EHandInHandIsSimulate, state != EMultActionState.Null);
        if (state == EMultActionState.BeInvited)
            Host.MoveModuleComp?.SetInCtrl(true);
        else if (!Host.IsPlayer)
            Host.MoveModuleComp?.SetInCtrl(false);
    }

    static EEntityType KindOf(in InteractionInfo info) =>
        info.InteractionType == (int)EInteractionType.EInteractionTypePlayer ? EEntityType.EntChar : EEntityType.EntNpc;

    /// <summary>Who is led cannot steer.</summary>
    void Steer(EMultActionState state, EEntityType partner)
    {
        // A mask is taken only when none holds, so it stays the same until the state is Null
        // again. The leader's control is left untouched.
        if (state == EMultActionState.Null)
            SetIgnored(0, End);
        else if (curFlag_ == 0)
            SetIgnored(partner == EEntityType.EntChar ? ignoreFlag_ : noUiIgnoreFlag_, Begin);
        if (state != EMultActionState.Invited && Host.CtrlComp is { } control)
            control.Enabled = state == EMultActionState.Null;
    }

    void SetIgnored(ulong mask, int operation)
    {
        if (mask == curFlag_)
            return;
        // Mask 0 means lifting, which needs the old mask; hence curFlag_ is overwritten only after
        // the call.
        ZIgnoreMgr.Instance.SetInputIgnore(mask == 0 ? curFlag_ : mask, mask != 0, EIgnoreMaskSource.EMultActionAttr, operation);
        curFlag_ = mask;
    }
}
