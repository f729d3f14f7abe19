using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(ZAnimShow__Storage))]
public sealed partial class ZAnimShow(ZEntity host, EShowLoadType loadType) : ZShow<ZAnimShow>(EBattleDataType.EAnim, host, loadType);
