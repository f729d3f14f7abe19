namespace Orvex.ZGame;

/// <summary>Things that come and go: when, and which of them may still come.</summary>
sealed class RandomCreateSceneObjectGroupData(int zoneId, float stayTimeMin, float stayTimeMax, bool isReuse)
{
    public readonly List<int> Waiting = [];

    /// <summary>Game times, in order.</summary>
    public readonly Queue<double> Creations = [];

    public readonly PriorityQueue<(int Id, long Uuid), double> Removals = new();

    public int ZoneId => zoneId;
    public float StayTimeMin => stayTimeMin;
    public float StayTimeMax => stayTimeMax;
    public bool IsReuse => isReuse;
}
