/*
 * Holds the position and last answer that CompositeTask.Work asks for: after Failure, Success from
 * two children, next is 2 and last ends the loop as the result.
 */
namespace VeltEngine.Behaviors;

/// <summary>One after the other, until one succeeds.</summary>
public sealed class Selector : CompositeTask
{
    int next;
    TreeStatus last;

    public override bool CanExecute() => next < Children.Count && last != TreeStatus.Success;
    public override int CurrentChildIndex() => next;
    public override void OnChildExecuted(TreeStatus childStatus) => (next, last) = (next + 1, childStatus);
    /// <summary>
    /// Goes back to the changed child; those after it get their turn again.
    /// </summary>
    public override void OnConditionalAbort(int childIndex) => (next, last) = (childIndex, TreeStatus.Inactive);
    public override TreeStatus OnUpdate() => last;
    public override void OnEnd() => (next, last) = (0, TreeStatus.Inactive);
}
