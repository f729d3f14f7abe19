/*
 * Entity system that hands out command buffers; its subclasses differ in the group position they
 * are marked with.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

public class CommandSystem : EntitySystem { public CommandBuffer CreateBuffer() => throw null!; }
