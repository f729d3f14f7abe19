/*
 * Carries camera settings and moments from clips to whoever moves the camera. Most hold a record
 * and a place in the clip, while the shake message also names its clip, whose IShakeClip.Reset
 * takes the position to return to.
 */
using Orvex.ZGame;

namespace Magic;

// What clips tell of the camera.

public interface IShakeClip
{
    void Reset(Vector3 beginPos);
}

public sealed class CameraFovChange
{
    public float viewField;
}

public sealed class CameraLagChange
{
    public CameraLagData? data;
    public float progress;
}

public sealed class CameraOffsetChange
{
    public CameraOffsetData? data;
    /// <summary>
    /// Kept as two times, not as a progress, so a reader that divides them must mind a duration of
    /// 0.
    /// </summary>
    public double localTime, duration;
}

public sealed class CameraImpulseChange
{
    public CameraImpulseData? data;
    public double localTime, duration;
}

public sealed class CameraShakeChange : ClipMessage
{
    public bool markBeginPos, reset;
    public Vector3 cameraPos, offsetPos;
}
