namespace Orvex.Development;

/// <summary>An empty window, to be filled by whoever looks for something.</summary>
public sealed class RuntimeIgnoreDebugView : BaseDebugView;
