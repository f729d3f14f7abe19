/*
 * Gives a job the frame time and the animator's live root position and rotation, and carries the
 * PoseChanges that StreamTransform hands each bone to before writing it.
 */
namespace VeltEngine.Playback;

/// <summary>The pose that a job may change.</summary>
public readonly struct PoseStream
{
    readonly Animator animator;

    internal PoseStream(Animator animator, PoseChanges changes) => (this.animator, Changes) = (animator, changes);

    internal PoseChanges Changes { get; }

    public float DeltaTime => Time.DeltaTime;
    public Vector3 RootPosition => animator.Transform.Position;
    public Quaternion RootRotation => animator.Transform.Rotation;
}
