using Orvex.ZAnim;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Plays what belongs to the moves of a body: to its states and to single clips. A layer has one at a time.</summary>
[ZPureComponentStorageType(typeof(ZAnimShow__Storage))]
public sealed partial class ZAnimShow(ZEntity host, EShowLoadType loadType) : ZShow<ZAnimShow>(EBattleDataType.EAnim, host, loadType)
{
    const float SlowestSpeed = 0.001f;

    ZControllerStateCallback? onRideState_;

    public override bool IsValid => Host.EntType is EEntityType.EntMonster or EEntityType.EntNpc or EEntityType.EntChar or EEntityType.EntVehicle;

    /// <summary>The host's own body begins a move.</summary>
    public void OnAnimStateStartEnd(EAnimLayer layer, bool isLoopEnd, float normalizedTime, float length, string mainClipName, in ZControllerState state)
    {
        if (!useRideAnimShow())
            OnStart(layer, normalizedTime, length, mainClipName, state);
    }

    /// <summary>Hears of the moves of what the host rides.</summary>
    public ZControllerStateCallback OnRideState => onRideState_ ??= OnRideAnimStateStartEnd;

    void OnRideAnimStateStartEnd(EAnimLayer layer, bool isLoopEnd, float normalizedTime, float length, string mainClipName, in ZControllerState state)
    {
        if (useRideAnimShow())
            OnStart(layer, normalizedTime, length, mainClipName, state);
    }

    /// <summary>Feet keep pace with the ground, and what waits for one to come down keeps pace with them.</summary>
    public override void Update(float deltaTime)
    {
        if (IsPlaying && (useRideAnimShow() ? Host.GetRideModel() : Host.Model)?.AnimComp?.ClipSpeed is { } clipSpeed)
        {
            // A halted one goes on later.
            var speed = MathF.Max(clipSpeed, SlowestSpeed);
            foreach (var component in compList_)
                foreach (var info in component.Infos)
                    if (info.ShowId == (long)EAnimLayer.BaseLayer)
                        info.KeepPace(speed);
        }
        base.Update(deltaTime);
    }

    protected override void InitZShowComps()
    {
        RegZShowComp<AnimActionShowComp>();
        RegZShowComp<EffectShowComp>();
        RegZShowComp<MaterialShowComp>();
        RegZShowComp<AudioShowComp>();
        RegZShowComp<FootFlagShowComp>();
        RegZShowComp<NoCharWeaponControlShowComp>();
        RegZShowComp<FaceSeqShowComp>();
        RegZShowComp<ShowEventShowComp>();
        RegZShowComp<FreeModelShowComp>();
    }

    bool useRideAnimShow() => Host.IsRidingControl && Host.GetRideType() == ERideType.RideTypeRider;

    void OnStart(EAnimLayer layer, float normalizedTime, float length, string mainClipName, in ZControllerState state)
    {
        if (layer > EAnimLayer.UpperLayer || !Enabled)
            return;
        InterruptBy(EShowInfoLifeCycleEndType.EForce, (long)layer, -1, 0);
        var isUpper = layer == EAnimLayer.UpperLayer;
        var speed = isUpper ? 1 : state.baseStateSpeed;
        if (FindStateShow(isUpper, state) is { } ofState)
            doPlay(ofState, layer, normalizedTime * length, speed);
        if (ZBattleDataMgr.Instance.TryGetAnimShow(mainClipName, out var ofClip))
            doPlay(ofClip, layer, ZAnimClipManager.Instance.GetClipLength(mainClipName) * normalizedTime, speed);
    }

    ZShowDataCore? FindStateShow(bool isUpper, in ZControllerState state)
    {
        if (isUpper ? state.upperStateEnum == 0 : state.baseStateEnum == 0)
            return null;
        var isRiding = useRideAnimShow();
        var model = isRiding ? Host.GetRideModel() : Host.Model;
        return Find(model?.GetAttrAnimBaseTemplate(), isUpper, state) ?? (isRiding ? null : Find(model?.GetAttrAnimBattleTemplate(), isUpper, state));
    }

    static ZShowDataCore? Find(string? template, bool isUpper, in ZControllerState state)
    {
        ZShowDataCore? core;
        return (isUpper ? ZBattleDataMgr.Instance.TryGetAnimShow(template, state.upperStateEnum, out core)
            : ZBattleDataMgr.Instance.TryGetAnimShow(template, state.baseStateEnum, out core)) ? core : null;
    }

    void doPlay(ZShowDataCore showDataCore, EAnimLayer layer, float passedTime, float stateSpeed)
    {
        // A body that is halted takes its pace up again, and what plays with it has to be there by then.
        var speed = Host.GetAttrAnimPace() * stateSpeed;
        SetShowContext(new() { AttackerUuid = Host.Uuid, Speed = speed > 0 ? speed : 1, PassedTime = passedTime, ShowId = (long)layer });
        PlayAll(showDataCore, (long)layer, 0, false);
    }
}
