namespace Orvex.ZGame;

/// <inheritdoc/>
public sealed class HeadCMountComp : HeadCMountCompBase;
