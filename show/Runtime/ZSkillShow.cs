using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(ZSkillShow__Storage))]
public sealed partial class ZSkillShow(ZEntity host, EShowLoadType loadType) : ZShow<ZSkillShow>(EBattleDataType.ESkill, host, loadType);
