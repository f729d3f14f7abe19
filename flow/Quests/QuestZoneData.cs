using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>What quests want of a zone.</summary>
public sealed class QuestZoneData : IObjPooled
{
    static readonly ZObjectPool<QuestZoneData> pool_ = new(() => new QuestZoneData(), 0, 0);

    /// <summary>By quest, who follows the player inside.</summary>
    public Dictionary<int, int> QuestFollowNpcDict { get; } = [];

    public static QuestZoneData Rent() => pool_.Rent();

    public static void Return(QuestZoneData? data) => pool_.Return(ref data);

    public void OnRent() { }

    public void OnRecycle() => QuestFollowNpcDict.Clear();

    public void Recycle() => pool_.Recycle(this);
}
