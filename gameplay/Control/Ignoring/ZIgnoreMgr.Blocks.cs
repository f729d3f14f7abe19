/*
 * Sets, queries and clears the blocks that the rest of the game lays on input and UI. Changes go
 * through Find, which picks the ZIgnoreData of a type, and end in TellScripts. Queries join two
 * causes: the counted layers in ZIgnoreData, and the bits in RelateFuncIsOff, which InitAsync
 * fills from the tables. A block is given back with the same source, else the layers go out of
 * balance and ReportUnbalanced logs it.
 */
using DAraz;
using Zproto;

namespace Orvex.ZGame;

partial class ZIgnoreMgr
{
    /// <param name="ignoreLayer">+1 blocks, -1 takes a block back.</param>
    /// <param name="customOperateId">Tells in a debugger who asks.</param>
    public void AddIgnore(EIgnoreType ignoreType, int bit, int source, int ignoreLayer, long customOperateId)
    {
        // The cast turns a negative bit into a huge number, so one comparison covers both ends.
        // With a wrong type the call goes on to the mask overload, whose own Find refuses it
        // before the shifted mask is used.
        if ((uint)bit >= ZIgnoreData.MaskNum && Find(ignoreType) != null)
            ZDebug.LogError("[ZIgnoreMgr] AddIgnore get invalid mask:{0}", bit);
        else
            AddIgnore(ignoreType, 1ul << bit, source, ignoreLayer, customOperateId);
    }

    /// <inheritdoc cref="AddIgnore(EIgnoreType, int, int, int, long)"/>
    public void AddIgnore(EIgnoreType ignoreType, ulong mask, int source, int ignoreLayer, long customOperateId)
    {
        if (Find(ignoreType) is not { } data)
            return;
        // True means that the layers did not balance. It is only logged, and the scripts are told
        // all the same.
        if (data.AddIgnore(mask, source, ignoreLayer))
            ReportUnbalanced(ignoreType, source, ignoreLayer);
        TellScripts();
    }

    /// <summary>
    /// A wrong type counts as not blocked.
    /// </summary>
    public bool IsIgnore(EIgnoreType ignoreType, int bit) =>
        Find(ignoreType) is { } data && (IsOff(ignoreType, bit) || data.CheckIgnore(bit));

    /// <summary>
    /// One switched-off bit within the mask is enough.
    /// </summary>
    public bool IsIgnore(EIgnoreType ignoreType, ulong mask) =>
        Find(ignoreType) is { } data && ((RelateFuncIsOff[(int)ignoreType] & mask) != 0 || data.CheckIgnore(mask));

    /// <summary>
    /// A switched-off function counts as blocked whichever source is asked about.
    /// </summary>
    public bool IsIgnoreBySource(EIgnoreType ignoreType, int bit, int source) =>
        Find(ignoreType) is { } data && (IsOff(ignoreType, bit) || data.CheckIgnoreBySource(bit, source));

    /// <summary>
    /// Leaving out a source does not lift what a switched-off function blocks.
    /// </summary>
    public bool IsIgnoreExcludeSource(EIgnoreType ignoreType, int bit, int source) =>
        Find(ignoreType) is { } data && (IsOff(ignoreType, bit) || data.CheckIgnoreExcludeSource(bit, source));

    public bool IsIgnoreExcludeSource(EIgnoreType ignoreType, int bit, ulong sourceMask) =>
        Find(ignoreType) is { } data && (IsOff(ignoreType, bit) || data.CheckIgnoreExcludeSource(bit, sourceMask));

    public void ClearIgnore(EIgnoreType ignoreType, long customOperateId)
    {
        // Checked before the shift, which wraps at 32: type 33 would otherwise clear type 1. The
        // -1 has all source bits set.
        if ((uint)ignoreType < (uint)EIgnoreType.Count)
            ClearAllIgnore(-1, 1 << (int)ignoreType, customOperateId);
        else
            ZDebug.LogError("[ZIgnoreMgr] ClearIgnore get invalid ignoreType:{0}", ignoreType);
    }

