/*
 * Creates a playable around a behaviour template; the input count defaults to 0.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Timeline;

public static class ScriptPlayable { public static Playable Create<T>(PlayableGraph g, T template, int inputs = 0) where T : PlayableBehaviour, new() => throw null!; }
