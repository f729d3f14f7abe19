/*
 * Tells whether a director is paused or playing; zero means Paused.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Timeline;

public enum DirectorState { Paused = 0, Playing = 1 }
