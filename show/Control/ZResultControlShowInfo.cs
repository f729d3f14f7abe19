/*
 * Freezes the host's effects or stops its dynamic bones, as the bits of resultFlag ask. OnShow
 * takes a hold for each bit that is set; OnStop releases the same ones and undoes a bit only when
 * its last holder goes.
 */
namespace Orvex.ZGame;

/// <summary>The host's effects stand still, or its hair and clothes no longer swing.</summary>
public sealed class ZResultControlShowInfo : ZShowInfo<ZResultControlShowInfo, ResultCtrlData>
{
    protected override void OnShow()
    {
        for (var what = EShowInfoResultCtrl.EEffectFreeze; what < EShowInfoResultCtrl.ECount; what++)
            if (Has(what))
            {
                ShowHolders.Hold(Host!, typeof(ZResultControlShowInfo), (int)what);
                Set(what, true);
            }
    }

    protected override void OnStop()
    {
        for (var what = EShowInfoResultCtrl.EEffectFreeze; what < EShowInfoResultCtrl.ECount; what++)
            if (Has(what) && ShowHolders.Release(Host!, typeof(ZResultControlShowInfo), (int)what))
                Set(what, false);
    }

    /// <summary>
    /// The shift binds before the &amp;, so a flag of 5 has the values 0 and 2.
    /// </summary>
    bool Has(EShowInfoResultCtrl what) => (Data.Share.resultFlag & 1 << (int)what) != 0;

    void Set(EShowInfoResultCtrl what, bool isOn)
    {
        // The bones' attribute says enabled, so it is set to the reverse of isOn.
        if (what == EShowInfoResultCtrl.EEffectFreeze)
            Host!.SetAttr(EAttrModelType.EModelEffectFreeze, isOn);
        else
            Host!.SetAttr(EAttrModelType.EModelDynamicBoneEnabled, !isOn);
    }
}
