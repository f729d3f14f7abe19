using DAraz;
using DAraz.Interface;
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

/// <summary>Where the numbered entrances of the world lead at present, as scripts have told.</summary>
public sealed class HeroDungeonManager : ZSingleton<HeroDungeonManager>, ILifecycle
{
    const int Entrances = 8;

    ZDictionary<int, int>? heroDungeonEntranceDict_;

    public void Init() => heroDungeonEntranceDict_ = ZDictionary<int, int>.Rent(Entrances);

    public void UnInit() => ZDictionary<int, int>.Return(ref heroDungeonEntranceDict_);

    /// <param name="dungeonIds">of the entrances 1, 2 and so on</param>
    public void InitEntranceDict(int[] dungeonIds)
    {
        var entrances = heroDungeonEntranceDict_!;
        entrances.Clear();
        for (var i = 0; i < dungeonIds.Length; i++)
            entrances[i + 1] = dungeonIds[i];
        ZWorld.Instance.FireWorldEvent(EEventLocalType.HeroDungeonEntranceChange);
    }

    /// <returns>0 for an entrance that leads nowhere</returns>
    public int GetDungeonIdByIndex(int index) => heroDungeonEntranceDict_!.TryGetValue(index, out var dungeon) ? dungeon : 0;
}
