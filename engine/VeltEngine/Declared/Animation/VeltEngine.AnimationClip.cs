/*
 * Declares a clip's length, frame rate and flags, plus a Sample call that takes a scene node and a
 * time.
 */
#pragma warning disable
namespace VeltEngine;

public sealed class AnimationClip : VeltObject
{
    public float Length => throw null!;
    public float FrameRate => throw null!;
    public bool IsLooping => throw null!;
    public bool IsEmpty => throw null!;
    public bool HasMotionCurves => throw null!;
    public void Sample(Scenode root, float time) => throw null!;
}
