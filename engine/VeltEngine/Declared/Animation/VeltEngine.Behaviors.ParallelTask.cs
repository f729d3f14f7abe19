/*
 * Adds a distinct type over CompositeTask without members, so its behaviour is what the base
 * supplies.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Behaviors;

public class ParallelTask : CompositeTask { }
