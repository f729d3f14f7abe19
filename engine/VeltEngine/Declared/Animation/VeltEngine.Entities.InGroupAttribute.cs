/*
 * Places a class in a group, one per class since AllowMultiple is off by default; First and Last
 * start as false.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

[AttributeUsage(AttributeTargets.Class)] public sealed class InGroupAttribute(Type group) : Attribute { public Type Group => group; public bool First { get; set; } public bool Last { get; set; } }
