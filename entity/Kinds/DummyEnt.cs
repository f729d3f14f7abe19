using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>A stand-in that fights for its summoner.</summary>
[ZPureComponentStorageType(typeof(DummyEnt__Storage))]
public sealed partial class DummyEnt : ZEntity<DummyEnt>;
