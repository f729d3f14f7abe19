namespace Orvex.ZGame;

/// <inheritdoc/>
public sealed class ECSHeadCMountComp : HeadCMountCompBase;
