using DAraz;
using DAraz.Interface;
using Halvor;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>
/// Lets parts of the game that know nothing of each other block input, parts of the battle UI, whole layers of the UI and the
/// input manager. Every block is taken back by whoever set it.
/// </summary>
public sealed partial class ZIgnoreMgr : ZSingleton<ZIgnoreMgr>, ILifecycle, IInitAsync, ILoginLogout
{
    /// <summary>By the numbers of <see cref="EIgnoreType"/>. The input manager has its own sources.</summary>
    public ZIgnoreData[] IgnoreDatas { get; } =
    [
        new((int)EIgnoreMaskSource.Count), new((int)EIgnoreMaskSource.Count), new((int)EIgnoreMaskSource.Count), new((int)EInputMgrEableSource.Count),
    ];

    /// <summary>The functions of the game that a bit belongs to. The keys are those of the table: a thousand for each type, then the bit.</summary>
    public Dictionary<int, List<int>> RelateFunctionDic { get; } = [];

    /// <summary>Whether one of these functions is switched off, which blocks the bit for good.</summary>
    public Dictionary<int, bool> RelateFuncIsOff { get; } = [];

    public void Init() { }

    public VeltTask InitAsync()
    {
        if (IgnoreTableBase.GetTable(false) is not { } ignores || FunctionTableBase.GetTable(false) is not { } functions)
            return VeltTask.Completed;
        for (var type = 0; type < (int)EIgnoreType.Count; type++)
            for (var bit = 0; bit < ZIgnoreData.MaskNum; bit++)
                if (ignores.TryGetValue(KeyOf(type, bit), out var row, false))
                    RelateFunctionDic[KeyOf(type, bit)] = [.. row.FunctionIds];
        foreach (var (key, ids) in RelateFunctionDic)
            RelateFuncIsOff[key] = ids.Exists(id => functions.TryGetValue(id, out var function, false) && function.OnOff >= 1);
        return VeltTask.Completed;
    }

    public void UnInit()
    {
        cantAttrCache_ = 0;
        RelateFunctionDic.Clear();
        RelateFuncIsOff.Clear();
        foreach (var data in IgnoreDatas)
            data.Clear();
    }

    // Blocks outlive an account's session.
    public void OnLogin() { }
    public void OnLogout() { }

    static int KeyOf(int type, int bit) => 1000 * (type + 1) + bit;
}
