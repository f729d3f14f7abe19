namespace Orvex.ZGame;

// Parts of entities that do nothing yet: each leaves this file when it is built.
public sealed class DummyComp : ZComponent;
public sealed class ZStateFollowComp : ZComponent;
public sealed class PlayerHpWatcher : AwaitedWatcher;
public sealed class ReplaceSkillListAttrWatcher : AwaitedWatcher;
public sealed class SkillCDAttrWatcher : AwaitedWatcher;
