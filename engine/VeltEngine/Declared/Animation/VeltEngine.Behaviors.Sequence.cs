/*
 * Gives a composite kind its own type; it overrides nothing, so CompositeTask decides how children
 * run.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Behaviors;

public class Sequence : CompositeTask { }
