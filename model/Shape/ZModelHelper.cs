using DAraz;
using Halvor;
using Halvor.Table;

namespace Orvex.ZGame;

/// <summary>How far bodies may differ from the usual one.</summary>
static class ZModelHelper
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
}
