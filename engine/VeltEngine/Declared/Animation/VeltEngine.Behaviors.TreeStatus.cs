/*
 * Lists task results; Inactive is 0, so a default status reads as Inactive and not as Failure.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Behaviors;

public enum TreeStatus { Inactive = 0, Failure = 1, Success = 2, Running = 3 }
