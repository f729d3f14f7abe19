using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Holds the attributes of the visual layer that the player is in.</summary>
[ZPureComponentStorageType(typeof(VisualLayerEnt__Storage))]
public sealed partial class VisualLayerEnt : ZPureEntity<VisualLayerEnt>;
