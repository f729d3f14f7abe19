/*
 * Buffer element that holds one entity, so an entity's buffer can list others.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

public struct LinkedGroup : IBufferElement { public Entity Value; }
