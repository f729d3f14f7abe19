/*
 * Plays a bullet one stage at a time. Play finds the show data by the host's id, ends what the
 * stage before left, sets the context and then lets the components start their records. StopBullet
 * ends the host's infos outright.
 */
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Plays what a bullet looks and sounds like on its way and at its end, and what bullets do to whom they hit.</summary>
[ZPureComponentStorageType(typeof(ZBulletShow__Storage))]
public sealed partial class ZBulletShow(ZEntity host, EShowLoadType loadType) : ZShow<ZBulletShow>(EBattleDataType.EBullet, host, loadType)
{
    /// <summary>
    /// Enabled asks this too, so the show of a trap stays disabled even when it is switched on.
    /// </summary>
    public override bool IsValid => Host.EntType switch
    {
        EEntityType.EntBullet or EEntityType.EntClientBullet => true,
        EEntityType.EntZone or EEntityType.EntDrop or EEntityType.EntTrap => false,
        _ => Host.SourceType == EEntitySourceType.EntitySourceServer,
    };

    /// <summary>The bullet's present stage begins.</summary>
    public void Play(long uuid, Vector3 effectWorldPos, bool isDeadShow)
    {
        var showId = Host.GetAttr<int>(EAttrType.AttrId);
        // Without data it leaves before the interrupt, so what already plays goes on.
        if (!ZBattleDataMgr.Instance.TryGetShowDataCore(showId, EBattleDataType.EBullet, out var core))
            return;
        var stage = Host.PureComponents.Has<AttrBulletComponent>() ? Host.GetBulletAttr().Stage : 0;
        // This must come before SetShowContext, which looks for infos still playing to set
        // IsReplayStage: what ends here no longer counts.
        Interrupt(EShowInfoLifeCycleEndType.EStage, Host.Uuid, false);
        SetShowContext(new()
        {
            TargetPoint = effectWorldPos, AttackerUuid = Host.Uuid, ShowUuid = uuid, ShowId = showId, CategoryId = stage,
            SourceType = isDeadShow ? EBattleSourceType.EBulletDestroy : EBattleSourceType.ENone,
        });
        PlayAll(core, showId, stage, false);
    }

    public void StopBullet() => Interrupt(EShowInfoLifeCycleEndType.EForce, Host.Uuid, false);

    protected override void InitZShowComps()
    {
        // The order sets the places: PlayAll goes through them forwards, Interrupt backwards.
        RegZShowComp<EffectShowComp>();
        RegZShowComp<MaterialShowComp>();
        RegZShowComp<MultiEffectShowComp>();
        RegZShowComp<AudioShowComp>();
        RegZShowComp<BulletShowComp>();
        RegZShowComp<DamageHudShowComp>();
        RegZShowComp<ActionShowComp>();
        RegZShowComp<CameraImpulseShowComp>();
        RegZShowComp<BeHitLightShowComp>();
    }
}
