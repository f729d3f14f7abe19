using DAraz;
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;
using Orvex.Utility;

namespace Orvex.ZGame;

/// <summary>What several parts of models need to know about bodies.</summary>
public static partial class ZModelHelper
{
    public static float GetStandardRootJScale(EModelGender gender) => GetStandardRootJScaleArr(gender).Y;

    /// <returns>the smallest, the usual and the largest scale of a whole body</returns>
    public static Vector3 GetStandardRootJScaleArr(EModelGender gender)
    {
        var scales = ZGlobalMgr<Global>.Instance.CharStandardScale;
        if (scales.Length >= 2)
            return scales[gender == EModelGender.EM ? 0 : 1];
        ZDebug.LogError("[GlobalTable]CharStandardScale is invalid");
        return Vector3.One;
    }

    /// <summary>Some garments leave no room for a face.</summary>
    public static void HideHeadSetRenderLayerMask(ZModel? model, bool hide) =>
        model?.RenderComp?.SetRenderLayerMask(hide || model.GetAttr<bool>(EAttrModelType.EModelRenderInvisible) ? ZRenderingLayerUtils.RENDERING_LAYER_MASK_INVISIBLE
            : ZRenderingLayerUtils.RENDERING_LAYER_MASK_DEFAULT, (uint)EModelRenderMask.HEAD);

    /// <summary>The eyes follow somebody.</summary>
    public static bool InEyeLook(ZModel model) => model.AnimLookAtComp?.InEyeLook == true;

    /// <param name="emoteId">0 for the face as it is by itself</param>
    /// <param name="lastInterval">seconds that the expression lasts; -1 until the next</param>
    public static void PlayFacialByEmoteId(ZModel model, int emoteId, float lastInterval = -1)
    {
        const float fade = 0.1f;
        if (emoteId == 0)
            model.SetAttr(EAttrModelType.EModelAnimHeadState, AnimHeadData.Rent(null, fade, -1));
        else if (ZModelTableMgr.Instance.GetEmoClipsById(model, emoteId) is { } clips)
        {
            model.SetAttr(EAttrModelType.EModelAnimHeadState, AnimHeadData.Rent(emoteId, clips, fade, lastInterval));
            ZList.Return(ref clips!);
        }
    }
}
