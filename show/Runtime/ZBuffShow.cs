using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(ZBuffShow__Storage))]
public sealed partial class ZBuffShow(ZEntity host, EShowLoadType loadType) : ZShow<ZBuffShow>(EBattleDataType.EBuff, host, loadType);
