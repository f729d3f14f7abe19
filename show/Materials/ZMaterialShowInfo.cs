using DAraz;

namespace Orvex.ZGame;

/// <summary>What all changes of materials need.</summary>
/// <typeparam name="TInfo">the info class itself</typeparam>
public abstract class ZMaterialShowInfo<TInfo> : ZShowInfo<TInfo, MaterialData> where TInfo : ZMaterialShowInfo<TInfo>
{
    protected MaterialDataShare Look => Data.Share;
    protected EModelBelongFlags Belong => Data.BaseShare.modelBelongFlags;
    protected uint RenderMask => ZEntityHelper.GetRenderTypeByFlag(Look.affectRangeFlag);
    protected float Power => Look.power * Look.powerCurve.At(ClipProgress);

    /// <summary>The host's own body; an error for records that are meant for another one.</summary>
    protected ZModel? OwnModel(string message)
    {
        if (Belong == EModelBelongFlags.ESelf)
            return Host?.Model;
        ZDebug.LogError(message, Belong, ShowId, CategoryId);
        return null;
    }
}
