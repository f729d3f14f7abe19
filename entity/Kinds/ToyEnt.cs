using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(ToyEnt__Storage))]
public sealed partial class ToyEnt : ZEntity<ToyEnt>;
