/*
 * Runs the aiming of a skill from its start until it is used or given up. BeginIndicator turns the
 * skill's table row into data_, and begin sets the state, adds the effect and opens the camera.
 * LateUpdate then moves the mark each frame, until FireSkill, TryCancelIndicator or a new state of
 * the player leads to end, which clears all this. Init has to come first, since it makes the scene
 * node and the cancel source that the rest uses. Lua hears of start and end through the same event
 * with true or false.
 */
using DAraz;
using DAraz.Interface;
using Halvor;
using Halvor.Table;
using Orvex.Core;
using Orvex.Util;
using Orvex.Utility;
using Orvex.ZEffect;
using VeltEngine;
using Zproto;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>Shows on the ground where a skill will go, and lets it go there when the player says so.</summary>
public sealed partial class ZIndicatorMgr : ZSingleton<ZIndicatorMgr>, ILifecycle, ILateUpdate, ISceneLifecycle
{
    const string circleEffectAddr_ = "effect/common_new/p_fx_aim_circle", dirEffectAddr_ = "effect/common_new/p_fx_aim_arrow", IndicatorGoName = "IndicatorGo";

    /// <summary>Of the setting, for those who let go of a key to let go of the skill.</summary>
    const int ByRelease = 2;

    /// <summary>Frames until an effect looks as it should.</summary>
    const int FirstFrames = 3;

    /// <summary>
    /// Kept in a field because UnInit has to unregister the same object that Init registered.
    /// </summary>
    readonly ZEventHandler<int, int> beforeCameraStateExit_;
    IndicatorData data_;
    Scenode? indicatorGo_;
    long indicatorEffectUid_;
    Vector3 indicatorPos_;
    Quaternion indicatorRot_;
    double beginTime_;

    /// <summary>0 once the mark has its size.</summary>
    int beginFrame_;
    /// <summary>
    /// Read once in begin, so one aim keeps to one kind of input from start to end.
    /// </summary>
    bool isPcMode_;
    EActorState enterState_;

    /// <summary>
    /// When the camera leaves the Default state, in which openCamera works, the aim ends at once. A
    /// camera that still waits to go back after a used skill is closed too.
    /// </summary>
    public ZIndicatorMgr() => beforeCameraStateExit_ = new((last, _) =>
    {
        if (last == (int)ECameraState.Default)
            TryCancelIndicator(true, true);
    });

    /// <summary>The player aims.</summary>
    public bool IsEnable { get; private set; }

    /// <summary>The skill goes when its key is let go.</summary>
    public bool IsPCUpRelease { get; private set; }

    /// <summary>He aims at something that the skill can reach.</summary>
    public bool IsCanRelease { get; private set; }

    public IndicatorType Type => data_.Type;

    public int SlotId => data_.SlotId;

    /// <summary>
    /// Needs the player to exist: nothing here tests for null before using it.
    /// </summary>
    static PlayerEnt Host => ZEntityMgr.Instance.PlayerEnt!;

    static Global Global => ZGlobalMgr<Global>.Instance;

    public void Init()
    {
        cancelSource_ = ZCancelSource.Rent();
        indicatorGo_ = new(IndicatorGoName);
        // The node outlives scene changes and is used again for each aim; UnInit destroys it.
        VeltObject.DontDestroyOnLoad(indicatorGo_);
        ZWorld.Instance.RegWorldEvent(EEventLocalType.BeforeCameraStateExit, beforeCameraStateExit_);
    }

