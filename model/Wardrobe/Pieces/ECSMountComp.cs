namespace Orvex.ZGame;

/// <inheritdoc/>
public sealed class ECSMountComp : MountCompBase;
