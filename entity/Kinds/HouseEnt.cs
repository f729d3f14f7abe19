using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>A house of the community.</summary>
[ZPureComponentStorageType(typeof(HouseEnt__Storage))]
public sealed partial class HouseEnt : ZEntity<HouseEnt>;
