using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(TrapEnt__Storage))]
public sealed partial class TrapEnt : ZEntity<TrapEnt>;
