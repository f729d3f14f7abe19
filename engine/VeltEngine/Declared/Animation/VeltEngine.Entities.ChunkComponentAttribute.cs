/*
 * Marks a struct as a chunk component; placing it on another kind of target is a compile error.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

[AttributeUsage(AttributeTargets.Struct)] public sealed class ChunkComponentAttribute : Attribute { }
