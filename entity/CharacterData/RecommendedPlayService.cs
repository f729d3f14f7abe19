/*
 * Keeps the opening times of activities by id and compares them with the server's time. The
 * scripts set the whole table at once or clear it, and an id without an entry counts as open.
 */
using Orvex.Utility;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>When the activities are open that the scripts recommend.</summary>
[RegisterService]
public sealed class RecommendedPlayService : ZSystemBase, IRecommendedPlayService
{
    readonly Dictionary<int, RecommendedPlayerServerData> recommendedDatas_ = [];

    public void SetServerData(long[][] serverData)
    {
        // The new rows replace all earlier ones. Each needs three values, and an id may occur only
        // once, because Add throws on a second.
        recommendedDatas_.Clear();
        foreach (var row in serverData)
            recommendedDatas_.Add((int)row[0], new(row[1], row[2]));
    }

    public void ClearServerData() => recommendedDatas_.Clear();

    /// <summary>
    /// Both ends count: from 100 to 200, a server time of 200000 is still open and 201000 is not.
    /// </summary>
    public bool CheckIsOpen(int id) =>
        !recommendedDatas_.TryGetValue(id, out var time) || ZServerTime.Instance.GetServerTime() / 1000 is var now && now >= time.StartTimestamp && now <= time.EndTimestamp;

    readonly record struct RecommendedPlayerServerData(long StartTimestamp, long EndTimestamp);
}
