namespace Orvex.ZGame;

/// <inheritdoc/>
public sealed class ECSAnimBackComp() : AnimBackCompBase(new CrowdMountTemplate());
