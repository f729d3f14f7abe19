/*
 * Takes contexts in and turns them into running effects. The helpers rent a context, fill it and
 * pass it either straight to AddEffect(context), which registers it under its number, or to a
 * host, which hears of it through an EffectPlay event. Ownership goes along with the context:
 * whichever way it ends, it must be held by a registered effect or returned to its pool.
 */
using DAraz.Pool.Collections;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;

namespace Orvex.ZEffect;

partial class ZEffectManager
{
    public long AddEffect(EffectContext context)
    {
        var given = (EffectContext?)context;
        // A context that can't be played still belongs to the manager by now, so it is returned
        // here and the caller must not touch it again. A negative DestroyTime such as -1 passes;
        // one of about 0 does not.
        if (!IsEnabled || effectDict_ is null || Mathf.Approximately(context.DestroyTime, 0))
        {
            EffectContext.Return(ref given);
            return 0;
        }
        var uid = context.Uid;
        var effect = DAraz.Pool.ZObjectPoolUtils.Rent(DAraz.Pool.ZObjectPool<ZEffect>.Shared);
        effect.Init(context);
        effectDict_.Add(uid, effect);
        // Registered before loading, so the number can already be looked up while LoadEffect runs.
        // Without AutoLoad the effect waits for a later LoadEffect call.
        if (!effect.NeedDestroyed && context.AutoLoad)
            effect.LoadEffect();
        return uid;
    }

    /// <summary>On the model of an entity, as its look and state demand.</summary>
    public void AddEffect(ZEntity host, EffectContext context)
    {
        // Kept from before the event, because a handler may use up the context, and its Uid is
        // then no proof of which effect it was.
        var uid = context.Uid;
        if (IsEnabled)
            host.FireEvent(EEventLocalType.EffectPlay, context);
        ReturnUnheard(context, uid);
    }

    /// <inheritdoc cref="AddEffect(ZEntity, EffectContext)"/>
    public void AddEffect(ZModel host, EffectContext context)
    {
        var uid = context.Uid;
        if (IsEnabled)
            host.FireEvent(EEventLocalType.EffectPlay, context);
        ReturnUnheard(context, uid);
    }

    /// <summary>Something that a weapon bears.</summary>
    public long AddWeaponEffect(ZModel model, string path, string point, int layer, EMountPointType pointType, Vector3 offset, Quaternion rot, bool isVisible)
    {
        var context = EffectContext.Rent(path, EEffectType.Normal, EShowInfoType.EAttack);
        context.LodType = EEffectLodType.EWeapon;
        context.BindTrans = point;
        // Without a named point there is nothing to bind to, so place, size and turn follow the
        // parent, and the offset grows with the parent's scale.
        if (string.IsNullOrEmpty(point))
        {
            context.PosModel = EffectContext.EPosModel.FollowParent;
            context.ScaleModel = EScaleModel.FollowParent;
            context.RotModel = EffectContext.ERotModel.FollowParent;
            context.OffsetModel = EOffsetModel.Scale;
        }
        (context.DestroyTime, context.Layer, context.BindTransType) = (-1, layer, pointType);
        (context.Offset, context.Rotation, context.IsVisible) = (offset, rot, isVisible);
        var uid = context.Uid;
        AddEffect(model, context);
        return IsEnabled ? uid : 0;
    }

    /// <summary>Before the player's eyes.</summary>
    public long AddScreenEffect(string path, float x, float y, float z, float time)
    {
        // The path is given without its leading folder here, unlike in the other helpers.
        var context = EffectContext.Rent("effect/" + path, EEffectType.Normal, EShowInfoType.EAttack);
        (context.DestroyTime, context.Parent) = (time, CameraManager.Instance.MainCamera?.Transform);
        (context.Offset, context.Rotation) = (new Vector3(x, y, z), Quaternion.Identity);
        (context.PosModel, context.RotModel) = (EffectContext.EPosModel.FollowParent, EffectContext.ERotModel.FollowParent);
        return AddForPlayer(context);
    }

    /// <summary>Follows whatever it points out.</summary>
    public long AddIndicatorEffect(string path, Transform parent)
    {
        var context = EffectContext.Rent(path, EEffectType.Normal, EShowInfoType.EAttack);
        (context.Parent, context.Offset, context.Rotation, context.DestroyTime) = (parent, default, Quaternion.Identity, -1);
        context.PosModel = EffectContext.EPosModel.FollowParent;
        context.RotModel = EffectContext.ERotModel.FollowParent;
        context.ScaleModel = EScaleModel.FollowParent;
        return AddForPlayer(context);
    }

    /// <summary>
    /// Being the player's own gives the effect the player's weight and frees it from distances and
    /// limits in AddEffectDisplay. The fields must be set before AddEffect, which may load at once.
    /// </summary>
    long AddForPlayer(EffectContext context)
    {
        (context.Layer, context.IgnoreCullingLimit) = (ZLayerUtils.LAYER_FX, true);
        context.BelongUuid = ZEntityMgr.Instance.PlayerUuid;
        return AddEffect(context);
    }

    /// <summary>Nobody took it: its host goes just now, or shows no effects.</summary>
    void ReturnUnheard(EffectContext context, long uid)
    {
        var left = (EffectContext?)context;
        // A changed Uid means that the context was already recycled, and a registered one means
        // that an effect holds it. Returning it in either case would pull it from under its user.
        // A missing dictionary counts as not registered.
        if (context.Uid == uid && effectDict_?.ContainsKey(uid) != true)
            EffectContext.Return(ref left);
    }
}
