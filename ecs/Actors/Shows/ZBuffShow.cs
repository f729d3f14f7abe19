using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(ZBuffShow__Storage))]
public sealed partial class ZBuffShow : ZShow<ZBuffShow>;
