namespace Orvex.ZGame;

/// <inheritdoc/>
public sealed class ArmbandComp : ArmbandCompBase;
