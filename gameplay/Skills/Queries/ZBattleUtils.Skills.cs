using DAraz;
using DAraz.Pool.Collections;
using Halvor;
using Zproto;

namespace Orvex.ZGame;

using EStageType = Zproto.EStageType;

// What is known about skills, and how others than the player's own keys set them off.
public static partial class ZBattleUtils
{
    const int LastSequence = 0x7FFFFFF, ActiveSkill = 0x40000000, ClientSkill = 0x20000000;

    /// <summary>Marks of the scene are known by their slots, as far as these reach.</summary>
    const int FlagSlots = 200;

    const int NoSlot = -1;

    static int lastSkillSequence_;

    public static int GenerateSkillUuid(bool isActive, bool isClient)
    {
        lastSkillSequence_ = lastSkillSequence_ >= LastSequence ? 1 : lastSkillSequence_ + 1;
        return lastSkillSequence_ + (isActive ? ActiveSkill : 0) + (isClient ? ClientSkill : 0);
    }

    public static bool CheckSkillIsLearned(ZEntity? host, int skillId)
    {
        foreach (var info in LearnedSkills(host))
            if (info.SkillId == skillId)
                return true;
        return false;
    }

    public static bool CheckSkillBelongToProfession(int professionId, int skillId) =>
        professionId > 0 && ProfessionTableBase.Rows.TryGetValue(professionId, out var row, false) && row.SkillIds.Contains(skillId);

    public static bool CheckSkillBelongToCurProfession(ZEntity? host, int skillId) =>
        host != null && CheckSkillBelongToProfession(host.GetAttr<int>(EAttrType.AttrProfessionId), skillId);

    /// <summary>Whether the player has the skill whatever the profession.</summary>
    public static bool CheckSkillIsCommonSkill(int skillId)
    {
        var player = ZEntityMgr.Instance.PlayerEnt;
        if (player?.GetAttr<RepeatedField<int>?>(EAttrType.AttrCommonSkillList) is not { Count: > 0 } common)
            return false;
        foreach (var info in LearnedSkills(player))
            if (info.SkillId == skillId && common.Contains(GetSkillLevelId(skillId, info.CurrentLevel, true)))
                return true;
        return false;
    }

    /// <summary>The stage of talents that the host is in; the first of its profession if none is known.</summary>
    public static int BuildTalentId(ZEntity host, IReadOnlyDictionary<int, ProfessionTalentInfo>? infos)
    {
        var profession = host.GetAttr<int>(EAttrType.AttrProfessionId);
        if (infos?.GetValueOrDefault(profession) is { TalentStageCfgId: not 0 and var stage })
            return stage;
        foreach (var (id, row) in TalentStageTableBase.Rows)
            if (row.WeaponType == profession && row.TalentStage == 0)
                return id;
        return 0;
    }

    public static bool HasTalent(ZEntity? host, uint talentId) =>
        host != null && host.PureComponents.Has<CharDataComponent>()
        && host.PureComponents.Get<CharDataComponent>().Data?.ProfessionList?.TalentList is { } talents
        && talents.TryGetValue(host.GetAttr<int>(EAttrType.AttrProfessionId), out var talent) && talent.TalentNodeIds?.Contains(talentId) == true;

    /// <summary>Which of the numbers for each stage of talents counts: the one of the basic stage.</summary>
    public static int GetTalentIdx(int professionId, int talentID)
    {
        if (!ProfessionTableBase.Rows.TryGetValue(professionId, out var row, false))
            return 0;
        for (var i = 0; i < row.TalentStage.Length; i++)
            if (row.TalentStage[i] == 0)
                return i;
        return 0;
    }

    public static bool IsSingOrGuide(EStageType stageType) =>
        stageType is EStageType.ESinging or EStageType.EGuideNormal or EStageType.EGuideTimeUnChanged;

    public static EStageType GetStageType(long skillLevelId, int stageId) =>
        (EStageType)(ZLogicCache.Instance.GetStageInfo(skillLevelId, stageId, EBattleDataType.ESkill).LogicData.StageLogicInfo?.StageType ?? 0);

    /// <summary>Flag skills leave marks in the scene.</summary>
    public static bool IsFlagSkill(int skillId) =>
        SkillTableBase.Rows.TryGetValue(skillId, out var row, false) && row.SkillType == (int)ESkillType.SkillSceneMark;

    public static int GetFlagSkillIdx(int skillId)
    {
        foreach (var (id, row) in SkillSlotPositionTableBase.Rows)
            if (row.SkillId == skillId)
                return id % FlagSlots;
        return 0;
    }

    /// <summary>Counts a mark of the player that appears or goes.</summary>
    public static bool TrySetFlagSkill(ZEntity? host, int skillId, bool isAdd)
    {
        if (host is not { IsPlayer: true } || !IsFlagSkill(skillId))
            return false;
        var index = GetFlagSkillIdx(skillId);
        var marks = host.GetAttr<ZDictionary<int, int>?>(EAttrLocalType.FlagSkillDict)?.Clone() ?? ZDictionary<int, int>.Rent();
        if (marks.TryGetValue(index, out var count) || isAdd)
            marks[index] = Math.Max(count + (isAdd ? 1 : -1), 0);
        host.SetAttr(EAttrLocalType.FlagSkillDict, marks);
        var state = host.GetAttr<int>(EAttrLocalType.FlagSkillState);
        var bit = 1 << index;
        host.SetAttr(EAttrLocalType.FlagSkillState, marks.TryGetValue(index, out count) && count > 0 ? state | bit : state & ~bit);
        marks.Recycle();
        return true;
    }

