namespace Orvex.WorkFlowFramework;

public interface IWorkFlow<TContextData> : IWorkFlow
{
    /// <param name="workFlowNodes">Null keeps the place of a step that could not be made.</param>
    void AddNode(IWorkFlowNode? workFlowNodes);
}
