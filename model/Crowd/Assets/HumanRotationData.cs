namespace Orvex.ZGame;

public struct HumanRotationData
{
    public Vector3 minMuscleAngles, maxMuscleAngles;
    public Quaternion preRot, postRot;
    public Vector3 sign;
}
