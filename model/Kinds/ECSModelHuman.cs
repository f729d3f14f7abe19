using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(ECSModelHuman__Storage))]
public sealed partial class ECSModelHuman : ZModel<ECSModelHuman>;
