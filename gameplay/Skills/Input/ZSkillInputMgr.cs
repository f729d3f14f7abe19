/*
 * Turns attack input and the calls of the automatic battle into presses and releases of slots.
 * Init must run before the first press, since it sets comp_ and registers the handlers that UnInit
 * takes away again. A press runs through onPress, Substitute and FirePlaySkillEvent; a release
 * runs through onUp, which ends the hold and settles how long a waiting press stays. The two sides
 * meet in lastPressSlotId_ and cacheInputSlotId_. A player entity has to exist while slots are
 * pressed or let go.
 */
using Halvor;
using Halvor.Table;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Makes uses of skills out of presses on slots.</summary>
public sealed partial class ZSkillInputMgr
{
    /// <summary>
    /// This slot is treated apart: it has its own cache time and gives way to the profession's rush
    /// skill after a dodge.
    /// </summary>
    const int NORMAL_ATTACK_SLOT_IDX = 1;
    /// <summary>
    /// Name of the Lua event that carries the message id of a refusal.
    /// </summary>
    const string Refused = "ShowSkillUsingFailedMsg";

    /// <summary>Messages to the player: not while riding; not with this profession; not this near to the ground.</summary>
    const int Riding = 1000908, OtherProfession = 150009, TooLow = 100127;

    /// <summary>
    /// Both handlers are kept in fields so that UnInit hands back the same objects that Init
    /// registered.
    /// </summary>
    readonly ZEventHandler<int, bool> onInputAttackEvent_;
    readonly ZEventHandler<int> onInputStopSkillEvent_;
    PlayerSkillInputComp comp_ = null!;
    /// <summary>
    /// Keeps its value after the slot is let go; only IsPress tells whether it is still held.
    /// </summary>
    int lastPressSlotId_;

    /// <summary>Its press was refused and waits.</summary>
    int cacheInputSlotId_;

    /// <summary>The skill last used in the air; 0 on the ground.</summary>
    int skyComboSkillId_;

    /// <summary>In which the player's press was handed to the automatic battle.</summary>
    int aiUpdateSlotPressFrame_;

    public ZSkillInputMgr() => (onInputAttackEvent_, onInputStopSkillEvent_) = (new(onInputAttack), new(ZBattleUtils.StopSkill));

    /// <summary>A slot is held.</summary>
    public bool IsPress { get; private set; }

    /// <summary>
    /// getRealSkillId compares with this: only a press on the same slot can lead a combo on.
    /// </summary>
    public int LastUsedSlotId { get; private set; }

    /// <summary>What the player has pressed during the automatic battle, which is to use it; 0 for nothing.</summary>
    public int AICachePressSlot { get; set; }

    /// <summary>
    /// The null check is only silenced here, so without a player the members that use this throw.
    /// </summary>
    static PlayerEnt Player => ZEntityMgr.Instance.PlayerEnt!;

    /// <summary>
    /// The first entry is for the normal attack, the second for the other slots.
    /// </summary>
    static NumberArray CacheTimes => ZGlobalMgr<Global>.Instance.InputCacheTimes;

    public void Init(PlayerSkillInputComp comp)
    {
        (comp_, IsPress, skyComboSkillId_, cacheInputSlotId_, lastPressSlotId_, aiUpdateSlotPressFrame_) = (comp, false, 0, 0, 0, 0);
        ZWorld.Instance.RegWorldEvent(EEventLocalType.InputAttack, onInputAttackEvent_);
        ZWorld.Instance.RegWorldEvent(EEventLocalType.InputStopSkill, onInputStopSkillEvent_);
    }

