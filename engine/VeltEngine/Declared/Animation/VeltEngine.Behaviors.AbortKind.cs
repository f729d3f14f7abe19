/*
 * Numbers the abort kinds so that Both (3) equals Self (1) combined with LowerPriority (2), which
 * lets bit tests work.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Behaviors;

public enum AbortKind { None = 0, Self = 1, LowerPriority = 2, Both = 3 }
