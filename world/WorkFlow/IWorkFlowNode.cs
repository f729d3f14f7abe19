namespace Orvex.WorkFlowFramework;

/// <summary>A step of a flow.</summary>
public interface IWorkFlowNode;
