using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(ECSModelNpc__Storage))]
public sealed partial class ECSModelNpc : ZModel<ECSModelNpc>;
