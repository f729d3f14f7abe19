/*
 * Blocks the record's keys from show to stop, under this show's id.
 */
namespace Orvex.ZGame;

/// <summary>Some keys do nothing.</summary>
public sealed class ZInputMaskShowInfo : ZShowInfo<ZInputMaskShowInfo, InputMaskData>
{
    /// <summary>
    /// mask1 fills the low 32 bits and mask2 the high ones: 1 and 1 give 0x100000001.
    /// </summary>
    ulong Mask => (uint)Data.Share.mask1 | (ulong)(uint)Data.Share.mask2 << 32;

    protected override void OnShow() => ZIgnoreMgr.Instance.SetInputIgnore(Mask, true, EIgnoreMaskSource.EBattleShowInputMask, ShowId);

    protected override void OnStop() => ZIgnoreMgr.Instance.SetInputIgnore(Mask, false, EIgnoreMaskSource.EBattleShowInputMask, ShowId);
}
