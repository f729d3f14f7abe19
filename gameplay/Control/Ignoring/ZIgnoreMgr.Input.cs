/*
 * Wraps the general block calls for two types, InputMask and BattleUIMask, so that callers pass
 * enums and a bool in place of numbers and layers. The setters end in AddIgnore and the queries in
 * the IsIgnore family, which do the checking and the counting.
 */
namespace Orvex.ZGame;

// Short forms for input and for the battle UI.
partial class ZIgnoreMgr
{
    /// <summary>
    /// True adds one layer and false takes one back, so two calls with true need two with false
    /// from the same source.
    /// </summary>
    public void SetInputIgnore(EInputMask bit, bool ignore, EIgnoreMaskSource source, long customOperateId) =>
        AddIgnore(EIgnoreType.InputMask, (int)bit, (int)source, ignore ? 1 : -1, customOperateId);

    public void SetInputIgnore(ulong mask, bool ignore, EIgnoreMaskSource source, long customOperateId) =>
        SetInputIgnore(mask, ignore, (int)source, customOperateId);

    /// <summary>
    /// For callers that hold the source as a plain number.
    /// </summary>
    public void SetInputIgnore(ulong mask, bool ignore, int source, long customOperateId) =>
        AddIgnore(EIgnoreType.InputMask, mask, source, ignore ? 1 : -1, customOperateId);

    public bool IsInputIgnore(EInputMask bit) => IsIgnore(EIgnoreType.InputMask, (int)bit);

    public bool IsInputIgnoreBySource(EInputMask bit, EIgnoreMaskSource source) => IsIgnoreBySource(EIgnoreType.InputMask, (int)bit, (int)source);

    public bool IsInputIgnoreExcludeSource(EInputMask bit, EIgnoreMaskSource source) => IsIgnoreExcludeSource(EIgnoreType.InputMask, (int)bit, (int)source);

    /// <summary>
    /// Here the sources are a bit mask, so several can be left out at once.
    /// </summary>
    public bool IsInputIgnoreExcludeSource(EInputMask bit, ulong ignoreSourceMask) => IsIgnoreExcludeSource(EIgnoreType.InputMask, (int)bit, ignoreSourceMask);

    /// <summary>On behalf of the scene.</summary>
    public void ModMultiInputIgnoreOneLayer(int[] bitList, bool isAdd, long customOperateId) =>
        SetInputIgnore(MaskOf(bitList), isAdd, EIgnoreMaskSource.EScene, customOperateId);

    public void SetBattleUIIgnore(EBattleUIMask bit, bool ignore, EIgnoreMaskSource source, long customOperateId) =>
        AddIgnore(EIgnoreType.BattleUIMask, (int)bit, (int)source, ignore ? 1 : -1, customOperateId);

    /// <summary>
    /// Lays one layer on the bits of the mask in a single call, so the scripts are told once.
    /// </summary>
    public void SetBattleUIIgnore(ulong mask, bool ignore, EIgnoreMaskSource source, long customOperateId) =>
        AddIgnore(EIgnoreType.BattleUIMask, mask, (int)source, ignore ? 1 : -1, customOperateId);

    public bool IsBattleUIIgnore(EBattleUIMask bit) => IsIgnore(EIgnoreType.BattleUIMask, (int)bit);

    /// <inheritdoc cref="ModMultiInputIgnoreOneLayer"/>
    public void ModMultiBattleUIIgnoreOneLayer(int[] bitList, bool isAdd, long customOperateId) =>
        SetBattleUIIgnore(MaskOf(bitList), isAdd, EIgnoreMaskSource.EScene, customOperateId);

    /// <summary>
    /// Bits 1, 3 and 3 give 2 | 8 = 10: a duplicate still adds a single layer, and an empty list
    /// gives 0. Numbers have to lie between 0 and 63, since the shift wraps and 64 would set bit 0.
    /// </summary>
    static ulong MaskOf(int[] bits) => bits.Aggregate(0ul, (mask, bit) => mask | 1ul << bit);
}
