namespace Weftwright.Logic;

/// <summary>Stands for another task where a node asks about several.</summary>
public partial class EPFlowNodeTaskRef : IEvalutorNode
{
    const int Unknown = int.MinValue;

    public bool ExecuteResult() => ExecuteLogic();

    public virtual bool ExecuteLogic()
    {
        GetTaskId();
        return true;
    }

    /// <summary>0 for no task. Files do not say the number of the task that they name by its path.</summary>
    public int GetTaskId() => string.IsNullOrEmpty(taskRefRes?.refTaskFlowPath) ? 0 : Unknown;
}
