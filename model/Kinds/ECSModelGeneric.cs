using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(ECSModelGeneric__Storage))]
public sealed partial class ECSModelGeneric : ZModel<ECSModelGeneric>;
