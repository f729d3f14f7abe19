/*
 * Turns attributes and temporary bonuses into factors for the pace of skills, where 1 is the usual
 * pace. GetSkillSpeed guards against missing input and leaves the choice of attribute to
 * getSkillSpeed, which goes by the type of the stage; for singing it builds on GetSkillReduce. The
 * remaining methods look up resources, buffs, aiming and cooldowns and change nothing here.
 */
using Halvor;
using Zproto;

namespace Orvex.ZGame;

using EStageType = Zproto.EStageType;

// How fast skills play, and what the player has for them.
public static partial class ZBattleUtils
{
    /// <summary>
    /// Attributes and bonuses count in ten-thousandths: 2500 is a share of 0.25. Being a float, it
    /// keeps the division from dropping the fraction.
    /// </summary>
    const float Whole = 10000;

    public static float GetSkillSpeed(ZEntity? entity, int skillId, StageLogicInfo? stageLogicInfo) =>
        entity == null || stageLogicInfo == null ? 1 : getSkillSpeed(entity, skillId, (EStageType)stageLogicInfo.StageType);

    /// <summary>How much shorter singing takes.</summary>
    public static float GetSkillReduce(ZEntity? entity, int skillId, EStageType stageType) =>
        entity == null || stageType != EStageType.ESinging || !SkillTableBase.Rows.ContainsKey(skillId)
            ? 1 : 1 + Share(entity, EAttrType.AttrCastSpeedPCT) + Bonus(entity, ETempAttrEffectType.TempAttrCastSpeedPCTAdd, skillId);

    /// <summary>
    /// A missing host or component reads as 0, just like an empty resource.
    /// </summary>
    public static int GetFightResource(ZEntity? host, int resourceId) => host?.GetComponent<BattleResComp>()?.GetBattleResByKey(resourceId) ?? 0;

    public static int GetBuffLayer(ZEntity? host, int buffId) => host?.BuffComp?.GetBuffLayerById(buffId) ?? 0;

    /// <summary>The player aims the skill before he uses it.</summary>
    public static bool CheckOpenIndicator(bool isActive, int skillID) => ZIndicatorMgr.CheckIndicatorEnable(skillID, isActive);

    public static bool TryGetCDData(string? key, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out CDData? data)
    {
        // Set first, because a missing key, player or component ends the chain below before
        // anything else fills it.
        data = null;
        return !string.IsNullOrEmpty(key) && ZEntityMgr.Instance.PlayerEnt?.GetComponent<CDComp>()?.TryGetCdData(key, out data) == true;
    }

    static float getSkillSpeed(ZEntity entity, int skillId, EStageType stageType)
    {
        if (!SkillTableBase.Rows.TryGetValue(skillId, out var row, false))
            return 1;
        // Comes before the stages: pets have one attribute for all of them and get no bonus for
        // the skill.
        if (entity.EntType == EEntityType.EntPet)
            return 1 + Share(entity, EAttrType.AttrPetAttackSpeedPCT);
        switch (stageType)
        {
            case EStageType.ENormal:
                // Skills whose row does not switch attack speed on keep the usual pace, whatever
                // the entity has.
                return !row.AtkSpeedSwitch ? 1 : 1 + Share(entity, EAttrType.AttrAttackSpeedPCT) + Bonus(entity, ETempAttrEffectType.TempAttrAttackSpeedAdd, skillId);
            case EStageType.ESinging:
                // The first part is played faster when it would last longer than all the singing.
                float total = SingGuideSystem.GetTotalSingDuration(skillId), first = SingGuideSystem.GetFirstSingDuration(skillId);
                // With 6 seconds of singing, a first part of 4 and a factor of 2, 3 seconds are
                // left, so the first part plays at 4/3. A first part of 2 would fit and keep 1. A
                // total of 0 must not become the divisor.
                var reduced = total / GetSkillReduce(entity, skillId, stageType);
                return total == 0 || reduced >= first ? 1 : first / reduced;
            case EStageType.EEnergy:
                return 1 + Share(entity, EAttrType.AttrChargeSpeedPCT);
            // Uses the same sum as GetSkillReduce but cannot call it, since that returns 1 for
            // anything but singing.
            case EStageType.EGuideNormal or EStageType.EGuideTimeUnChanged:
                return 1 + Share(entity, EAttrType.AttrCastSpeedPCT) + Bonus(entity, ETempAttrEffectType.TempAttrCastSpeedPCTAdd, skillId);
            default:
                return 1;
        }
    }

    static float Share(ZEntity entity, EAttrType type) => entity.GetAttr<int>(type) / Whole;

    /// <summary>What the entity has of something for a skill, as a share.</summary>
    internal static float Bonus(ZEntity entity, ETempAttrEffectType effectType, int skillId) =>
        entity.TempAttrComp?.TryGetTempAttrByType(effectType, ETempAttrType.TempAttrSkill, skillId, out var value) == true ? value / Whole : 0;
}
