namespace Weftwright.Logic;

public interface IFlowActionReversibleQuestCommand : IFlowActionCommand
{
    /// <summary>Whether the other command undoes this one.</summary>
    bool IsOpposite(IFlowActionCommand? other);
}
