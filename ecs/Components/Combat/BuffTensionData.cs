/*
 * Describes the pull of one buff as a strength that depends on distance. Rent hands out a pooled
 * instance with its buff uuid set, the caller fills in the rest, GetStrength reads the table, and
 * Recycle gives the instance back to the pool.
 */
using DAraz;
using DAraz.Pool;
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

public sealed partial class BuffTensionData : IObjPooled
{
    static readonly ZObjectPool<BuffTensionData> pool_ = new(() => new BuffTensionData(), 0, 0);

    BuffTensionData() { }

    public static BuffTensionData Rent(int buffUuid)
    {
        var data = pool_.Rent();
        data.BuffUuid = buffUuid;
        return data;
    }

    /// <summary>Metres per second at a distance. The table has triples: from which distance on, an unused number, how strongly.</summary>
    public float GetStrength(float distance)
    {
        const int triple = 3;
        if (StrengthConfig is not { Count: > 0 } table || distance > MaxLength)
            return 0;
        if (StrengthSegmentLength <= 0 || table.Count % StrengthSegmentLength != 0)
        {
            ZDebug.LogError("[BuffTensionData] buff:{0} has {1} numbers in segments of {2}", BuffUuid, table.Count, StrengthSegmentLength);
            return 0;
        }
        // Searches from the last triple back. With 0, x, 5, 10, x, 2 a distance of 12 gives 2, but
        // 10 still gives 5, since a triple's start must lie below the distance.
        for (var i = table.Count - 1; i >= triple - 1; i -= triple)
            if (table[i - triple + 1] < distance)
                return table[i];
        return 0;
    }

    public void OnRent() { }

    /// <summary>
    /// Clears what the next renter would otherwise inherit.
    /// </summary>
    public void OnRecycle()
    {
        ZList<int>.Return(ref StrengthConfig);
        BuffUuid = StrengthSegmentLength = MaxLength = 0;
        TargetUuid = 0;
    }

    public void Recycle() => pool_.Recycle(this);
}
