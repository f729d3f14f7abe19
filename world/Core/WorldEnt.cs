using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Stands for the scene.</summary>
[ZPureComponentStorageType(typeof(WorldEnt__Storage))]
public sealed partial class WorldEnt : ZPureEntity<WorldEnt>;
