using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(SceneObjectEnt__Storage))]
public sealed partial class SceneObjectEnt : ZEntity<SceneObjectEnt>;
