/*
 * Pairs an angle with its time, as one key of a CustomAngle.
 */
namespace Halvor.Rendering;

[Serializable]
public struct AngleKey(Vector3 angle, float time) : ITimeKey
{
    public Vector3 angle = angle;
    public float time = time;

    public readonly Vector3 Angle => angle;
    public readonly float Time => time;
}
