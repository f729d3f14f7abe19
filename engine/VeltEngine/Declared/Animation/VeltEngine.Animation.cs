/*
 * Declares clip playback by clip name; the state indexer can return null, so check its result
 * before use.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine;

public sealed class Animation : Behaviour { public AnimationState? this[string clip] => throw null!; public bool Play(string clip) => throw null!; public void Stop() => throw null!; public bool IsPlaying => throw null!; }