    /// <param name="forceUsed">even if something speaks against it</param>
    public static void InputSkillNoSlot(ZEntity? host, int skillId, bool forceUsed) => InputSkillBySlot(host, NoSlot, skillId, forceUsed);

    /// <inheritdoc cref="InputSkillNoSlot"/>
    public static void InputSkillBySlot(ZEntity? host, int slotIdx, int skillId, bool forceUsed)
    {
        if (host?.GetComponent<PlayerSkillInputComp>() is not { } input || host.GetComponent<PlayerCtrlComp>() is not { } control
            || input.GetSkillControlData(skillId, false) is not { } data || !CheckSkillIsLearned(host, skillId))
            return;
        if (forceUsed || control.CanSwitchToSkillState(skillId) && data.CheckSkillResCanUsed(out _) && !data.IsDisable)
            ZWorld.Instance.FireWorldEvent(EEventLocalType.InputSkillUsedForce, slotIdx, data, true, forceUsed);
    }

    /// <param name="forceUsed">as if the player pressed the slot's key and let it go</param>
    public static void InputSkillBySlot(ZEntity? host, int slotIdx, bool forceUsed)
    {
        if (host?.GetComponent<PlayerSkillInputComp>() == null)
            return;
        if (forceUsed)
        {
            ZWorld.Instance.FireWorldEvent(EEventLocalType.InputAttack, slotIdx, true);
            ZWorld.Instance.FireWorldEvent(EEventLocalType.InputAttack, slotIdx, false);
        }
        else if (!SkillControlDataMgr.Instance.TryGetSkillDataBySlotId(slotIdx, out var data))
            ZDebug.LogError("[InputSkillBySlot] fire input skill event failed ! slot is null slot id {0}", slotIdx);
        else if (data.CheckSkillResCanUsed(out _) && !data.IsDisable)
            ZWorld.Instance.FireWorldEvent(EEventLocalType.InputSkill, slotIdx, data, true, false);
    }

    /// <summary>The automatic battle presses a slot and lets it go.</summary>
    public static bool ClickSlot(ZEntity? host, int slot) => InputOf(host)?.ReleaseSkillBySlot(slot) == true;

    /// <returns>0 for slots that the automatic battle must not use</returns>
    public static int GetSkillIdBySlot(ZEntity? host, int slot) =>
        InputOf(host) == null || SkillControlDataMgr.Instance.IsAISlotLocked(slot) ? 0 : SkillControlDataMgr.Instance.TryGetSkillIdBySlotId(slot);

    /// <returns>0 for slots that the automatic battle must not use</returns>
    public static int GetSlotBySkillId(ZEntity? host, int skillId) =>
        TryGetSkillControlData(skillId, false, out var data) && !SkillControlDataMgr.Instance.IsAISlotLocked(data.BelongSlotIdx) ? data.BelongSlotIdx : 0;

    public static int GetCachePressSlot(ZEntity? host) => InputOf(host)?.AICachePressSlot ?? 0;

    public static bool CheckCanReleaseSkill(ZEntity? host) => InputOf(host)?.AICanReleaseSkill() == true;

    public static bool CheckSkillInCd(ZEntity? host, int skillId) => TryGetSkillControlData(skillId, false, out var data) && data.SlotIsInCD();

    public static bool CheckSkillInSlot(ZEntity? host, int skillId) => TryGetSkillControlData(skillId, false, out var data) && data.BelongSlotIdx != NoSlot;

    /// <param name="time">seconds from press to press</param>
    public static bool CheckSkillCanLongPressAttack(int slotId, out float time)
    {
        var row = SkillControlDataMgr.Instance.TryGetSkillDataBySlotId(slotId, out var data) ? data.SkillRow : null;
        time = row is { LongPressOpen: true } ? row.LongPressTime : 0;
        return row is { LongPressOpen: true };
    }

    public static void StopSkill(int skillId) =>
        FightReports.Send(skillId, static (server, skillId) => server.StopSkill(skillId, ZCancelSource.NeverCancelToken).Forget());

    public static void StopPlayerAIBattle() => ZEntityMgr.Instance.PlayerEnt?.FireEvent(EEventLocalType.AIEnabled, false);

    /// <param name="progress">made already, from 0 to 1</param>
    /// <param name="accelerateRate">0 for the usual pace</param>
    /// <returns>the record belongs to the player's <see cref="CDComp"/>, which takes it back at its end</returns>
    public static CDData CreateCDData(string key, float cdOriginLen, ESkillCDType skillCDType, ECdAttrPackType attrPackType, float progress, int maxLayer,
        float accelerateRate, CDCallbackHandler? handler)
    {
        var data = CDData.Rent(key, cdOriginLen, skillCDType, attrPackType, progress, maxLayer, accelerateRate);
        ZWorld.Instance.FireWorldEvent(EEventLocalType.CreateCD, data);
        if (handler != null)
            ZWorld.Instance.FireWorldEvent(EEventLocalType.RegisterCDCallbackHandler, key, handler);
        return data;
    }

    /// <param name="forceOrigin">the skill itself, also while it leads a chain of which another one has its turn</param>
    public static bool TryGetSkillControlData(int skillId, bool forceOrigin, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out SkillControlData? data) =>
        (data = ZEntityMgr.Instance.PlayerEnt?.SkillInputComp?.GetSkillControlData(skillId, forceOrigin)) != null;

    static ZSkillInputMgr? InputOf(ZEntity? host) => host?.GetComponent<PlayerSkillInputComp>()?.SkillInputMgr;
}
