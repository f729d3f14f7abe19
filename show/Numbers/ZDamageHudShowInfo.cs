/*
 * Publishes a HudDamageEvent for each number in a damage message. Init takes message and layout,
 * and OnShow may run inside InitBase or later. OnShow finds the place once and calls Publish for
 * the lucky value and for the ordinary one; Publish merges message and layout into one
 * HudEventDamageData.
 */
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Tells the numbers of one hit to whoever draws them.</summary>
public sealed class ZDamageHudShowInfo : ZShowInfo<ZDamageHudShowInfo, DamageHudData>
{
    const int Lucky = 0;

    /// <summary>
    /// The caller's message while Init runs; afterwards a clone if the show still waits, else null,
    /// so that OnRecycle doesn't return what belongs to the caller.
    /// </summary>
    SyncDamageInfo? damage_;
    DamageHudDataShare? layout_;

    /// <param name="data">null for the common layout</param>
    public void Init(DamageHudData? data, SyncDamageInfo damage)
    {
        (damage_, layout_) = (damage, data?.Share);
        // Whatever ends the show, its numbers stay.
        if (data is not null)
            InitBase(data, 0, 0, false);
        else
            InitBase(0, 1, 0, 0, false, false, false, false, (short)EShowInfoLifeCycleEndType.ENative);
        // The message is somebody else's again by the time that waiting ones show.
        damage_ = CurState == EShowInfoState.EInit ? damage.Clone() : null;
    }

    protected override void OnShow()
    {
        var (damage, place) = (damage_!, getHitPos());
        // One hit may give both: lucky 50 and value 120 make two events at one place, the lucky
        // one first.
        if (damage.LuckyValue != 0)
            Publish(damage, damage.LuckyValue, Lucky, place, true);
        if (damage.Value != 0)
            Publish(damage, damage.Value, damage.TypeFlag, place, false);
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        SyncDamageInfo.Return(ref damage_);
        layout_ = null;
    }

    void Publish(SyncDamageInfo damage, long value, int flags, Vector3 place, bool isLucky)
    {
        var type = (EDamageHudType)(layout_?.HudType ?? 0);
        var group = new HitHudData { IsDir = type == EDamageHudType.EDir, IsSquare = type == EDamageHudType.ESquare };
        // Only these two groups take a time from the layout.
        if (layout_ is { } layout && (group.IsDir || group.IsSquare))
            group.HudTime = layout.HudTime;
        if (group.IsDir)
            (group.HitHudPosOffset, group.HitHudPosRandomDir) = (layout_!.PosOffset, layout_.PosOffsetDir);
        if (group.IsSquare)
            group.SquareSpacing = layout_!.SquareSpacing;
        var number = new HudEventDamageData();
        // Numbers that add up carry AddUpKey in place of P1. Rainbow takes a killing blow as well.
        number.Init(value, damage.IsRainbow && damage.IsDead, damage.Type, flags, damage.DamageSource, damage.DamageMode, place, type, ShowContext.HurtIsFromPlayer,
            type == EDamageHudType.EAddUp ? AddUpKey : layout_?.P1 ?? 0, layout_?.P2 ?? 0, layout_?.P3 ?? 0, damage.AttackerUuid, damage.OwnerId, group, isLucky);
        GlobalBroker.GetPublisher<HudDamageEvent>().Publish(new(Host!, number));
    }

    /// <summary>Numbers of one skill, or one bullet, add up.</summary>
    int AddUpKey => ShowComp!.Show is ZSkillShow ? ZBattleUtils.GetSkillId((int)ShowContext.ShowId) : (int)ShowContext.ShowId;

    /// <summary>At one height for all, however large they are.</summary>
    Vector3 getHitPos()
    {
        // Only the first part hit counts; without one it is part 0.
        var part = damage_!.PartInfos.Count > 0 ? damage_.PartInfos[0].PartId : 0;
        var place = Host!.IsBodyPart && ZColliderMgr.Instance.TryGetPartCollider(Host, part, out var collider) ? collider.Bounds.Center : Host.GetAttrGoPosition();
        // Half the player's height, not the host's: with a player of 1.8 the numbers stand 0.9
        // higher on any host. Without a player model nothing is added.
        return place + Vector3.Up * ((ZEntityMgr.Instance.PlayerEnt?.Model?.GetAttrGoHeight() ?? 0) * 0.5f);
    }
}
