using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Loot on the ground.</summary>
[ZPureComponentStorageType(typeof(DropItemEnt__Storage))]
public sealed partial class DropItemEnt : ZEntity<DropItemEnt>;
