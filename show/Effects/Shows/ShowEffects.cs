using Orvex.ZEffect;
using Zproto;

namespace Orvex.ZGame;

/// <summary>What effects of records have in common.</summary>
static class ShowEffects
{
    public static EffectContext Rent(ZShowInfo info, string? address, EffectDataShare share, long fromUuid, EEffectType type = EEffectType.Normal)
    {
        var context = EffectContext.Rent(address, type, info.InfoType);
        (context.Source, context.FromUuid) = (info.ShowComp!.Show.Source, fromUuid);
        var sound = context.SoundData;
        (sound.SoundFx, sound.SoundFxLoop, sound.SoundFxFade) = (share.SoundFx, share.SoundFxLoop, share.SoundFxFade);
        return context;
    }

    /// <summary>Hangs an effect on a point of a model until somebody removes it.</summary>
    public static long PlayLasting(this ZModel model, string address, string point, Vector3 position = default)
    {
        var context = EffectContext.Rent(address, EEffectType.Normal, EShowInfoType.EAttack);
        (context.DestroyTime, context.BindTrans, context.Position) = (-1, point, position);
        var uid = context.Uid;
        ZEffectManager.Instance.AddEffect(model, context);
        return uid;
    }

    /// <summary>People of a scene have no size of their own.</summary>
    public static float SizeOf(ZEntity host) => host.GetAttrScale() is > 0 and var scale ? scale : 1;

    public static void Remove(ref long uid)
    {
        if (uid > 0)
            ZEffectManager.Instance.RemoveEffect(uid);
        uid = 0;
    }

    /// <summary>The middle of a body; false when it is gone.</summary>
    public static bool TryGetMiddle(long uuid, out Vector3 middle)
    {
        middle = default;
        if (uuid <= 0 || !ZEntityMgr.Instance.TryGetEntity(uuid, out var target))
            return false;
        middle = target.GetLocalAttrVirtualPos() + Vector3.Up * ((target.Model?.GetAttrGoNormalHeight() ?? 0) / 2);
        return true;
    }

    /// <summary>Whom somebody is about to strike.</summary>
    public static long TargetOf(ZEntity host) => host.IsPlayer ? host.GetAttrTargetId() : host.GetAttr<long>(EAttrType.AttrTargetUuid);
}
