namespace Orvex.ZGame;

/// <inheritdoc/>
public sealed class ECSAnimHairComp() : AnimHairCompBase(new CrowdMountTemplate());
