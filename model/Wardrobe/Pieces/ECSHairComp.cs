namespace Orvex.ZGame;

/// <inheritdoc/>
public sealed class ECSHairComp : HairCompBase;
