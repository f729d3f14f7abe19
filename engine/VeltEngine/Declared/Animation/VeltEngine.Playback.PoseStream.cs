/*
 * Read-only struct handed to pose jobs, giving the time step and the root position and rotation.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Playback;

public readonly struct PoseStream { public float DeltaTime => throw null!; public Vector3 RootPosition => throw null!; public Quaternion RootRotation => throw null!; }
