/*
 * Runs the player's fishing from the enter event to the exit event. enterFishing raises
 * isFishing_, writes the rod, picks the first stage and opens camera and view; exitFishing lowers
 * the flag and takes this back. In between, script calls write values into the player's components
 * and ask for stages, Tick drives the current stage, and changes of the rod and input components
 * come back through the subscriptions and move the stage on. Stage requests are dropped while
 * isFishing_ is false, whereas plain values are written whenever there is a player entity.
 */
using DAraz;
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using VeltEngine;
using VeltEngine.Container;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <inheritdoc cref="IPlayerFishingSystem"/>
[RegisterService]
public sealed partial class PlayerFishingSystem : ZSystemBase, IPlayerFishingSystem, ITickable
{
    const int TEMPLATE_ID = 3688, TEMPLATE_ID1 = 3001, TEMPLATE_ID_FISH = 1000;

    static readonly int[] cameraTemplateArr_ = [TEMPLATE_ID], cameraTemplateArr1_ = [TEMPLATE_ID1], cameraTemplateFishArr_ = [TEMPLATE_ID_FISH];

    readonly IPlayerEntityService playerEntityService_;
    readonly IPlayerFishingFloatSystem floatSystem_;
    readonly IPlayerInputController inputController_;
    readonly ICameraManager cameraManager_;
    readonly IFishingAreaService areaService_;
    readonly IFishingRodService rodService_;
    readonly IVibrateService vibrateService_;
    readonly IItemDataService itemDataService_;
    ZCancelSource? cancelSource_;
    /// <summary>
    /// True from the start of enterFishing until exitFishing begins.
    /// </summary>
    bool isFishing_;

    public PlayerFishingSystem(IPlayerEntityService playerEntityService, IPlayerFishingFloatSystem floatSystem, IPlayerInputController inputController, IFishingAreaService areaService,
        IVibrateService vibrateService, ICameraManager cameraManager, IFishingRodService rodService, IItemDataService itemDataService, ISubscriber<PureComponentChangedEvent<PlayerFishingRodComponent>> rods,
        ISubscriber<PureComponentChangedEvent<PlayerFishingInputComponent>> inputs, ISubscriber<PlayerEnterFishingState> enters, ISubscriber<PlayerExitFishingState> exits)
    {
        (playerEntityService_, floatSystem_, inputController_, areaService_, vibrateService_, cameraManager_, rodService_, itemDataService_) =
            (playerEntityService, floatSystem, inputController, areaService, vibrateService, cameraManager, rodService, itemDataService);
        // Subscribed after the fields are filled, since the handlers use them. A rod set through
        // SetFishingRod comes back here and reaches onRodChanged.
        rods.Subscribe(change => onRodChanged(change.Read().Value.RodId)).DisposeWith(this);
        inputs.Subscribe(change => onInputChanged(change.Read().Value.IsPressed)).DisposeWith(this);
        enters.Subscribe(_ => enterFishing()).DisposeWith(this);
        exits.Subscribe(_ => exitFishing()).DisposeWith(this);
    }

    static Global Global => ZGlobalMgr<Global>.Instance;

    PlayerEnt Player => playerEntityService_.PlayerEntity!;

    public void Tick()
    {
        if (isFishing_)
            updateStage(Time.DeltaTime);
    }

    // Scripts may answer late: whoever fishes no more is beyond them.

    public void CastingFishingRod(int fishId, int waitMills)
    {
        if (!isFishing_)
            return;
        // Written ahead of the stage change, so that whatever runs on entering Casting finds this
        // cast's wait and not the last one's.
        Write(waitMills, static (ref PlayerFishingStageComponent stage, int milliseconds) => stage.CastingWaitTime = milliseconds);
        changeFishingStage(EPlayerFishingStage.Casting);
        Write(fishId, static (ref PlayerFishingFishComponent fish, int id) => fish.FishId = id);
    }

    public void HarvestingFishingRod()
    {
        if (curState_ == EPlayerFishingStage.WaitHarvesting)
            Ask(EPlayerFishingStage.Hit);
    }

    public void DragFishingRod() { }

    public void FishingProgressChange(int progress) => Write(progress, static (ref PlayerFishingProgressComponent fight, int percent) => fight.FishingProgress = percent);

    public void FishingSuccess(int fishSize)
    {
        if (!isFishing_)
            return;
        Write(fishSize, static (ref PlayerFishingFishComponent fish, int size) => fish.FishSize = size);
        // The show passes through its start into its loop within one call; in the other order it
        // would be left at the start.
        changeFishingStage(EPlayerFishingStage.FinishShowStart);
        changeFishingStage(EPlayerFishingStage.FinishShowLoop);
    }

    public void FishingSuccessShowEnd() => Ask(IdleStage);
    public void FishingRodBreak() => Ask(EPlayerFishingStage.Miss);
    public void FishingRunAway() => Ask(EPlayerFishingStage.Miss);
    public void FishingQTEEnd() => Ask(EPlayerFishingStage.QteEnd);
    public void FishingCancel() => Ask(EPlayerFishingStage.Cancel);
    public void FishingRodTensionChange(float tension) => Write(tension, static (ref PlayerFishingRodTensionComponent rod, float value) => rod.RodTension = value);
    public void SetFishingRod(int rodId) => Write(rodId, static (ref PlayerFishingRodComponent rod, int id) => rod.RodId = id);
    public void SetFishingBait(int baitId) { }
    public void SetFishingInteractionInfo(long uuid) => Write(uuid, static (ref PlayerFishingComponent place, long host) => place.FishingObjUuid = host);