    /// <summary>Drops the blocks of the sources and types whose bits are set. What the player's attributes forbid stays forbidden.</summary>
    public void ClearAllIgnore(int ignoreSourceMask, int ignoreTypeMask, long customOperateId)
    {
        for (var type = 0; type < IgnoreDatas.Length; type++)
            if ((ignoreTypeMask >> type & 1) != 0)
                IgnoreDatas[type].ClearBySource(ignoreSourceMask);
        // Has to follow the loop, which would wipe the restored bans again.
        if ((ignoreSourceMask >> (int)EIgnoreMaskSource.EAttr & 1) != 0 && (ignoreTypeMask >> (int)EIgnoreType.InputMask & 1) != 0)
            RestoreBans();
        TellScripts();
    }

    public void ClearAllIgnoreByScene(int ignoreTypeMask, long customOperateId) =>
        ClearAllIgnore(1 << (int)EIgnoreMaskSource.EScene, ignoreTypeMask, customOperateId);

    /// <summary>
    /// The range check matters because a ulong shift wraps: bit 64 would read bit 0. The type is
    /// not checked here, so callers ask Find first.
    /// </summary>
    bool IsOff(EIgnoreType type, int bit) => (uint)bit < ZIgnoreData.MaskNum && (RelateFuncIsOff[(int)type] >> bit & 1) != 0;

    ZIgnoreData? Find(EIgnoreType type)
    {
        if ((uint)type < (uint)IgnoreDatas.Length)
            return IgnoreDatas[(int)type];
        ZDebug.LogError("[ZIgnoreMgr] AddIgnore get invalid ignoreType:{0}", type);
        return null;
    }

    /// <summary>
    /// The event carries neither type nor bits.
    /// </summary>
    static void TellScripts() => CallLuaBridge.DispatchEvent("IgnoreFlagChanged");

    static void ReportUnbalanced(EIgnoreType type, int source, int layer)
    {
        // InputMgrEnable counts its sources by another enum, so there the same number does not
        // mean a view.
        if ((EIgnoreMaskSource)source is EIgnoreMaskSource.EUIView or EIgnoreMaskSource.EUIMask && type != EIgnoreType.InputMgrEnable)
            ZDebug.LogError("[ZIgnoreMgr] 屏蔽锁层数不应该小于0，加锁-解锁一一对应！！ignoreType:{0}  layer:{1}  UI界面:{2}", type, layer,
                BlockingViews(source == (int)EIgnoreMaskSource.EUIView ? "Z.UIMgr.IgnoreInputViewDict" : "Z.UIMgr.UIMaskIgnoreViewDict"));
        else
        {
            var player = ZEntityMgr.Instance.PlayerEnt;
            ZDebug.LogError($"[ZIgnoreMgr] 屏蔽锁层数不应该小于0，加锁-解锁一一对应！！ignoreType:{type}  source:{source}  layer:{layer} sceneId:{SceneMgr.Instance.SceneId} "
                + $"layerId:{player?.GetAttr<int>(EAttrType.AttrVisualLayerUid) ?? 0} pos:{player?.GetLocalAttrVirtualPos() ?? default}");
        }
    }

    /// <summary>The scripts keep which views block, and how often.</summary>
    static string BlockingViews(string table)
    {
        if (LuaClient.Instance is not { } client || !client || LuaClient.GetMainState().GetTable(table, report: false) is not { } views)
            return "";
        // Concat runs through the whole query before the table is disposed. Counts of 2 for Bag
        // and 0 for Map give "Bag = 2 ".
        using (views)
            return string.Concat(views.Keys<string>().Select(view => (Name: view, Count: views.Get<int>(view)))
                .Where(view => view.Count != 0).Select(view => $"{view.Name} = {view.Count} "));
    }
}
