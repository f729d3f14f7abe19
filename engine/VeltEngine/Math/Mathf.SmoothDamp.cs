namespace VeltEngine;

public static partial class Mathf
{
    /// <summary>Follows a target like a damped spring that never passes it; <paramref name="time"/> is about how long it takes.</summary>
    public static float SmoothDamp(float from, float to, ref float velocity, float time, float maxSpeed = float.PositiveInfinity, float dt = -1)
    {
        if (dt < 0)
            dt = Time.DeltaTime;
        if (dt == 0)
            return from;
        time = MathF.Max(0.0001f, time);
        float omega = 2 / time, decay = SpringDecay(omega * dt), reach = maxSpeed * time;
        var change = Math.Clamp(from - to, -reach, reach);
        var drift = (velocity + omega * change) * dt;
        var next = from - change + (change + drift) * decay;
        if ((to - from) * (next - to) > 0)
        {
            velocity = 0;
            return to;
        }
        velocity = (velocity - omega * drift) * decay;
        return next;
    }

    /// <summary>About e to the power of -x, and stable for long steps.</summary>
    internal static float SpringDecay(float x) => 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
}
