using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

public sealed partial class ZSkillShow__Storage : ZPureComponentStorage;
