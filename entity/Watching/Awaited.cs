/*
 * Supplies entity watcher classes that can be registered with an owner but react to nothing. They
 * share a base that names no attributes, so binding one subscribes it to nothing and no attribute
 * write marks it. None overrides OnInit, OnCreate or OnDestroy, so ZAttrWatcherCollection sets no
 * step bits for them, yet each one registered still takes one of the owner's 64 places.
 */
namespace Orvex.ZGame;

// Watchers that do nothing yet: each leaves this file when it is built.
public abstract class AwaitedWatcher : ZEntityAttrWatcher
{
    /// <summary>
    /// Bind and Unbind loop over this array, so an empty one makes both leave the attributes alone.
    /// A class that is to react has to override it as well as OnAttrChanged.
    /// </summary>
    protected override uint[] CheckAttrIndex => [];

    public override void OnAttrChanged() { }
}

/// <summary>
/// The implicit public constructor without parameters is what RegAttrWatcher needs for its new()
/// constraint.
/// </summary>
public sealed class BasicFleshyTypeAttrWatcher : AwaitedWatcher;
public sealed class BattleAttrWatcher : AwaitedWatcher;
public sealed class BattleResourceAttrWatcher : AwaitedWatcher;
public sealed class BuffListAttrWatcher : AwaitedWatcher;
public sealed class BuffListChangeAttrWatcher : AwaitedWatcher;
public sealed class BulletAttrWatcher : AwaitedWatcher;
public sealed class EStiffBreakAttrWatcher : AwaitedWatcher;
public sealed class FirstAttackWatcher : AwaitedWatcher;
public sealed class HpAttrWatcher : AwaitedWatcher;
public sealed class InOverdriveAttrWatcher : AwaitedWatcher;
public sealed class MonsterBattleAttrWatcher : AwaitedWatcher;
public sealed class MonsterBePressWatcher : AwaitedWatcher;
public sealed class MonsterBreakStageWatcher : AwaitedWatcher;
public sealed class MonsterRankWatcher : AwaitedWatcher;
public sealed class MultActionAttrWatcher : AwaitedWatcher;
public sealed class MultActionStateWatcher : AwaitedWatcher;
public sealed class OfflineTimeWatcher : AwaitedWatcher;
public sealed class ParkourRankWatcher : AwaitedWatcher;
public sealed class ParkourRunAttrWatcher : AwaitedWatcher;
public sealed class PlayerAIWatcher : AwaitedWatcher;
public sealed class PlayerHpWatcher : AwaitedWatcher;
public sealed class PlayerSkillSlotWatcher : AwaitedWatcher;
public sealed class ProfessionAttrWatcher : AwaitedWatcher;
public sealed class ReplaceSkillListAttrWatcher : AwaitedWatcher;
public sealed class ResonanceIDAttrWatcher : AwaitedWatcher;
public sealed class ShieldAttrWatcher : AwaitedWatcher;
public sealed class SkillCDAttrWatcher : AwaitedWatcher;
public sealed class SkillLevelListAttrWatcher : AwaitedWatcher;
public sealed class SkillSlotAttrWatcher : AwaitedWatcher;
public sealed class VehicleAttrWatcher : AwaitedWatcher;
public sealed class WeaponHitTypeAttrWatcher : AwaitedWatcher;
public sealed class WeaponSkinAttrWatcher : AwaitedWatcher;
