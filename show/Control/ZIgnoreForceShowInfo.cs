/*
 * Makes the host ignore outside forces while a show holds it. The attribute is cleared only on the
 * last release, so overlapping shows don't end each other's effect.
 */
namespace Orvex.ZGame;

/// <summary>Nothing pushes the host.</summary>
public sealed class ZIgnoreForceShowInfo : ZShowInfo<ZIgnoreForceShowInfo, IgnoreForceData>
{
    protected override void OnShow()
    {
        ShowHolders.Hold(Host!, typeof(ZIgnoreForceShowInfo));
        Host!.SetAttr(EAttrLocalType.EIsIgnoreOutsideForce, true);
    }

    protected override void OnStop()
    {
        if (ShowHolders.Release(Host!, typeof(ZIgnoreForceShowInfo)))
            Host!.SetAttr(EAttrLocalType.EIsIgnoreOutsideForce, false);
    }
}
