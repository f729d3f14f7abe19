/*
 * Runs the fishing stages as a state machine. changeFishingStage is the way into a stage:
 * enterStage plays its pose, sets its timer and starts its effects, then the stage is sent to the
 * server and written to the component that the float system listens to. updateStage counts the
 * timer down and moves on by itself from casting through waiting and biting to a miss, or from a
 * hit into the fight. Stages without a case there last until something else changes them. Scripts
 * told on the way may change the stage themselves, which the counter switches_ detects.
 */
using DAraz;
using DAraz.Pool.Collections;
using Halvor;
using Orvex.Util;
using Orvex.ZAnim;
using Quilmet.ZRpc;
using VeltEngine;
using Zproto;
using Zservice;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

// Each stage has its pose, and most of them their time. The server hears of all.
partial class PlayerFishingSystem
{
    const float STAGE_SYNC_INTERVAL = 0.5f;
    const string CastClip = "as_f_base_int_fishingpullupcasting", MissClip = "as_f_base_int_fishingmiss", CancelClip = "as_f_base_int_fishing_cancel", HitClip = "as_f_base_int_fishinghit";

    EPlayerFishingStage curState_;
    /// <summary>
    /// Seconds left in the current stage, shared by all timed stages; each sets it on entry.
    /// </summary>
    float stageTimeCount_;
    /// <summary>
    /// The first counts the dives still due, the second goes up with each stage change.
    /// </summary>
    int buoyTimeCount_, switches_;
    /// <summary>
    /// Minus infinity lets the first report of a fight through whatever the frame time is.
    /// </summary>
    double lastStageSyncTime_ = double.NegativeInfinity;

    void changeFishingStage(EPlayerFishingStage stage)
    {
        // Say this call gets 7 and a script starts another change from inside enterStage. That one
        // raises the counter to 8 and finishes, and this call then stops before it can overwrite
        // the newer stage.
        var own = ++switches_;
        // The vibration was started for the full bite time, so leaving early has to end it.
        if (curState_ == EPlayerFishingStage.WaitHarvesting)
            vibrateService_.StopVibrate();
        enterStage(stage);
        // A script that heard of the stage may have gone on to another one.
        if (own != switches_)
            return;
        syncFishingStageToServer(stage).Forget();
        // Set before Write, so that code reacting to the component's change already finds the new
        // stage here.
        curState_ = stage;
        Write(stage, static (ref PlayerFishingStageComponent component, EPlayerFishingStage value) => component.Stage = value);
    }

    void enterStage(EPlayerFishingStage stage)
    {
        switch (stage)
        {
            case EPlayerFishingStage.WaitRod:
                // Removes float and fish, so a stage without a cast starts from nothing.
                resetFishing();
                Play(EAnimBase.EIdle);
                break;
            case EPlayerFishingStage.Ready:
                resetFishing();
                Play(EAnimBase.EFishingIdle);
                break;
            case EPlayerFishingStage.Casting:
                Play(EAnimBase.EFishingCasting, true);
                cameraManager_.CameraInvoke(ECameraState.Fishing, true, cameraTemplateArr_);
                stageTimeCount_ = LengthOf(CastClip);
                break;
            case EPlayerFishingStage.CastingWait:
                Play(EAnimBase.EFishingCastingWait);
                floatSystem_.CreateFloatEntity(Player.GetPlayerFishingAreaPosition(), Player.GetPlayerFishingAreaRotation());
                // Stored in milliseconds: 2500 becomes 2.5 seconds.
                stageTimeCount_ = Player.PureComponents.Get<PlayerFishingStageComponent>().CastingWaitTime / 1000f;
                Tell(LuaEventDefine.FishingWaitBite);
                break;
            case EPlayerFishingStage.BiteHook:
                beginDives();
                break;
            case EPlayerFishingStage.WaitHarvesting:
                // The time to strike in; when it runs out, updateStage turns the stage into a
                // miss.
                stageTimeCount_ = Player.PureComponents.Get<PlayerFishingAttrComponent>().BiteTime;
                vibrateService_.VibrateForTime((int)(stageTimeCount_ * 1000));
                Tell(LuaEventDefine.FishingBiteHook, true);
                break;
            case EPlayerFishingStage.Miss:
                Play(EAnimBase.EFishingMiss, true);
                stageTimeCount_ = LengthOf(MissClip);
                resetFishing();
                break;
            case EPlayerFishingStage.Cancel:
                // curState_ still holds the stage being left, because changeFishingStage assigns
                // it only after this method. A cancel during the bite looks like a miss.
                var isBitten = curState_ == EPlayerFishingStage.BiteHook;
                Play(isBitten ? EAnimBase.EFishingMiss : EAnimBase.EFishingCancel, !isBitten);
                stageTimeCount_ = LengthOf(isBitten ? MissClip : CancelClip);
                resetFishing();
                break;
            case EPlayerFishingStage.Hit:
                Play(EAnimBase.EFishingHit, true);
                stageTimeCount_ = LengthOf(HitClip);
                vibrateService_.StopVibrate();
                break;
            case EPlayerFishingStage.FinishShowStart:
                PlayShow(Player);
                var fish = Player.PureComponents.Get<PlayerFishingFishComponent>();
                // Miss, Cancel, Ready and WaitRod take the fish off again through resetFishing.
                rodService_.SetEntityFishingFish(Player, fish.FishId, fish.FishSize);
                break;
        }
    }

