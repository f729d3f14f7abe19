/*
 * Holds bounds as a component and carries the ChunkComponent mark, which LocalTransform does not.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

[ChunkComponent] public struct ChunkWorldRenderBounds : IComponent { public Bounds Value; }
