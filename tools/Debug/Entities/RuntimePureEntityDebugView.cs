namespace Orvex.Development;

/// <inheritdoc/>
public sealed class RuntimePureEntityDebugView : EntityListDebgugView;
