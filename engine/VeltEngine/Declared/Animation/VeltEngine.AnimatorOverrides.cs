/*
 * Wraps a source controller and is itself an AnimatorController, so it fits wherever one is
 * expected; a slot may hold null.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine;

public sealed class AnimatorOverrides(AnimatorController source) : AnimatorController { public AnimatorController Source => source; public AnimationClip? this[string slotClipName] { get => throw null!; set => throw null!; } }
