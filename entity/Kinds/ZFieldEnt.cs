using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>An area that acts on who is in it.</summary>
[ZPureComponentStorageType(typeof(ZFieldEnt__Storage))]
public sealed partial class ZFieldEnt : ZEntity<ZFieldEnt>;
