using DAraz;
using Halvor;
using Orvex.Utility;
using Orvex.ZEffect;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

partial class EffectComp
{
    const string MainCamera = "MainCamera", PartPoint = "cfg_ep_";

    /// <summary>The record is given back unless the effect begins.</summary>
    void onEffectPlay(EffectContext context)
    {
        if (MayPlay(context))
        {
            Complete(context);
            // Callbacks may come at once, so it is listed before.
            var uid = context.Uid;
            effectList_.Add(uid);
            if (ZEffectManager.Instance.AddEffect(context) == 0)
                effectList_.Remove(uid);
            return;
        }
        var refused = (EffectContext?)context;
        EffectContext.Return(ref refused);
    }

    bool MayPlay(EffectContext context)
    {
        if (!Enabled || Mathf.Approximately(context.DestroyTime, 0))
            return false;
        if (context.Addr == 0)
        {
            ZDebug.LogError($"[特效]特效地址为空，请检查相关配置或者参数！bindTrans:{context.BindTrans} bindTransTyp:{context.BindTransType} sceneId={SceneMgr.Instance.SceneId} uuid:{Model.Uuid} entId={Model.Host?.EntId} entType={Model.EntType} ");
            return false;
        }
        if (Model.IsCulled && !context.IsLoop)
            return false;
        if (!Model.Loaded || string.IsNullOrEmpty(context.BindTrans) || context.BindTrans == MainCamera || Model.ModelGoComp is null or { IsCulled: true }
            || Model.ModelGoComp.ModelScenode?.HasBoneTransform(context.BindTrans) == true || Model.MountComp?.HasBoneTransform(context.BindTrans, context.BindTransType) == true)
            return true;
        ZDebug.LogError($"[特效]没找到挂点：{context.BindTrans} 特效名：{context.DebugAddr} source={context.Source}={context.SubSource} baseId={Model.Host?.BaseId} entId={Model.Host?.EntId} entType={Model.EntType} sceneId={SceneMgr.Instance.SceneId}");
        return false;
    }

    /// <summary>Gives the effect what its model has.</summary>
    void Complete(EffectContext context)
    {
        var layer = Model.GetAttrGoLayer();
        context.Layer = layer != ZLayerUtils.LAYER_PLAYER ? layer : context.Layer > 0 ? context.Layer : ZLayerUtils.LAYER_FX;
        context.RenderLayerMask = Model.GetAttr<bool>(EAttrModelType.EModelEffectRenderInvisible) ? ZRenderingLayerUtils.RENDERING_LAYER_MASK_INVISIBLE : ZRenderingLayerUtils.RENDERING_LAYER_MASK_DEFAULT;
        context.IsFreeze = Model.GetAttr<bool>(EAttrModelType.EModelEffectFreeze);
        context.SpeedScale = currentSpeedScale_;
        context.EffectChangeState = (EEffectChangeState)Model.GetAttr<int>(EAttrType.AttrEffectType);
        context.BelongUuid = ZEntityHelper.GetBelongUuid(context.BelongUuid != 0 ? context.BelongUuid : Model.Uuid);
        context.TargetModel ??= Model;
        context.FromUuid = ZEntityHelper.GetBelongUuid(context.FromUuid);
        context.SoundData.SoundFxTag = Model.IsPlayer || Model.Host?.IsBelongPlayer == true ? "p1" : "p3";
        context.OnDestroy += forget_;
        if (context.PartId != 0)
            context.BindTrans = PointOf(context.PartId);
        else if (context.BindTrans == MainCamera)
            context.Parent = CameraManager.Instance.MainCamera?.Transform;
        if (context.IsVisible)
            context.IsVisible = !Model.GetAttr<bool>(EAttrModelType.EModelEffectInvisible);
        context.AutoLoad = context.Parent is not null || string.IsNullOrEmpty(context.BindTrans) || IsLoadFinished;
        context.Alpha = Model.TryGetAttr<float>(EAttrModelType.EModelEffectAlpha, out var alpha) ? alpha : 1;
    }

    static string? PointOf(int partId) =>
        partId > 0 && BodyPartsTableBase.Rows.TryGetValue(partId, out var row, false) && row.Bone is [var bone, ..] ? PartPoint + bone : null;
}
