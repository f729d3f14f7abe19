namespace Orvex.ZGame;

/// <summary>Some keys do nothing.</summary>
public sealed class ZInputMaskShowInfo : ZShowInfo<ZInputMaskShowInfo, InputMaskData>
{
    ulong Mask => (uint)Data.Share.mask1 | (ulong)(uint)Data.Share.mask2 << 32;

    protected override void OnShow()
    {
        ShowHolders.Hold(Host!, typeof(ZInputMaskShowInfo), HashCode.Combine(Mask, ShowId));
        ZIgnoreMgr.Instance.SetInputIgnore(Mask, true, EIgnoreMaskSource.EBattleShowInputMask, ShowId);
    }

    protected override void OnStop()
    {
        if (ShowHolders.Release(Host!, typeof(ZInputMaskShowInfo), HashCode.Combine(Mask, ShowId)))
            ZIgnoreMgr.Instance.SetInputIgnore(Mask, false, EIgnoreMaskSource.EBattleShowInputMask, ShowId);
    }
}
