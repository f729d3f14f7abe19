/*
 * Samples six optional curves for the offset and turn of a shake, where a missing curve counts as
 * 0, and lasts as long as the longest of them.
 */
namespace VeltEngine.Camrig;

/// <summary>A shake drawn as curves over seconds, for each side. Angles are in degrees.</summary>
public sealed class ImpulseSignal : DataAsset, ISignalSource
{
    public KeyframeCurve? X, Y, Z, Pitch, Yaw, Roll;

    public float SignalDuration => MathF.Max(MathF.Max(End(X), MathF.Max(End(Y), End(Z))), MathF.Max(End(Pitch), MathF.Max(End(Yaw), End(Roll))));

    public void GetSignal(float timeSinceSignalStart, out Vector3 pos, out Quaternion rot)
    {
        pos = new(At(X), At(Y), At(Z));
        rot = Quaternion.Euler(At(Pitch), At(Yaw), At(Roll));

        float At(KeyframeCurve? curve) => curve?.Evaluate(timeSinceSignalStart) ?? 0;
    }

    /// <summary>
    /// Takes the last key as the end, so it relies on keys in order of time.
    /// </summary>
    static float End(KeyframeCurve? curve) => curve is { Length: > 0 } ? curve[curve.Length - 1].Time : 0;
}
