/*
 * Compares the lamp with the values last reported and marks its MultiLight dirty when one differs.
 */
namespace Halvor.Rendering;

/// <summary>Tells when the lamp beside it moves or changes: nobody looks at the others again.</summary>
public sealed class MultiLightWatcher : VeltBehaviour
{
    const float Tiny = 1e-10f, SameTurn = 0.999999f;

    MultiLight? light_;
    Vector3 lastPos_;
    Quaternion lastRot_;
    Color lastColor_;
    float lastRange_, lastIntensity_, lastSpotAngle_;

    protected override void Awake() => light_ = GetComponent<MultiLight>();

    protected override void Update()
    {
        if (light_ is not { Light: { } lamp })
            return;
        var (position, rotation, color) = (Transform.Position, Transform.Rotation, lamp.Color);
        // Since the comparison is with the last report, slow drift adds up until it counts. The
        // first Update with a lamp always reports, because the dot product with the zeroed
        // lastRot_ is 0.
        if ((position - lastPos_).SquaredLength < Tiny && Quaternion.Dot(rotation, lastRot_) > SameTurn && color == lastColor_
            && lamp.Range == lastRange_ && lamp.Intensity == lastIntensity_ && lamp.SpotAngle == lastSpotAngle_)
            return;
        (lastPos_, lastRot_, lastColor_, lastRange_, lastIntensity_, lastSpotAngle_) = (position, rotation, color, lamp.Range, lamp.Intensity, lamp.SpotAngle);
        light_.MarkDirty();
    }
}
