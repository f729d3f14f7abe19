namespace Orvex.Development;

/// <inheritdoc/>
public sealed class RuntimeBuffDebugView : EntityListDebgugView;
