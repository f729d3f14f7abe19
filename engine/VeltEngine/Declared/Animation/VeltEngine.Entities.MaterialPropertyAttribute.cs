/*
 * Carries the material property name handed to its constructor; it applies to structs.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

[AttributeUsage(AttributeTargets.Struct)] public sealed class MaterialPropertyAttribute(string name) : Attribute { public string Name => name; }
