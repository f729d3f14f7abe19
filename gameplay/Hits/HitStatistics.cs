using DAraz.Pool;
using Orvex.Util;

namespace Orvex.ZGame;

/// <summary>How often and when one skill or bullet of somebody has struck, by hit and by target.</summary>
sealed class HitStatistics : IObjPooled
{
    readonly Dictionary<long, (double Time, int Count)> checks_ = [];
    readonly Dictionary<(long, long), double> hurtTimes_ = [];
    readonly Dictionary<long, int> hurtCounts_ = [];

    public static HitStatistics Rent() => ZObjectPool<HitStatistics>.Shared.Rent();

    /// <summary>Counts a test, unless it comes too soon after the last one or there were enough.</summary>
    public bool TryCheck(HitData hit, float speed)
    {
        var now = ZTimeUtils.FrameTime;
        if (!checks_.TryGetValue(hit.Uuid, out var last))
        {
            checks_[hit.Uuid] = (now, 1);
            return true;
        }
        var interval = hit.HitInterval / speed;
        if (hit.HitInterval > 0 && now - last.Time < interval || hit.DamageCount > 0 && last.Count >= hit.DamageCount)
            return false;
        // Keeps the pace, however long the frames are.
        checks_[hit.Uuid] = (last.Time + interval, last.Count + 1);
        return true;
    }

    /// <summary>Notes that a target is struck, unless it was just now.</summary>
    public bool TryHurt(HitData hit, long targetUuid, float speed)
    {
        if (hit.DamageInterval <= 0)
            return true;
        var (now, interval, key) = (ZTimeUtils.FrameTime, hit.DamageInterval / speed, (hit.Uuid, targetUuid));
        if (!hurtTimes_.TryGetValue(key, out var last))
            last = now;
        else if (now - last < interval)
            return false;
        // Whoever comes back after a while is struck once, not once for each interval.
        hurtTimes_[key] = last + Math.Floor((now - last) / interval) * interval;
        return true;
    }

    /// <summary>Counts a blow of a bullet, unless there were enough.</summary>
    public bool TryCount(HitData hit)
    {
        var count = hurtCounts_.GetValueOrDefault(hit.Uuid);
        if (count >= hit.DamageCount)
            return false;
        hurtCounts_[hit.Uuid] = count + 1;
        return true;
    }

    public void OnRent() { }

    public void OnRecycle()
    {
        checks_.Clear();
        hurtTimes_.Clear();
        hurtCounts_.Clear();
    }

    public void Recycle() => ZObjectPool<HitStatistics>.Shared.Recycle(this);
}
