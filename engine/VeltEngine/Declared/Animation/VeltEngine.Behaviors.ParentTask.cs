/*
 * Base for tasks with children; by default it may execute, names child 0 even when Children is
 * empty, and ignores child results and aborts.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Behaviors;

public abstract class ParentTask : TreeTask { public List<TreeTask> Children = []; public virtual bool CanExecute() => true; public virtual int CurrentChildIndex() => 0; public virtual void OnChildExecuted(TreeStatus s) { } public virtual void OnConditionalAbort(int child) { } }
