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
    /// <summary>By type. The input manager has its own sources.</summary>
    readonly ZIgnoreData[] IgnoreDatas =
    [
        new((int)EIgnoreMaskSource.Count), new((int)EIgnoreMaskSource.Count), new((int)EIgnoreMaskSource.Count), new((int)EInputMgrEableSource.Count),
    ];

    /// <summary>By the numbers of <see cref="EIgnoreType"/>.</summary>
    public IReadOnlyList<ZIgnoreData> Datas => IgnoreDatas;

    /// <summary>Bits that belong to a function of the game which is switched off, by type.</summary>
    readonly ulong[] RelateFuncIsOff = new ulong[(int)EIgnoreType.Count];

    public void Init() { }

    public VeltTask InitAsync()
    {
        var ignores = IgnoreTableBase.GetTable(false);
        var functions = FunctionTableBase.GetTable(false);
        for (var type = 0; type < RelateFuncIsOff.Length && ignores != null && functions != null; type++)
        {
            RelateFuncIsOff[type] = 0;
            for (var bit = 0; bit < ZIgnoreData.MaskNum; bit++)
                if (ignores.TryGetValue(KeyOf(type, bit), out var row, false) && IsAnyOff(row, functions))
                    RelateFuncIsOff[type] |= 1ul << bit;
        }
        return VeltTask.Completed;
    }

    public void UnInit()
    {
        cantAttrCache_ = 0;
        Array.Clear(RelateFuncIsOff);
        foreach (var data in IgnoreDatas)
            data.Clear();
    }

    // Blocks outlive an account's session.
    public void OnLogin() { }
    public void OnLogout() { }

    static int KeyOf(int type, int bit) => 1000 * (type + 1) + bit;

    static bool IsAnyOff(IgnoreTableBase row, Halvor.Table.ZTable<int, FunctionTableBase> functions)
    {
        foreach (var id in row.FunctionIds)
            if (functions.TryGetValue(id, out var function, false) && function.OnOff >= 1)
                return true;
        return false;
    }
}
