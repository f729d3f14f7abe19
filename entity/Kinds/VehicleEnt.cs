using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(VehicleEnt__Storage))]
public sealed partial class VehicleEnt : ZEntity<VehicleEnt>;
