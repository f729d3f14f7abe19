/*
 * Lets jobs read and move one bone: getters read the Transform directly and ignore the stream,
 * while all four setters go through Changing, which reports the bone to the stream's PoseChanges.
 */
namespace VeltEngine.Playback;

/// <summary>A bone as jobs see it.</summary>
public readonly struct StreamTransform
{
    readonly Transform bone;

    internal StreamTransform(Transform bone) => this.bone = bone;

    public Vector3 GetPosition(PoseStream s) => bone.Position;
    public Quaternion GetRotation(PoseStream s) => bone.Rotation;
    public Vector3 GetLocalPosition(PoseStream s) => bone.LocalPosition;
    public Quaternion GetLocalRotation(PoseStream s) => bone.LocalRotation;

    public void SetPosition(PoseStream s, Vector3 p) => Changing(s).Position = p;
    public void SetRotation(PoseStream s, Quaternion q) => Changing(s).Rotation = q;
    public void SetLocalPosition(PoseStream s, Vector3 p) => Changing(s).LocalPosition = p;
    public void SetLocalRotation(PoseStream s, Quaternion q) => Changing(s).LocalRotation = q;

    Transform Changing(PoseStream s)
    {
        // Keep has to run before the caller assigns, while the bone still holds its old value.
        s.Changes.Keep(bone);
        return bone;
    }
}
