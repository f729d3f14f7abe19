namespace Weftwright.Logic;

/// <summary>One effect of an action on the world, which can be brought about again.</summary>
public interface IFlowActionCommand
{
    void Execute();
}
