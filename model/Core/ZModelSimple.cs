using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(ZModelSimple__Storage))]
public sealed partial class ZModelSimple : ZModel<ZModelSimple>;
