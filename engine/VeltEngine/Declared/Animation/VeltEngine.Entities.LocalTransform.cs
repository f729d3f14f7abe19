/*
 * Holds position, rotation and scale; a default one has zero scale, so set Scale explicitly.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

public struct LocalTransform : IComponent { public Vector3 Position, Scale; public Quaternion Rotation; }
