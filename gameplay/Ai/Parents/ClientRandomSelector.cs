/*
 * Draws a child anew for each try, so the same one may come twice running. CanExecute stops at
 * success only, so a failure leads to another draw.
 */
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Tries one child after the other, always by chance, until one succeeds.</summary>
public sealed class ClientRandomSelector : ClientBaseComposite
{
    TreeStatus executionStatus;

    public override bool CanExecute() => executionStatus != TreeStatus.Success;
    public override int CurrentChildIndex() => Random.Shared.Next(Children.Count);
    public override void OnChildExecuted(TreeStatus childStatus) => executionStatus = childStatus;
    /// <summary>
    /// Forgets the last result, so that children can be tried again.
    /// </summary>
    public override void OnConditionalAbort(int childIndex) => executionStatus = TreeStatus.Inactive;
    public override TreeStatus OnUpdate() => executionStatus;
    public override void OnEnd() => executionStatus = TreeStatus.Inactive;
}
