/*
 * Moves a system on by one step. Advance reads changed curves, moves and ages the living
 * particles, lets new ones out while playing, and then measures the space they fill. The order
 * matters: Emit adds to the extents that Move starts afresh, needs the position of the step
 * before, and Measure uses what both leave.
 */
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace VeltEngine;

public sealed partial class ParticleSystem
{
    const float EarthPull = 9.81f;

    Particle[] particles = [];
    int count;
    uint random = SoughtSeed, born;
    /// <summary>Counted from the end of the delay, through all rounds.</summary>
    double clock, nextAt;
    Matrix4x4 place;
    Vector3 lastPosition;
    Bounds reach;
    Vector128<float> lowest, highest;
    float largest;

    internal ReadOnlySpan<Particle> Particles => particles.AsSpan(0, count);

    /// <summary>Around all particles, in the world or in the object's space as they are.</summary>
    internal Bounds Reach => reach;

    void Begin(uint seed)
    {
        (random, born, clock, nextAt, Time) = (seed, 0, -delay_, 0, 0);
        lastPosition = Transform.Position;
    }

    void Advance(float seconds)
    {
        // Emit divides by the seconds, so an empty step must not reach it.
        if (seconds <= 0)
            return;
        if (!isRead)
            ReadCurves();
        place = Transform.WorldMatrix;
        Move(seconds);
        if (IsPlaying)
            Emit(seconds);
        lastPosition = place.MultiplyPoint3x4(default);
        Measure();
    }

    /// <summary>Stands alone, so that its loop has all registers.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    void Move(float seconds)
    {
        var pull = new Vector3(0, -EarthPull * gravity_ * seconds, 0);
        // Gravity pulls down in the world, so for local particles it is turned into the object's
        // space.
        if (gravity_ != 0 && !worldSpace_)
            pull = place.Inverse.MultiplyVector(pull);
        var push = Vector128.Create(pull.X, pull.Y, pull.Z, 0);
        // The exponent makes the loss independent of the frame rate: a drag of 1 keeps about 0.37
        // after a second, in however many steps. The fourth lane keeps 1, as drag must not slow
        // ageing.
        var kept = drag_ > 0 ? MathF.Exp(-drag_ * seconds) : 1;
        var keep = Vector128.Create(kept, kept, kept, 1);
        var step = Vector128.Create(seconds);
        var all = particles;
        var (min, max, widest) = (Vector128.Create(float.MaxValue), Vector128.Create(float.MinValue), 0f);
        var isDriven = kept != 1 || push != default;
        for (var i = count - 1; i >= 0; i--)
        {
            ref var particle = ref all[i];
            if (isDriven)
                particle.Motion = particle.Motion * keep + push;
            if (speed is null)
                particle.Place += particle.Motion * step;
            else
            {
                var part = seconds * speed.At(MathF.Min(particle.Place.GetElement(3), 1));
                particle.Place += particle.Motion * Vector128.Create(part, part, part, seconds);
            }
            particle.Angle += particle.Spin * seconds;
            if (particle.Place.GetElement(3) >= 1)
            {
                // The last particle fills the gap. Since the loop runs backwards, that one has
                // already been moved and measured.
                particle = all[--count];
                continue;
            }
            (min, max) = (Vector128.MinNative(min, particle.Place), Vector128.MaxNative(max, particle.Place));
            widest = particle.Size > widest ? particle.Size : widest;
        }
        (lowest, highest, largest) = (min, max, widest);
    }

    void Measure()
    {
        // Without particles the extents still hold their extreme start values and give no usable
        // middle.
        if (count == 0)
        {
            reach = new Bounds(worldSpace_ ? lastPosition : default, default);
            return;
        }
        // The whole size is added, not half, since the corner of a turned square lies 0.71 of its
        // side from the middle.
        var (middle, half) = ((lowest + highest) * 0.5f, (highest - lowest) * 0.5f + Vector128.Create(largest * (size?.Largest ?? 1)));
        reach = new Bounds
        {
            Center = new Vector3(middle.GetElement(0), middle.GetElement(1), middle.GetElement(2)),
            Extents = new Vector3(half.GetElement(0), half.GetElement(1), half.GetElement(2)),
        };
    }
}
