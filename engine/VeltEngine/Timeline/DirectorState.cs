/*
 * Answers TimelineDirector.State: a director is either playing or paused.
 */
namespace VeltEngine.Timeline;

public enum DirectorState { Paused = 0, Playing = 1 }
