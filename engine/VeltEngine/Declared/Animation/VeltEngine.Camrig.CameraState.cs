/*
 * Keeps a camera's raw pose apart from its corrections; as a struct it is copied on assignment, so
 * extensions receive it by ref.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

public struct CameraState
{
    public Vector3 RawPosition, PositionCorrection, ReferenceLookAt, ReferenceUp;
    public Quaternion RawOrientation, OrientationCorrection;
    public LensSettings Lens;
    public bool HasLookAt;
    public readonly Vector3 FinalPosition => throw null!;
    public readonly Quaternion FinalOrientation => throw null!;
}
