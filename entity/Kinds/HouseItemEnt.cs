using Orvex.ZGame.Pure;

namespace Orvex.ZGame.Home;

/// <summary>A piece of furniture in a home.</summary>
[ZPureComponentStorageType(typeof(HouseItemEnt__Storage))]
public sealed partial class HouseItemEnt : ZEntity<HouseItemEnt>;
