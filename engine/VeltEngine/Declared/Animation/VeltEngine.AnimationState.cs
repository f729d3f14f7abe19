/*
 * Describes a clip's playback state; Speed and Time can be set, while Name and Length are
 * read-only.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine;

public sealed class AnimationState : TrackedReference { public string Name => throw null!; public float Speed { get; set; } public float Time { get; set; } public float Length => throw null!; }
