/*
 * View of a playback graph: its validity, whether it runs, and its root node.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Playback;

public sealed class PlayGraph { public bool IsValid => throw null!; public bool IsPlaying => throw null!; public PlayNode Root => throw null!; }
