/*
 * Shows a bullet's effect and, if the bullet is a ray, up to three more for its start, end and
 * hit. OnShow adds them and writes their ids to the host, where other code can reach them; OnStop
 * removes them by the ids kept here.
 */
using Halvor;
using Orvex.ZEffect;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>What flies, and the ends of a ray.</summary>
public sealed class ZBulletShowInfo : ZShowInfo<ZBulletShowInfo, BulletData>
{
    const string Root = "root_point";
    const int StagesPerBullet = 100;

    long bulletEffectId_, rayStartEffectId_, rayEndEffectId_, rayHitEffectId_;

    /// <summary>
    /// The row key joins bullet and stage: id 12 at stage 3 looks up 12 * 100 + 3 = 1203. Without a
    /// row it is no ray.
    /// </summary>
    bool IsRay => BulletShapeTableBase.Rows.TryGetValue(Host!.GetAttr<int>(EAttrType.AttrId) * StagesPerBullet + Host.GetAttr<int>(EAttrType.AttrBulletStage), out var row, false)
        && row.ShapeType == (int)EBulletShapeType.BulletShapeBallRay;

    protected override void OnShow()
    {
        var share = Data.Share;
        bulletEffectId_ = addEffect(share.fxpath);
        Host!.SetAttr(EAttrLocalType.EBulletEffectId, bulletEffectId_);
        if (!IsRay)
            return;
        using var writer = Host!.PureComponents.Write<BulletRayComponent>(WriteNotify.Delay);
        ref var ray = ref writer.Value;
        // An empty path adds no effect and leaves its part of the component as it was.
        if (!string.IsNullOrEmpty(share.rayStartFxPath))
            (ray.StartEffectId, ray.StartEffectRotType) = (rayStartEffectId_ = addEffect(share.rayStartFxPath), share.startEffectRotationType);
        if (!string.IsNullOrEmpty(share.rayEndFxPath))
            (ray.EndEffectId, ray.HideEndWhenHit, ray.EndEffectRotType) = (rayEndEffectId_ = addEffect(share.rayEndFxPath), share.isHideEndWhenHit, share.endEffectRotationType);
        if (!string.IsNullOrEmpty(share.rayHitFxPath))
            (ray.HitEffectId, ray.HitEffectRotType) = (rayHitEffectId_ = addEffect(share.rayHitFxPath), share.hitEffectRotationType);
    }

    protected override void OnStop()
    {
        // Ids still at 0 are skipped, so a plain bullet passes through here too. Remove sets each
        // id back to 0.
        ShowEffects.Remove(ref bulletEffectId_);
        ShowEffects.Remove(ref rayStartEffectId_);
        ShowEffects.Remove(ref rayEndEffectId_);
        ShowEffects.Remove(ref rayHitEffectId_);
    }

    long addEffect(string? addr)
    {
        // A DestroyTime of -1 keeps the effect from ending by age; it lasts until OnStop.
        var context = EffectContext.Rent(addr, EEffectType.Normal, InfoType);
        (context.DestroyTime, context.BindTrans, context.Scale) = (-1, Root, Vector3.One * ShowEffects.SizeOf(Host!));
        context.IgnoreCullingLimit = context.IsImportant = Data.Share.ignoreCullingLimit;
        var uid = context.Uid;
        ZEffectManager.Instance.AddEffect(Host!, context);
        return uid;
    }
}
