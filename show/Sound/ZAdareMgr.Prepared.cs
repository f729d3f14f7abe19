using DAraz.Timer;
using Sonvex;
using VeltEngine;
using ZResource;

namespace Orvex.ZAdare;

// Sounds that are loaded when they are first needed, and given back when nobody has wanted them for a while.
partial class ZAdareMgr
{
    const long PreparedTime = 30 * TimeSpan.TicksPerSecond;

    /// <summary>When each was played last, in ticks.</summary>
    readonly Dictionary<string, long> preparedEvents = [];
    readonly List<string> unprepared_ = [];

    /// <summary>How often an attacker has just been heard to hit.</summary>
    readonly Dictionary<(long HitSource, string EventName), int> hitSoundCache_ = [];

    /// <summary>These hits, by the tick in which each is forgotten.</summary>
    readonly PriorityQueue<(long HitSource, string EventName), ulong> heardHits = new();

    public uint PlayPreparedSound(string eventName, Scenode? emitter)
    {
        if (!preparedEvents.ContainsKey(eventName) && PrepareEvent(true, [eventName]) != Result.Success)
            return 0;
        preparedEvents[eventName] = DateTime.UtcNow.Ticks;
        return Play3D(eventName, emitter);
    }

    /// <summary>Plays it no more than so many times within the seconds of the cool-down.</summary>
    public uint PlayHitSound(string eventName, long hitSource, Scenode? hitObject, float coolDown, int maxHitCount)
    {
        var now = ZTimer.GloabalTimer.Now;
        while (heardHits.TryPeek(out var heard, out var end) && end <= now)
            Forget(heardHits.Dequeue());
        var count = hitSoundCache_.GetValueOrDefault((hitSource, eventName));
        if (count > 0 && count >= maxHitCount)
            return 0;
        hitSoundCache_[(hitSource, eventName)] = count + 1;
        heardHits.Enqueue((hitSource, eventName), now + (ulong)(coolDown * 1000));
        return PlayPreparedSound(eventName, hitObject);
    }

    public void UnprepareSound()
    {
        if (preparedEvents.Count == 0)
            return;
        PrepareEvent(false, preparedEvents.Keys);
        preparedEvents.Clear();
    }

    public static Result PrepareEvent(bool load, IReadOnlyCollection<string> names)
    {
        var packed = new ZNativeTempString(64);
        packed.Append((char)names.Count);
        foreach (var name in names)
        {
            packed.Append(name);
            packed.Append('\0');
        }
        return SoundEngine.PrepareEvents(load, packed.Span);
    }

    void UnprepareIdle()
    {
        var oldest = DateTime.UtcNow.Ticks - PreparedTime;
        unprepared_.Clear();
        foreach (var (name, usedAt) in preparedEvents)
            if (usedAt <= oldest)
                unprepared_.Add(name);
        if (unprepared_.Count == 0)
            return;
        unprepared_.ForEach(name => preparedEvents.Remove(name));
        PrepareEvent(false, unprepared_);
    }

    void Forget((long HitSource, string EventName) hit)
    {
        if (hitSoundCache_.TryGetValue(hit, out var count) && count > 1)
            hitSoundCache_[hit] = count - 1;
        else
            hitSoundCache_.Remove(hit);
    }
}
