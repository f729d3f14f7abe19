/*
 * Component that stores one entity reference as plain data.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

public struct PreviousParent : IComponent { public Entity Value; }
