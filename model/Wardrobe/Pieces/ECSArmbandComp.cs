namespace Orvex.ZGame;

/// <inheritdoc/>
public sealed class ECSArmbandComp : ArmbandCompBase;
