/*
 * Sets an animation on a simple model, a weapon, or the upper or whole body of the host, as the
 * record's type and layer say. OnShow picks the one target and, for the whole body, a priority
 * level that it stores in level_. OnStop uses that level to undo the body's move, while simple
 * models, weapons and records with keepAnimOnStop are left as they are.
 */
using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The body, the weapon or the thing itself moves as a buff, a bullet or a state wants it.</summary>
public sealed class ZActionShowInfo : ZShowInfo<ZActionShowInfo, ActionData>
{
    const float Fade = 0.2f;

    /// <summary>States up to here have a move of their own; this one stands for the named clip.</summary>
    const int ClipState = (int)EAnimBase.Count;

    /// <summary>
    /// Found once in OnShow and kept, so that OnStop clears the same level even if the buff has
    /// ended meanwhile.
    /// </summary>
    EAnimBaseLevel level_;

    public bool IsDrink => Data.Share.specialType == (int)EShowInfoActionSpecialType.EDrink;

    /// <summary>
    /// State 0 and state Count both play the clip named by motion; any other number is taken as an
    /// EAnimBase value.
    /// </summary>
    bool IsClip => Data.Share.state is 0 or ClipState;
    EAttrSyncType Belong => (EAttrSyncType)Data.BaseShare.modelBelongFlags;
    bool IsSimple => Host?.Model?.ModelType == EModelType.ESimple;

    public override void Init(ActionData record, long showId, int categoryId)
    {
        // Needs the host already, so it must be set before Init is called.
        if (record.Share.isHolsterWp)
            Host!.SetLocalAttrInBattleShow(false);
        base.Init(record, showId, categoryId);
    }

    protected override void OnShow()
    {
        // A simple model comes first whatever the record's actionType is; only after that do
        // weapon and body count.
        var (share, host, motion) = (Data.Share, Host!, Data.motion ?? "");
        if (IsSimple)
            host.SetAttr(EAttrModelType.EModelAnimObjState, AnimObjData.Rent(motion, Fade, 0, share.keepAnimOnStop));
        else if (share.actionType == (int)EShowInfoActionType.EWeapon)
            host.SetAttr(EAttrModelType.EModelAnimWeaponState, AnimWeaponData.Rent(motion, share.isMainWeapon, Fade, 0, share.keepAnimOnStop));
        else if (share.actionType != (int)EShowInfoActionType.EBody)
            return;
        else if (share.actionLayer != 0)
        {
            // x is 1 only for one who drinks while moving. The value reaches numbered states
            // alone; a named clip is rented without it.
            var param = new Vector2(IsDrink && host.GetLocalAttrVirtualMoveType() != EMoveType.MoveIdle ? 1 : 0, 0);
            host.SetAttrAnimUpper(share.state != 0 ? AnimUpperData.Rent((EAnimUpper)share.state, -1, param) : AnimUpperData.Rent(motion, -1, 0), Belong);
        }
        else
        {
            if (share.hasHairAction)
                foreach (var model in ZEntityHelper.GetModeListByBelongFlags(host, Data.BaseShare.modelBelongFlags))
                    model.SetAttrHairOverrideAnim(share.hairMotion ?? "");
            // Must come before the move is set, which goes to this level.
            level_ = FindLevel();
            host.SetAttrAnimBaseWithLevel(IsClip ? AnimBaseData.Rent(motion, -1, 0, false, share.keepAnimOnStop)
                : AnimBaseData.Rent((EAnimBase)share.state, -1, default, -1, share.keepAnimOnStop), level_, Belong);
        }
    }

    /// <summary>Takes back only what nobody else replaced.</summary>
    protected override void OnStop()
    {
        var (share, host) = (Data.Share, Host!);
        if (share.keepAnimOnStop || IsSimple || share.actionType != (int)EShowInfoActionType.EBody)
            return;
        // The upper layer and the normal level are compared with the record first. A raised level
        // is cleared without comparing, as it was this info that chose it.
        if (share.actionLayer != 0)
        {
            // Ours is recognised by a single clip of the same name or a single state of the same
            // number. If "a" was played and the layer now holds "b", it is left alone.
            if (host.GetAttrAnimUpper() is { } upper && (upper.clipNames is [var clip] && clip == Data.motion || upper.states is [var state] && (int)state == share.state))
                host.SetAttrAnimUpper(null, Belong);
        }
        else if (level_ != EAnimBaseLevel.ENormal)
            host.SetAttrAnimBaseWithLevel(null, level_, Belong);
        else if (host.GetAttrAnimBase() is { } move && (move.clipNames is [var clip] && clip == Data.motion || move.states is [var state] && (int)state == share.state))
            host.SetAttrAnimBase(AnimBaseData.Rent((EAnimBase)host.GetAttr<int>(EAttrModelType.EModelDefaultAnimState), -1, default), Belong);
    }

    public override void OnRecycle()
    {
        // OnStop branches on the level, so a reused info has to begin at the normal one.
        base.OnRecycle();
        level_ = EAnimBaseLevel.ENormal;
    }

    /// <summary>Who is stunned stays so, whatever else his body is told.</summary>
    EAnimBaseLevel FindLevel() => !Host!.GetAbnormalTypeByBuff((int)ShowUuid, (int)ShowId, out _, out var kind) ? EAnimBaseLevel.ENormal : kind switch
    {
        EBuffAbnormalSubType.EAbnormalTypeStun => EAnimBaseLevel.EHighHigh,
        EBuffAbnormalSubType.EAbnormalTypeParalysis => EAnimBaseLevel.EHigh,
        _ => EAnimBaseLevel.ENormal,
    };
}
