/*
 * Handle for reading and writing one transform inside a PoseStream. The stream is passed to each
 * call, so the handle itself stays immutable.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Playback;

public readonly struct StreamTransform
{
    public Vector3 GetPosition(PoseStream s) => throw null!;
    public Quaternion GetRotation(PoseStream s) => throw null!;
    public Vector3 GetLocalPosition(PoseStream s) => throw null!;
    public Quaternion GetLocalRotation(PoseStream s) => throw null!;
    public void SetPosition(PoseStream s, Vector3 p) => throw null!;
    public void SetRotation(PoseStream s, Quaternion q) => throw null!;
    /// <summary>
    /// Local variants sit beside the plain ones; keep a getter and setter pair in the same space.
    /// </summary>
    public void SetLocalPosition(PoseStream s, Vector3 p) => throw null!;
    public void SetLocalRotation(PoseStream s, Quaternion q) => throw null!;
}
