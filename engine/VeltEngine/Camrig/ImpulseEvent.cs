/*
 * Works out how much of one shake is felt at a place and a moment. TryFeel finds the distance to
 * the listener, takes off the time the shake needs to get there, and multiplies the envelope by
 * the fall-off to get the share by which the signal is scaled. Times count from StartTime, which
 * ImpulseManager.AddEvent sets.
 */
namespace VeltEngine.Camrig;

/// <summary>A shake that spreads from a place.</summary>
public sealed class ImpulseEvent
{
    public ImpulseEnvelope Envelope;
    public ISignalSource? Signal;
    public Vector3 Position;
    public float Radius, DissipationDistance, PropagationSpeed;
    public int DirectionMode, Channel, DissipationMode;

    internal float StartTime { get; set; }

    /// <summary>
    /// Without a speed the shake is everywhere at once. With radius 5 and speed 10, a listener 25
    /// away feels it 2 seconds late.
    /// </summary>
    float Delay(float distance) => PropagationSpeed > 0 ? MathF.Max(distance - Radius, 0) / PropagationSpeed : 0;

    /// <summary>
    /// The outer edge is reached last, so its delay is added before the event counts as over.
    /// </summary>
    internal bool IsOver(float now) => now > StartTime + Envelope.Duration + Delay(Radius + DissipationDistance);

    /// <returns>False where it is not felt now.</returns>
    internal bool TryFeel(Vector3 listener, bool isFlat, float now, out Vector3 pos, out Quaternion rot)
    {
        (pos, rot) = (default, Quaternion.Identity);
        var way = listener - Position;
        if (isFlat)
            way.Y = 0;
        var distance = way.Length;
        var time = now - StartTime - Delay(distance);
        // Until the shake arrives the time is negative, for which the envelope gives 0.
        var share = Envelope.At(time) * Reach(distance);
        if (share <= 0 || Signal is not { } signal)
            return false;
        signal.GetSignal(time, out pos, out rot);
        // Turns the signal's forward to point from the source to the listener; when they are
        // almost at one spot there is no direction to use.
        if (DirectionMode == 1 && way.SquaredLength > 1e-6f)
            pos = Quaternion.LookRotation(way) * pos;
        (pos, rot) = (pos * share, Quaternion.Slerp(Quaternion.Identity, rot, share));
        return true;
    }

    float Reach(float distance)
    {
        if (distance <= Radius)
            return 1;
        if (distance >= Radius + DissipationDistance)
            return 0;
        // The returns above leave only distances inside the fading band, so the divisor is above
        // 0. Halfway out, mode 1 gives 0.5, mode 2 gives 0.25 and the others 0.5.
        var away = (distance - Radius) / DissipationDistance;
        return DissipationMode switch { 1 => 0.5f * (1 + MathF.Cos(MathF.PI * away)), 2 => 1 - away * (2 - away), _ => 1 - away };
    }
}
