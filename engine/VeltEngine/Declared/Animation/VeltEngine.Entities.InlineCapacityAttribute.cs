/*
 * Attaches a count to a struct, which reflection can read back through Count.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

[AttributeUsage(AttributeTargets.Struct)] public sealed class InlineCapacityAttribute(int n) : Attribute { public int Count => n; }
