/*
 * Gives the player a temporary skill for the length of an interaction. OnInitStageData reads
 * skill, kind and optional target from the parameters and preloads the skill, OnBegin fires the
 * event that asks for its use, and abort or the player's own end unloads it. The stages share
 * their values through InteractionActionUseSkillData.
 */
using DAraz;
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>Lends the player a skill, which he uses at once.</summary>
[RegisterService]
public sealed class InteractionActionUseSkill : InteractionActionLogicBase
{
    /// <summary>
    /// Shared by preload and unload, so both name the same level.
    /// </summary>
    const int Level = 1;

    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionUseSkill;

    public override InteractionActionDataBase NewData() => new InteractionActionUseSkillData();

    protected override void OnInitStageData(InteractionActionDataBase data, InteractionTemplate template)
    {
        var (config, skill) = (data.ActionConfigData, (InteractionActionUseSkillData)data);
        // With too few parameters the data keeps its zeros and nothing is preloaded.
        if (config.ActionParam.Length < 3)
        {
            ZDebug.LogError("Interaction UseSkill: actionInfo length less than 3");
            return;
        }
        config.TryGet(1, out var id);
        config.TryGet(2, out var type);
        (skill.SkillID, skill.TempSkillType) = (id, type);
        // A target is read when there are at least six entries, starting at entry 3; otherwise
        // TargetPos stays zero.
        if (config.ActionParam.Length >= 6)
            skill.TargetPos = config.PlaceAt(3);
        Player?.Skill?.PreLoadTempSkill(id, Level);
    }

    /// <summary>
    /// Unlike the end below, an abort unloads whoever the character is.
    /// </summary>
    protected override void OnAbort(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => Unload(data);

    /// <summary>Others who leave take nothing from the player.</summary>
    protected override void OnInteractionEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        if (character.IsPlayer)
            Unload(data);
    }

    protected override void OnBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        var skill = (InteractionActionUseSkillData)data;
        ZWorld.Instance.FireWorldEvent(EEventLocalType.InputTempSkill, template.HostUuid, skill.SkillID, skill.TempSkillType, skill.TargetPos);
    }

    static PlayerEnt? Player => ZEntityMgr.Instance.PlayerEnt;

    static void Unload(InteractionActionDataBase data) => Player?.Skill?.UnloadTempSkill(((InteractionActionUseSkillData)data).SkillID, Level);
}
