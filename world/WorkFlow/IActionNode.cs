namespace Orvex.WorkFlowFramework;

/// <summary>Does one piece of work.</summary>
public interface IActionNode : IWorkFlowNode;
