using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(ZSkillShow__Storage))]
public sealed partial class ZSkillShow : ZShow<ZSkillShow>;
