namespace Weftwright.Logic;

/// <summary>A node that others ask for its answer, without running it.</summary>
public interface IEvalutorNode
{
    bool ExecuteResult();
}
