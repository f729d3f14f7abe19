namespace Orvex.ZGame;

/// <inheritdoc/>
public sealed class HairComp : HairCompBase;
