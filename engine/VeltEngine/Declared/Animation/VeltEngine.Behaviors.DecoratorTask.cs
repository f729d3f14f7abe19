/*
 * Lets a parent task alter a child's status; the default Decorate returns the status unchanged.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Behaviors;

public abstract class DecoratorTask : ParentTask { public virtual TreeStatus Decorate(TreeStatus s) => s; }
