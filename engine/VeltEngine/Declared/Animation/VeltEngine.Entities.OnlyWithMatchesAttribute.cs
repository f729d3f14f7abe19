/*
 * Marker for classes that holds no data, so its presence is the message.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

[AttributeUsage(AttributeTargets.Class)] public sealed class OnlyWithMatchesAttribute : Attribute { }
