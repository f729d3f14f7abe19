namespace Orvex.ZGame;

/// <inheritdoc/>
public sealed class ECSHeadComp : HeadCompBase;
