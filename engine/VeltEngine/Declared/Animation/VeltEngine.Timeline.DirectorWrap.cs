/*
 * Chooses what happens past the end; Hold is the zero default.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Timeline;

public enum DirectorWrap { Hold = 0, Loop = 1, None = 2 }
