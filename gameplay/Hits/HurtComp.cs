/*
 * Answers the host's OnBeHit event with what can be seen of a damage. onBeHurtEvent first lets
 * FindPlaces fill beHitPosList_, then has React mark body parts and start animations, hands the
 * damage to Host.Hurt, and last plays the self effect and the track, which read those places.
 * Heals skip React, Host.Hurt and the self effect; misses and immune hits skip just the first two.
 */
using Halvor;
using Halvor.Rendering;
using Halvor.Table;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Shows the damage that the server reports: where it struck, and what the body makes of it.</summary>
public sealed partial class HurtComp : ZComponent
{
    const string HitEvent = "ON_NORMAL_HIT_BUFF";

    /// <summary>
    /// Kept in a field so that OnDestroy unregisters the same handler that OnCreate registered.
    /// </summary>
    readonly ZEventHandler<DamageEventData> onBeHurtEvent_;

    public HurtComp() => onBeHurtEvent_ = new(onBeHurtEvent);

    public override void OnCreate() => Host.RegEvent(EEventLocalType.OnBeHit, onBeHurtEvent_);

    public override void OnDestroy() => Host.UnregEvent(EEventLocalType.OnBeHit, onBeHurtEvent_);

    void onBeHurtEvent(DamageEventData data)
    {
        var damage = data.Damage;
        if (DamageDataMgr.Instance.IsActive)
            DamageDataMgr.Instance.SetEffectData(Host.Uuid, damage, 1);
        var isHeal = damage.Type == EDamageType.Heal;
        var isMissed = damage.Type is EDamageType.Miss or EDamageType.Immune;
        // A hit of 0 is dropped unless it has a lucky value; heals and misses go on even with 0.
        if (!isHeal && !isMissed && damage is { Value: 0, LuckyValue: 0 })
            return;
        FindPlaces(damage, isHeal);
        if (!isHeal && !isMissed)
        {
            React(damage);
            Host.Hurt(damage);
        }
        if (!isHeal)
            playBeHitSelfEffect();
        playBeHitTrack(damage, IsFromPlayer(damage));
    }

    /// <summary>
    /// A blow of something the player summoned counts as the player's own.
    /// </summary>
    static bool IsFromPlayer(SyncDamageInfo damage) => ZEntityMgr.Instance.PlayerUuid is var player && (damage.AttackerUuid == player || damage.TopSummonerId == player);

    void React(SyncDamageInfo damage)
    {
        // A part that SetDamagedPartInfo has not stored yet is skipped. The stamp is taken up by
        // the next BodyPartComp.Update.
        if (damage.PartInfos != null && Host.GetComponent<BodyPartComp>() is { } body)
            foreach (var part in damage.PartInfos)
                if (body.TryGetDamagedPartInfo(part.PartId, out var struck))
                    struck.OnBeHit();
        // Monsters react here to buffs alone; their other damage matches no case. Characters and
        // NPCs get the upper-body animation, and the player's own body also the view change and
        // the script event.
        switch (Host.EntType)
        {
            case EEntityType.EntMonster when damage.DamageSource == EDamageSource.EDamageSourceBuff:
                ZBattleUtils.PlayBeHitAnimAddi(Host, damage);
                break;
            case EEntityType.EntChar or EEntityType.EntNpc:
                playBeHitAnim(damage);
                if (!Host.IsPlayer)
                    break;
                playBeHitWeather(damage.Value);
                CallLuaBridge.SendEvent(HitEvent);
                break;
        }
    }

