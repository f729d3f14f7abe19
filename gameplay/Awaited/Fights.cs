namespace Orvex.ZGame;

// Parts of entities that do nothing yet: each leaves this file when it is built.
public sealed class BulletComp : ZComponent;
public sealed class DummyComp : ZComponent;
public sealed class ItemMoveComp : ZComponent;
public sealed class PassiveSkillComp : ZComponent;
public sealed class ZStateBulletMoveComp : ZComponent;
public sealed class ZStateEightDirMoveComp : ZComponent;
public sealed class ZStateFollowComp : ZComponent;
public sealed class ZStateSeqBaseAnimComp : ZComponent;
public sealed class PlayerHpWatcher : AwaitedWatcher;
public sealed class ReplaceSkillListAttrWatcher : AwaitedWatcher;
public sealed class SkillCDAttrWatcher : AwaitedWatcher;
