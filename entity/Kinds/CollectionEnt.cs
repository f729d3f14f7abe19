using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Something to be gathered.</summary>
[ZPureComponentStorageType(typeof(CollectionEnt__Storage))]
public sealed partial class CollectionEnt : ZEntity<CollectionEnt>;
