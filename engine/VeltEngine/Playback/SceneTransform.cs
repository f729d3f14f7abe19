/*
 * Reads the world position and rotation of one object live; the stream argument is not used and
 * nothing is written.
 */
namespace VeltEngine.Playback;

/// <summary>An object that jobs look at.</summary>
public readonly struct SceneTransform
{
    readonly Transform target;

    internal SceneTransform(Transform target) => this.target = target;

    public Vector3 GetPosition(PoseStream s) => target.Position;
    public Quaternion GetRotation(PoseStream s) => target.Rotation;
}
