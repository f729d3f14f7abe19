/*
 * Reads position and rotation through a PoseStream and offers no setters, unlike StreamTransform.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Playback;

public readonly struct SceneTransform { public Vector3 GetPosition(PoseStream s) => throw null!; public Quaternion GetRotation(PoseStream s) => throw null!; }
