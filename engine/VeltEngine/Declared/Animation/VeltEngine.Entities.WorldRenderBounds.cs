/*
 * Component wrapping one Bounds value, a centre with half-size extents.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

public struct WorldRenderBounds : IComponent { public Bounds Value; }
