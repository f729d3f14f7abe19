/*
 * Lists the events that playing clips have passed since the last call. Tell matches each present
 * motion with its entry in the buffer of the last call, takes the stretch between both times, and
 * has Add pick the events in it, round by round for looped clips. At the end it writes the present
 * motions into that buffer, so it has to be the same one at the next call.
 */
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Finds what clips tell of between two frames.</summary>
static class ClipEvents
{
    public static void Tell(float dt, ReadOnlySpan<AnimationToProcessComponent> now, DynamicBuffer<PreviousProcessedAnimationComponent> before, DynamicBuffer<AnimationEventComponent> into)
    {
        into.Clear();
        // Looks into the buffer itself, which therefore is cleared only after the last use of
        // this.
        var last = before.AsSpan();
        Span<bool> goesOn = stackalloc bool[last.Length];
        for (var i = 0; i < now.Length; i++)
        {
            ref readonly var motion = ref now[i];
            var known = Find(last, motion.stateID, i);
            if (known >= 0)
                goesOn[known] = true;
            var (from, to) = (known >= 0 ? last[known].animationTime : motion.time - dt, motion.time);
            // Both ends of a stretch count, so a clip that stands still would tell an event at its
            // time in each frame.
            if (Mathf.Approximately(from, to))
                continue;
            ref var clip = ref motion.animation.Value;
            var (low, high, isBackwards) = (MathF.Min(from, to), MathF.Max(from, to), from > to);
            // Without a loop, a stretch from 0.9 to 1.1 still tells an event at 1, and one from
            // 1.1 on tells nothing.
            if (clip.looped)
                AddRounds(ref clip, low, high, isBackwards, into);
            else if (low < 1 && high > 0)
                Add(ref clip, low, high, isBackwards, into);
        }
        for (var i = 0; i < last.Length; i++)
            if (!goesOn[i])
                Add(ref last[i].animation.Value, last[i].animationTime, last[i].animationTime + dt, false, into);
        before.Clear();
        foreach (ref readonly var motion in now)
            before.Add(new() { stateHash = motion.stateID, animationTime = motion.time, animation = motion.animation });
    }

    /// <summary>The clips of a mix share their state; they stay in their order.</summary>
    static int Find(ReadOnlySpan<PreviousProcessedAnimationComponent> last, uint state, int usual)
    {
        // The same place goes first, or all clips of a mix would get the entry of its first clip.
        if (usual < last.Length && last[usual].stateHash == state)
            return usual;
        for (var i = 0; i < last.Length; i++)
            if (last[i].stateHash == state)
                return i;
        return -1;
    }

    static void AddRounds(ref AnimationClipBlob clip, float low, float high, bool isBackwards, DynamicBuffer<AnimationEventComponent> into)
    {
        var length = high - low;
        low = low < 0 ? low - MathF.Floor(low) : low;
        high = low + length;
        // From -0.25 to 0.25 has become 0.75 to 1.25 here. The first pass adds what lies from 0.75
        // to 1, the second from 0 to 0.25, and then next is 2 and ends it.
        for (var (from, next) = (low, MathF.Floor(low) + 1); ; (from, next) = (next, next + 1))
        {
            var share = from - MathF.Floor(from);
            Add(ref clip, share, MathF.Min(next, high) - from + share, isBackwards, into);
            if (next >= high)
                return;
        }
    }

    /// <summary>Both ends count.</summary>
    static void Add(ref AnimationClipBlob clip, float from, float to, bool isBackwards, DynamicBuffer<AnimationEventComponent> into)
    {
        var events = clip.events.AsSpan();
        for (var i = 0; i < events.Length; i++)
        {
            ref readonly var one = ref events[isBackwards ? events.Length - 1 - i : i];
            if (one.time >= from && one.time <= to)
                into.Add(new() { nameHash = one.nameHash, floatParam = one.floatParam, intParam = one.intParam, stringParamHash = one.stringParamHash });
        }
    }
}
