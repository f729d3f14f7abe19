namespace Orvex.WorkFlowFramework;

/// <summary>Surrounds all steps that follow it.</summary>
public interface IMiddleware : IWorkFlowNode;