    internal void updateStage(float deltaTime)
    {
        switch (curState_)
        {
            case EPlayerFishingStage.Casting when IsOver(deltaTime):
                changeFishingStage(EPlayerFishingStage.CastingWait);
                break;
            case EPlayerFishingStage.CastingWait when IsOver(deltaTime):
                changeFishingStage(EPlayerFishingStage.BiteHook);
                break;
            case EPlayerFishingStage.BiteHook when IsOver(deltaTime):
                // The first dive has already happened on entry. A count of 3 gives two more here,
                // going 3, 2, 1, and the third time the timer runs out the strike begins; 0 and 1
                // both mean a single dive.
                if (buoyTimeCount_ < 2)
                {
                    changeFishingStage(EPlayerFishingStage.WaitHarvesting);
                    break;
                }
                stageTimeCount_ = Global.FishingBuoyDiveTime;
                buoyTimeCount_--;
                dive();
                break;
            case EPlayerFishingStage.WaitHarvesting when IsOver(deltaTime):
                // A script may answer the event by changing the stage; the miss must not replace
                // its choice.
                var own = switches_;
                Tell(LuaEventDefine.FishingBiteHook, false);
                if (own == switches_)
                    changeFishingStage(EPlayerFishingStage.Miss);
                break;
            case EPlayerFishingStage.Miss or EPlayerFishingStage.Cancel when IsOver(deltaTime):
                changeFishingStage(EPlayerFishingStage.Ready);
                break;
            case EPlayerFishingStage.Hit when IsOver(deltaTime):
                // Goes on to PullUp if the input is already held, otherwise to Control.
                beginFight();
                break;
            case EPlayerFishingStage.Control or EPlayerFishingStage.PullUp:
                steer(deltaTime, curState_ == EPlayerFishingStage.PullUp);
                break;
        }
    }

    /// <summary>
    /// The subtraction sits in the case guard, so it runs once a tick and only for the stage whose
    /// label matched.
    /// </summary>
    bool IsOver(float deltaTime) => (stageTimeCount_ -= deltaTime) < 0;

    void beginDives()
    {
        if (!FishingTableBase.Rows.TryGetValue(Player.PureComponents.Get<PlayerFishingFishComponent>().FishId, out var row))
            return;
        var times = row.BuoyRandomTime;
        if (times.Length < 2)
            ZDebug.LogError("Fishing BuoyRandomTime配置错误, fishId={0}", row.FishId);
        // The + 1 keeps the second number in the draw: [1, 3] gives Range(1, 4), so 1, 2 or 3
        // dives.
        buoyTimeCount_ = EngineRandom.Range(times.Length > 0 ? times[0] : 0, (times.Length > 1 ? times[1] : 0) + 1);
        stageTimeCount_ = Global.FishingBuoyDiveTime;
        dive();
        Tell(LuaEventDefine.FishingBuoyDive);
    }

    void dive()
    {
        vibrateService_.VibrateForTime((int)(Global.FishingBuoyDivPhoneVibrationTime * 1000));
        floatSystem_.BiteHookFloatShowEffect();
    }

    /// <summary>
    /// Shared by the stages that end or precede a cast. Besides float and fish it puts the rod back
    /// to the middle and calls off a camera that is still waiting to open.
    /// </summary>
    void resetFishing()
    {
        floatSystem_.DestroyFloatEntity();
        (curFishingDir, anim2DMixY) = (0, 0);
        rodService_.ClearEntityFishingFish(Player);
        ZCancelSource.Return(ref cancelSource_);
    }

    void Play(EAnimBase state, bool stayLastFrame = false, Vector2 param = default) => Player.SetAttrAnimBase(AnimBaseData.Rent(state, -1, param, -1, stayLastFrame));

    /// <summary>Holds up what was caught.</summary>
    internal static void PlayShow(ZEntity character)
    {
        // Two animations in order: the start leads into the loop.
        var states = ZList<EAnimBase>.Rent(8);
        states.Add(EAnimBase.EFishingShowStart);
        states.Add(EAnimBase.EFishingShowLoop);
        character.SetAttrAnimBase(AnimBaseData.Rent(states, -1, null, false));
        ZList.Return(ref states!);
    }

    static float LengthOf(string clip) => ZAnimClipManager.Instance.GetClipLength(clip);

    /// <summary>Who pulls and lets go all the time is reported now and then.</summary>
    async VeltTask syncFishingStageToServer(EPlayerFishingStage stage)
    {
        var isFight = stage is EPlayerFishingStage.Control or EPlayerFishingStage.PullUp;
        // Holding and letting go can switch stages many times a second. A switch 0.3 seconds after
        // the last fight report is dropped, not sent later; other stages are not held back.
        if (isFight && ZTimeUtils.FrameTime - lastStageSyncTime_ < STAGE_SYNC_INTERVAL)
            return;
        // The caller doesn't wait for this task, so failures are logged here and the local stage
        // stays as it is.
        try
        {
            if (ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true) is not { } server)
                return;
            // Stamped only once there is a server to talk to, so a report without one doesn't hold
            // up the next.
            if (isFight)
                lastStageSyncTime_ = ZTimeUtils.FrameTime;
            var request = FishingSetStageRequest.Rent();
            request.Stage = (int)stage;
            var result = await server.FishingSetStage(request, ZCancelSource.NeverCancelToken);
            if (result != EErrorCode.ErrSuccess)
                ZDebug.LogError("[RPC] FishingSetStage is Error stage = {0}, ret = {1}", stage, result);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
    }
}
