using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(PetEnt__Storage))]
public sealed partial class PetEnt : ZEntity<PetEnt>;
