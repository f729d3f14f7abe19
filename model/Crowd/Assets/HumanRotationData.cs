namespace Orvex.ZGame;

/// <summary>How far the muscles of a bone turn it, in radians.</summary>
public struct HumanRotationData
{
    public Vector3 minMuscleAngles, maxMuscleAngles;
    public Quaternion preRot, postRot;
    public Vector3 sign;

    /// <param name="muscles">-1 to 1 for each axis</param>
    public readonly Quaternion TurnOf(Vector3 muscles)
    {
        var (sinX, cosX) = MathF.SinCos(HalfTurn(muscles, 0));
        var (sinY, cosY) = MathF.SinCos(HalfTurn(muscles, 1));
        var (sinZ, cosZ) = MathF.SinCos(HalfTurn(muscles, 2));
        var swing = Quaternion.Normalize(new(0, cosZ * sinY, sinZ * cosY, cosZ * cosY));
        return preRot * swing * new Quaternion(sinX, 0, 0, cosX) * postRot;
    }

    readonly float HalfTurn(Vector3 muscles, int axis) => sign[axis] * (maxMuscleAngles[axis] * Math.Max(muscles[axis], 0) - minMuscleAngles[axis] * Math.Min(muscles[axis], 0)) / 2;
}
