namespace Orvex.ZGame;

/// <inheritdoc/>
public sealed class HeadComp : HeadCompBase;
