using DAraz.Pool;
using Orvex.Util;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// Something that is ready again after a while, or some uses that come back one after the other. The player's <see cref="CDComp"/>
/// takes the record back at its end: nobody else keeps it.
/// </summary>
public sealed class CDData : IObjPooled
{
    public const string PARAM_KEY_SKILLID = "param_key_skillId";

    public const int NotReported = -1;

    public string Key = "";
    public ESkillCDType CdType;

    /// <summary>What shortens it.</summary>
    public ECdAttrPackType CdAttrPackType;

    /// <summary>Made already when it began, from 0 to 1.</summary>
    public float InitProgress;
    public float Progress;

    /// <summary>Seconds, of one use if there are several: as given, and as they are with all that shortens them.</summary>
    public float CdOriginLen;
    public float CdRealLen;

    /// <summary>Uses that are there, as reported last.</summary>
    public int CdCurLayer = NotReported;
    public int CdMaxLayer;

    /// <summary>0 for the usual pace.</summary>
    public float CdAccelerateRate;

    /// <summary>Real time.</summary>
    public double CdBeginTime;

    public ParamPairs ParamPairs { get; } = new();

    public static CDData Rent(string key, float length, ESkillCDType type, ECdAttrPackType attrPackType, float progress, int maxLayer, float accelerateRate)
    {
        var data = ZObjectPool<CDData>.Shared.Rent();
        (data.Key, data.CdOriginLen, data.CdType, data.CdAttrPackType) = (key, length, type, attrPackType);
        data.InitProgress = data.Progress = progress;
        (data.CdMaxLayer, data.CdAccelerateRate, data.CdBeginTime) = (maxLayer, accelerateRate, ZTimeUtils.RealFrameTime);
        return data;
    }

    /// <summary>How much of this length has passed.</summary>
    public float ProgressOf(float length) => InitProgress + (1 + CdAccelerateRate) * (float)(ZTimeUtils.RealFrameTime - CdBeginTime) / length;

    public void OnRent() { }

    public void OnRecycle()
    {
        (Key, CdType, CdAttrPackType, CdCurLayer, CdMaxLayer) = ("", ESkillCDType.ESkillCDNormal, ECdAttrPackType.ENone, NotReported, 0);
        (InitProgress, Progress, CdOriginLen, CdRealLen, CdAccelerateRate, CdBeginTime) = (0, 0, 0, 0, 0, 0);
        ParamPairs.Clear();
    }

    public void Recycle() => ZObjectPool<CDData>.Shared.Recycle(this);
}
