/*
 * Lets new particles out for the time that has just passed. The clock moves on, then the steady
 * rate and the bursts each find their moments in that span, and every moment leads to one particle
 * that starts with the age it has by the frame's end. Advance calls this after Move, so that new
 * particles are not moved twice.
 */
using System.Runtime.Intrinsics;

namespace VeltEngine;

public sealed partial class ParticleSystem
{
    /// <summary>Particles begin at their own moments within the frame, so that slow frames show the same as quick ones.</summary>
    void Emit(float seconds)
    {
        var from = clock;
        clock += seconds;
        Time = MathF.Max(0, (float)clock);
        if (clock <= 0)
            return;
        var end = looping_ ? clock : Math.Min(clock, duration_);
        // nextAt outlives the frame, so parts of an interval are not lost. Without a rate it keeps
        // up with the clock, or a rate set later would let out all that was missed.
        if (rate_ > 0)
            for (; nextAt < end; nextAt += 1 / rate_)
                Emit((float)(clock - nextAt), seconds);
        else
            nextAt = end;
        foreach (ref readonly var burst in bursts_.AsSpan())
            Emit(burst, Math.Max(from, 0), end, seconds);
        if (!looping_ && clock >= duration_ && count == 0)
            IsPlaying = false;
    }

    void Emit(in ParticleBurst burst, double from, double end, float seconds)
    {
        double at = burst.Time;
        // Skips to the first round not yet past: time 0.2, duration 1 and from 3.5 give 0.2 + 4 =
        // 4.2.
        if (looping_ && duration_ > 0 && from > at)
            at += Math.Ceiling((from - at) / duration_) * duration_;
        for (; at >= from && at < end; at += duration_)
        {
            for (var i = 0; i < burst.Count; i++)
                Emit((float)(clock - at), seconds);
            if (!looping_ || duration_ <= 0)
                return;
        }
    }

    void Emit(float age, float seconds)
    {
        if (count >= maxParticles_)
            return;
        if (count == particles.Length)
            Array.Resize(ref particles, Math.Min(maxParticles_, Math.Max(16, count * 2)));
        shape_.Choose(Next(), Next(), Next(), out var at, out var direction);
        if (worldSpace_)
        {
            // The emitter is taken back along its last move: a particle as old as the frame begins
            // at the last position, one of age 0 at the present one.
            at = place.MultiplyPoint3x4(at) + (lastPosition - place.MultiplyPoint3x4(default)) * Math.Min(age / seconds, 1);
            direction = place.MultiplyVector(direction).Normalized * Scale;
        }
        var motion = direction * Pick(startSpeed_);
        var lifetime = MathF.Max(Pick(startLifetime_), 1e-3f);
        at += motion * age;
        ref var particle = ref particles[count++];
        particle = new Particle
        {
            Place = Vector128.Create(at.X, at.Y, at.Z, MathF.Min(age / lifetime, 0.999f)),
            Motion = Vector128.Create(motion.X, motion.Y, motion.Z, 1 / lifetime),
            Size = Pick(startSize_) * (worldSpace_ ? Scale : 1),
            Angle = Pick(startAngle_) * Mathf.Deg2Rad,
            Spin = Pick(spin_) * Mathf.Deg2Rad,
            Number = born++ * 2654435761,
        };
        (lowest, highest, largest) = (Vector128.Min(lowest, particle.Place), Vector128.Max(highest, particle.Place), MathF.Max(largest, particle.Size));
    }

    /// <summary>How large the object stands in the world.</summary>
    internal float Scale => MathF.Cbrt(MathF.Abs(place.Determinant));

    float Pick(Vector2 range) => range.X == range.Y ? range.X : Mathf.Lerp(range.X, range.Y, Next());

    /// <summary>
    /// The state must not be zero, for it would stay zero. The result is at least 0 and below 1.
    /// </summary>
    float Next()
    {
        random ^= random << 13;
        random ^= random >> 17;
        random ^= random << 5;
        return (random & 0xFFFFFF) / (float)0x1000000;
    }
}
