namespace Orvex.WorkFlowFramework;

/// <summary>One run of a flow.</summary>
public sealed class WorkFlowContext<TContextData>(TContextData contextData)
{
    /// <summary>The caller's object, the same for all steps and for flows inside the flow.</summary>
    public TContextData ContextData => contextData;

    /// <summary>Place of the step that is being called.</summary>
    public int Index { get; internal set; }

    /// <summary>Place of the step that failed, or -1.</summary>
    public int ErrorIndex { get; internal set; } = -1;
}
