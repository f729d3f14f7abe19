/*
 * Separates tasks without a child list from those built on ParentTask; it adds no members to
 * TreeTask.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Behaviors;

public abstract class ActionTask : TreeTask { }
