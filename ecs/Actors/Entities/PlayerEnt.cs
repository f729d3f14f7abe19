using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>The character of the local player.</summary>
[ZPureComponentStorageType(typeof(PlayerEnt__Storage))]
public sealed partial class PlayerEnt : ZEntity<PlayerEnt>;