    /// <summary>
    /// Replaces the whole component, so a field not listed here falls back to what a new one holds.
    /// </summary>
    public void InitFishingAttr(float fishSpeed, float fishPathInterval, float biteTime, float fishStayInterval) => Write(
        new PlayerFishingAttrComponent { FishSpeed = fishSpeed, FishPathInterval = fishPathInterval, BiteTime = biteTime, FishStayInterval = fishStayInterval },
        static (ref PlayerFishingAttrComponent fish, PlayerFishingAttrComponent values) => fish = values);

    protected override void OnDispose()
    {
        ZCancelSource.Return(ref cancelSource_);
        base.OnDispose();
    }

    /// <summary>
    /// Action cannot take its argument by ref, hence a delegate of its own. The value travels as a
    /// second argument, so the lambdas can be static and capture nothing.
    /// </summary>
    delegate void Change<T, TValue>(ref T component, TValue value);

    EPlayerFishingStage IdleStage => RodId != 0 ? EPlayerFishingStage.Ready : EPlayerFishingStage.WaitRod;

    int RodId => Player.PureComponents.Get<PlayerFishingRodComponent>().RodId;

    void Ask(EPlayerFishingStage stage)
    {
        if (isFishing_)
            changeFishingStage(stage);
    }

    /// <summary>
    /// Losing the rod (id 0) leads to WaitRod from whatever stage; gaining one leads to Ready just
    /// from WaitRod, so swapping rod 5 for rod 7 in the middle of a catch leaves the stage alone.
    /// While fishing, the rod service hears of the new id either way, 0 included.
    /// </summary>
    void onRodChanged(int rodId)
    {
        if (!isFishing_)
            return;
        if (rodId == 0)
            changeFishingStage(EPlayerFishingStage.WaitRod);
        else if (curState_ == EPlayerFishingStage.WaitRod)
            changeFishingStage(EPlayerFishingStage.Ready);
        rodService_.SetEntityFishingRod(Player, rodId);
    }

    /// <summary>
    /// Pressing in Control pulls up, and letting go in PullUp returns to Control. Other pairs of
    /// stage and input change nothing, such as a press during Casting.
    /// </summary>
    void onInputChanged(bool isPressed)
    {
        if (curState_ == EPlayerFishingStage.Control && isPressed)
            Ask(EPlayerFishingStage.PullUp);
        else if (curState_ == EPlayerFishingStage.PullUp && !isPressed)
            Ask(EPlayerFishingStage.Control);
    }

    /// <summary>
    /// The flag is raised before the rod is written, because onRodChanged ignores a rod without it.
    /// The speeds are configured in hundredths: 250 becomes 2.5.
    /// </summary>
    void enterFishing()
    {
        (qteAutoResetSpeed_, qteInputMoveSpeed_, isFishing_) = (Global.FishingDefaultSpeed / 100f, Global.FishingDragSpeed / 100f, true);
        // Turns the saved rod's uuid into an item id. Without character data, a fishing setting or
        // a matching item, the component keeps the rod id it had.
        using (var writer = AttrComponentUtil.GetWriterNotifyNow<PlayerFishingRodComponent>(Player))
            if (Player.PureComponents.Get<CharDataComponent>().Data?.FishSetting is { } setting && itemDataService_.TryGetItemIdByUuid((long)setting.RodUuid, out var rod, false))
                writer.Value.RodId = rod;
        // Chosen after the writer is closed, as IdleStage reads the rod id back from the
        // component.
        changeFishingStage(IdleStage);
        cameraManager_.CloseCullingMask(ZLayerUtils.LAYER_MASK_SCENE_OBJECT, CameraManager.ECameraCullingType.Default);
        setupSpot();
        Tell(LuaEventDefine.FishingVmOpen);
        cameraManager_.CameraInvoke(ECameraState.Fishing, true);
    }

    void exitFishing()
    {
        // Lowered before the reset, so that rod or input changes that follow can no longer move
        // the stage.
        isFishing_ = false;
        resetFishing();
        cameraManager_.OpenCullingMask(ZLayerUtils.LAYER_MASK_SCENE_OBJECT, CameraManager.ECameraCullingType.Default);
        cameraManager_.CameraInvoke(ECameraState.Fishing, false, cameraTemplateArr1_);
        vibrateService_.StopVibrate();
        // Called directly, since Ask would drop the request now that the flag is down.
        changeFishingStage(EPlayerFishingStage.Leave);
    }

    /// <summary>Others hear of it at the end of the frame.</summary>
    void Write<T, TValue>(TValue value, Change<T, TValue> change) where T : struct
    {
        // Without a player entity the value is lost, not kept for later.
        if (playerEntityService_.PlayerEntity is not { } player)
            return;
        using var writer = AttrComponentUtil.GetWriter<T>(player);
        change(ref writer.Value, value);
    }

    static void Tell(string name) => CallLuaBridge.SendEvent(name);

    static void Tell<T>(string name, T value) => CallLuaBridge.SendEvent(name, value);
}