    public void UnInit()
    {
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.BeforeCameraStateExit, beforeCameraStateExit_);
        // Removes the effect before the node that it hangs on is destroyed.
        OnLeaveScene();
        ZCancelSource.Return(ref cancelSource_);
        (cameraCancelToken_, cameraOpenId_) = (0, 0);
        VeltObject.DestroyImmediate(indicatorGo_);
        indicatorGo_ = null;
    }

    /// <param name="needFuncOpen">only if the player wants to aim</param>
    public static bool CheckIndicatorEnable(int skillID, bool needFuncOpen) =>
        !Host.GetAttr<bool>(EAttrLocalType.EAutoBattleSwitch) && (!needFuncOpen || ZSettingUtility.GetSettingValueBool(EnumSettingID.SkillController, out _))
        && SkillTableBase.Rows.TryGetValue(skillID, out var row, false) && row.IndicatorParam.Length > 1;

    /// <returns>false for a skill that is not aimed</returns>
    public bool BeginIndicator(int skillSlotID, int skillID)
    {
        // Comes before the running aim is ended, so asking for a skill that is not aimed leaves
        // that aim as it is.
        if (!buildIndicatorData(skillID, skillSlotID, out var data))
            return false;
        // The camera stays open between the two aims; openCamera then gives it a new id instead of
        // switching it on again.
        if (IsEnable)
            end(false, false);
        begin(data);
        return true;
    }

    /// <summary>Uses the skill where the player aims.</summary>
    public void FireSkill()
    {
        // Without a valid place the call does nothing and the aim goes on.
        if (!IsEnable || !IsCanRelease)
            return;
        // Place and rotation are set on the player before the skill is fired, as that call is
        // handed the skill's id alone.
        Host.SetIndicatorPos(indicatorPos_);
        Host.SetIndicatorRot(indicatorRot_);
        // The camera goes back when the skill is over.
        var isUsed = Host.GetComponent<PlayerSkillInputComp>()!.SkillInputMgr.FirePlaySkillByIndicator(data_.SkillId);
        // If the skill was refused nobody else will close the camera, so it is closed here, after
        // the usual delay.
        end(false, !isUsed);
    }

    /// <returns>whether the player was aiming</returns>
    public bool TryCancelIndicator(bool immediate, bool closeCamera)
    {
        var wasAiming = IsEnable;
        // When nobody aims, a request that is immediate and wants the camera closed still matters:
        // the camera can outlive the aim.
        if (wasAiming)
            end(immediate, closeCamera);
        else if (immediate && closeCamera)
            CloseCamera(true, 0);
        return wasAiming;
    }

    public void LateUpdate(float deltaTime)
    {
        if (!IsEnable)
            return;
        // The state in which the aim began is allowed for as long as it lasts, besides Default and
        // Skill. A player who begins in Default and then dies stops aiming.
        if (Host.StateMachine.CurrentState is var state && state != enterState_ && state is not (EActorState.ActorStateDefault or EActorState.ActorStateSkill))
            end(false, true);
        else
            Move(deltaTime);
    }

    /// <summary>
    /// Also a part of UnInit. Unlike end it sends no event to Lua and does not touch the camera.
    /// </summary>
    public void OnLeaveScene()
    {
        (IsEnable, data_) = (false, default);
        destroyIndicatorEffect();
    }

    public void OnClientEnterScene(int sceneId) { }

    public void OnEnterScene(int sceneId) { }

    public void OnAfterEnterScene(int sceneId) { }

    public void OnEndSwitchScene() { }

    static bool buildIndicatorData(int skillID, int skillSlotID, out IndicatorData data)
    {
        data = default;
        // The first two values, type and reach, are required.
        if (!SkillTableBase.Rows.TryGetValue(skillID, out var row, false) || row.IndicatorParam is not { Length: > 1 } values)
            return false;
        // Width falls back to 1 and length to the width: two values give a mark of 1 by 1, a third
        // of 3 gives 3 by 3, and a fourth sets the length alone.
        var width = values.Length > 2 ? values[2] : 1;
        data = new((IndicatorType)(int)values[0], true, skillID, skillSlotID, width, values.Length > 3 ? values[3] : width, values[1], Host.GetAttrTargetId(), "");
        if (!ZBattleUtils.IsFlagSkill(skillID))
            return true;
        // Counts from 1: with three addresses, 3 takes the one at index 2, while 0 and 4 take none
        // of them.
        var mark = ZBattleUtils.GetFlagSkillIdx(skillID);
        data = data with { NeedOpenCamera = false, TargetUuid = 0, EffectAddr = mark > 0 && mark <= Global.FlagSkillEffectAddr.Length ? Global.FlagSkillEffectAddr[mark - 1] : "" };
        return true;
    }

    void begin(in IndicatorData data)
    {
        (IsEnable, IsCanRelease, data_, isSelectTarget_, enterState_) = (true, true, data, data.TargetUuid != 0, Host.StateMachine.CurrentState);
        (beginTime_, beginFrame_, screenCenterPos_, isPcMode_) = (ZTimeUtils.FrameTime, Time.FrameCount, default, GameContext.IsPlayInPCMode);
        (indicatorPos_, indicatorRot_) = (Host.GetLocalAttrVirtualPos(), Host.GetLocalAttrVirtualRot());
        // Puts the mark on the target, or turns it there, before it is first placed; otherwise it
        // would start at the player.
        moveByTarget();
        // Hidden by its size until FirstFrames have passed, when Move calls Show.
        indicatorGo_!.Transform.LocalScale = Vector3.Zero;
        Place();
        // Flag skills do not go on release, whatever the setting says.
        IsPCUpRelease = isPcMode_ && !ZBattleUtils.IsFlagSkill(data.SkillId) && ZSettingUtility.GetSettingValueInt(EnumSettingID.SkillControllerPcUp, out _) == ByRelease;
        indicatorEffectUid_ = ZEffectManager.Instance.AddIndicatorEffect(
            data.Type != IndicatorType.Point ? dirEffectAddr_ : data.EffectAddr != "" ? data.EffectAddr : circleEffectAddr_, indicatorGo_.Transform);
        if (isPcMode_ && data.NeedOpenCamera)
            openCamera();
        CallLuaBridge.DispatchEvent("OpenSkillRoulette", data.SlotId, true);
    }

    void end(bool immediate, bool closeCamera)
    {
        destroyIndicatorEffect();
        if (isPcMode_ && closeCamera)
            CloseCamera(immediate, 0);
        // Saved because data_ is cleared before the event is sent; Lua thus hears of the end when
        // IsEnable is already false.
        var slot = data_.SlotId;
        (IsEnable, IsCanRelease, data_) = (false, false, default);
        CallLuaBridge.DispatchEvent("OpenSkillRoulette", slot, false);
    }

    void destroyIndicatorEffect()
    {
        // The id is 0 without an effect, so a second call does no harm.
        if (indicatorEffectUid_ != 0)
            ZEffectManager.Instance.RemoveEffect(indicatorEffectUid_);
        indicatorEffectUid_ = 0;
    }
}