    public void UnInit()
    {
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.InputAttack, onInputAttackEvent_);
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.InputStopSkill, onInputStopSkillEvent_);
        (IsPress, skyComboSkillId_, cacheInputSlotId_) = (false, 0, 0);
    }

    public void Update(float deltaTime)
    {
        // Landing ends the chain of the air, so the next press on the ground does not go on from a
        // skill used up there. This relies on Update being called regularly.
        if (skyComboSkillId_ != 0 && !playerIsInSky())
            skyComboSkillId_ = 0;
    }

    /// <summary>An aimed skill is let go.</summary>
    public bool FirePlaySkillByIndicator(int skillId) =>
        SkillControlDataMgr.Instance.TryGetSkillControlData(skillId, out var data) && FirePlaySkillEvent(data, true, false);

    /// <summary>The automatic battle presses a slot and lets it go.</summary>
    public bool ReleaseSkillBySlot(int slot)
    {
        // The result tells only that the skill passed the checks: it is also true for a press that
        // could not begin in the present state.
        var isUsed = onPress(slot, true);
        onUp(slot, true);
        return isUsed;
    }

    /// <summary>
    /// The first arm goes by the order of the enum: a state that comes after ActorStateResurrection
    /// passes before the names below are looked at, so moving a member of EActorState changes the
    /// answer. In the default and skill states the automatic battle gives way while the player
    /// steers.
    /// </summary>
    public bool AICanReleaseSkill() => Player.StateMachine.CurrentState switch
    {
        > EActorState.ActorStateResurrection => true,
        EActorState.ActorStateJump or EActorState.ActorStateRush or EActorState.ActorStateDead or EActorState.ActorStateTelePort or EActorState.ActorStateResurrection => false,
        EActorState.ActorStateDefault or EActorState.ActorStateSkill => PlayerInputController.Instance.InputDir == Vector2.Zero,
        _ => true,
    };

    void onInputAttack(int slot, bool isPressed)
    {
        if (isPressed)
            onPress(slot, false);
        else
            onUp(slot, false);
    }

    bool onPress(int slot, bool isAI)
    {
        if (Player.StateMachine.CurrentState == EActorState.ActorStateRide)
        {
            CallLuaBridge.DispatchEvent(Refused, Riding);
            return false;
        }
        // Fails for a slot without a skill, without a substitute where one is needed, or with a
        // PressTimeSlot; that type is asked of the substitute, not of the slot's own skill.
        return SkillControlDataMgr.Instance.TryGetSkillDataBySlotId(slot, out var data) && Substitute(slot, data) is { SlotType: not ESlotType.PressTimeSlot } used
            && FirePlaySkillEvent(used, false, isAI);
    }

    void onUp(int slot, bool isAI)
    {
        // In the frame of the player's own press the release of the automatic battle is ignored;
        // it would otherwise end that hold and clear the waiting key.
        if (isAI && Time.FrameCount == aiUpdateSlotPressFrame_)
            return;
        if (ZIndicatorMgr.Instance is { IsEnable: true, IsPCUpRelease: true } indicator && indicator.SlotId == slot)
            indicator.FireSkill();
        // Letting go of an older slot does not end the hold of a newer one.
        if (slot == lastPressSlotId_)
            EndPress();
        // Setting the same key again restarts its time, now with a limit. Letting go of a slot
        // that does not wait drops whatever key is waiting.
        if (slot == cacheInputSlotId_)
            Player.PlayerCtrlComp!.InputCacheMgr.TrySetCachedKey(ECachedInputKeyType.Skill, slot, CacheTimes[slot == NORMAL_ATTACK_SLOT_IDX ? 0 : 1]);
        else
            Player.PlayerCtrlComp!.InputCacheMgr.ClearCachedKey();
        cacheInputSlotId_ = 0;
    }

    /// <summary>In the air and after a dodge another skill may stand for the one of the slot.</summary>
    /// <returns>null if there is none</returns>
    SkillControlData? Substitute(int slot, SkillControlData data)
    {
        if (playerIsInSky() && !data.CanPlayInSky)
        {
            // Without a row or with a SkySkillId below 1 nothing can be used in the air, but the
            // press may still count as held.
            if (data.SkillRow is not { SkySkillId: >= 1 and var skySkill })
            {
                if (data.BelongSlotIdx == lastPressSlotId_)
                    BeginPress(lastPressSlotId_);
                return null;
            }
            // The substitute takes over the slot number, because the checks and the combo that
            // follow compare BelongSlotIdx and not the skill.
            if (comp_.GetSkillControlData(skySkill, false) is not { } inSky)
                return null;
            (data = inSky).BelongSlotIdx = slot;
        }
        if (slot == NORMAL_ATTACK_SLOT_IDX && Player.StateMachine.CurrentState == EActorState.ActorStateRush && Player.GetAttr<bool>(EAttrModelType.EModelAnimTakeWeapon))
        {
            if (Player.GetAttr<int>(EAttrType.AttrProfessionId) is not (not 0 and var profession))
                return null;
            // Without a row or a usable rush skill the skill found so far stays, whereas a
            // profession of 0 above ends the press.
            if (ProfessionTableBase.Rows.TryGetValue(profession, out var row, false) && comp_.GetSkillControlData(row.RushSkillId, false) is { } inRush)
                (data = inRush).BelongSlotIdx = NORMAL_ATTACK_SLOT_IDX;
        }
        return data;
    }

    /// <summary>
    /// Starts the press times anew, also when the same slot is pressed again.
    /// </summary>
    void BeginPress(int slot)
    {
        (lastPressSlotId_, IsPress) = (slot, true);
        ClearPressTimes();
    }

    /// <summary>
    /// lastPressSlotId_ is left alone, since later presses are still compared with it.
    /// </summary>
    void EndPress()
    {
        IsPress = false;
        ClearPressTimes();
    }

    static void ClearPressTimes()
    {
        using var writer = AttrComponentUtil.GetWriterNotifyNo<SkillSlotComponent>(Player);
        writer.Value.PressTimeEveryStage = writer.Value.PressTimeOnce = 0;
    }

    /// <summary>
    /// A body that slips counts as in the air even while grounded. Without an entity, component or
    /// controller the answer is no.
    /// </summary>
    static bool playerIsInSky() => ZEntityMgr.Instance.MainEnt?.CtrlComp?.CharCtrl is { } body && (!body.IsGrounded || body.IsSlipped);
}