    /// <summary>The upper body gives way while the legs go on.</summary>
    void playBeHitAnim(SyncDamageInfo damage)
    {
        if (!damage.IsNormal || Host.StateMachine.CurrentState is not (EActorState.ActorStateDefault or EActorState.ActorStateRideControl)
            || Host.GetLocalAttrVirtualMoveType() is EMoveType.MoveDash or EMoveType.MoveDashEnd)
            return;
        if (Host.IsRiding)
        {
            Host.SetAttrAnimUpper(AnimUpperData.Rent(EAnimUpper.ERideBehit, 0, default));
            return;
        }
        var way = -ZHitMgr.CalculateBeHitHorDir(ZEntityMgr.Instance.GetEntity(damage.AttackerUuid), Host, AboveGround(damage.DamagePos));
        way = Utility.ZMathExtension.GetVectorByWeightXz(way, damage.DamageWeight.X, damage.DamageWeight.Y, 0);
        var rotation = Host.GetLocalAttrVirtualRot();
        var isArmed = Host.GetAttr<int>(EAttrLocalType.EWeaponId) >= 1 && Host.GetLocalAttrInBattleShow();
        // The dot products turn the world direction into the host's own right and forward: for a
        // host that faces along X, a way of length 1 along X gives (0, 1).
        Host.SetAttrAnimUpper(AnimUpperData.Rent(isArmed ? EAnimUpper.EBattleBehit : EAnimUpper.EBehit, 0,
            new(Vector3.Dot(way, rotation * Vector3.Right), Vector3.Dot(way, rotation * Vector3.Forward))));
    }

    /// <summary>A heavy blow reddens the view.</summary>
    void playBeHitWeather(long damageValue)
    {
        var (health, most) = (Host.GetAttr<long>(EAttrType.AttrHp), Host.GetAttr<long>(EAttrType.AttrMaxHp));
        // With a maximum of 1000 and limits of 30 for health and 20 for the blow, 200 damage at
        // 500 health passes (50 > 30 and 20 >= 20), but at 300 health it does not. A maximum of 0
        // stops before the divisions.
        if (most > 0 && health * 100f / most > ZGlobalMgr<Global>.Instance.ResidualBloodPer && damageValue * 100f / most >= ZGlobalMgr<Global>.Instance.HitBloodPer)
            FarshoreEnvInterface.instance?.SetLowBloodVolumeWeather();
    }

    /// <summary>
    /// The source decides which component of the host plays the hit; if the host lacks it, nothing
    /// is played. Bullets give their owner id as the hit index too. A fall goes through none of
    /// these components, so its number is published from here, at the first place found.
    /// </summary>
    void playBeHitTrack(SyncDamageInfo damage, bool isFromPlayer)
    {
        switch (damage.DamageSource)
        {
            case EDamageSource.EDamageSourceSkill:
                Play(Host.Skill, ZBattleUtils.GetSkillEffectId(damage.OwnerId, damage.OwnerLevel), damage.OwnerStage, EBattleDataType.ESkill, damage.HitEventId);
                break;
            case EDamageSource.EDamageSourceBullet or EDamageSource.EDamageSourceFakeBullet:
                Play(Host.Bullet, damage.OwnerId, damage.OwnerStage, EBattleDataType.EBullet, damage.OwnerId);
                break;
            case EDamageSource.EDamageSourceBuff:
                Play(Host.Buff, damage.OwnerId, 0, EBattleDataType.EBuff, damage.HitEventId);
                break;
            case EDamageSource.EDamageSourceFall:
                var number = new HudEventDamageData();
                number.Init(damage.Value, damage is { IsRainbow: true, IsDead: true }, damage.Type, damage.TypeFlag, damage.DamageSource, damage.DamageMode,
                    beHitPosList_.Count > 0 ? beHitPosList_[0] : default, EDamageHudType.ECommon, isFromPlayer, 0, 0, 0, 0, 0, default, false);
                GlobalBroker.GetPublisher<HudDamageEvent>().Publish(new(Host, number));
                break;
        }

        void Play(ZShow? show, int showId, int categoryId, EBattleDataType type, int hitIndex) =>
            show?.PlayBeHit(showId, categoryId, damage.AttackerUuid, type, hitIndex, beHitPosList_, damage, isFromPlayer, false);
    }
}
