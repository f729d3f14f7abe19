/*
 * Turns the configured stages of an interaction into the data that a character works through.
 * StagesOf parses the texts of a configuration and keeps the result in it, and initStageActionData
 * makes rented stage and action objects from that for one character. BeginCharInteractionStage and
 * EndCharInteractionStage are a pair: the second takes back what the first has registered and
 * filled.
 */
using DAraz;
using DAraz.Pool;
using Halvor;
using Orvex.ZGame.Interaction;
using Zproto;

namespace Orvex.ZGame;

// An interaction goes through stages, and each of them is a few actions at the same time.
partial class ZInteractionMgr
{
    /// <summary>Another character begins, as the server says.</summary>
    public void BeginCharInteractionStage(InteractionTemplate template, ZEntity character)
    {
        template.AddInteractionCharInfo(character);
        initStageActionData(template, character);
    }

    public void EndCharInteractionStage(InteractionTemplate template, ZEntity character)
    {
        template.RemoveInteractionCharInfo(character);
        character.ClearInteractionStageData();
        // The index is a place in the list that was just cleared, so it starts again from 0.
        character.SetInteractionStageIndex(0);
    }

    /// <summary>
    /// Goes over the configuration and not over a character's data, so actions of the server get
    /// their EndTrigger too. Where no stages have been parsed, nothing is done.
    /// </summary>
    public void InteractionTemplateOnEndTrigger(InteractionTemplate template)
    {
        if (template.InterCfg?.StageConfigs is { } stages)
            foreach (var stage in stages)
                foreach (var action in stage.ActionConfigs)
                    interactionActionService_.GetActionLogic(action.ActionType).EndTrigger(action.ConfigData, template);
    }

    /// <summary>What the server does is not among it, nor what the tables don't know.</summary>
    void initStageActionData(InteractionTemplate template, ZEntity character)
    {
        // What an earlier interaction left is dropped, so that the list holds the stages of this
        // template alone.
        character.ClearInteractionStageData();
        var stages = StagesOf(template.InterCfg!);
        using var writer = AttrComponentUtil.GetWriter<InteractionStageDataComponent>(character);
        for (var i = 0; i < stages.Count; i++)
        {
            // Such a stage gets no entry, and places in the list then differ from StageIndex: if
            // the middle one of stages 0 to 2 is empty, the list holds 0 and 2. A stage whose
            // actions are all skipped below still has its entry.
            if (stages[i].ActionConfigs.Count == 0)
                continue;
            var stage = ZObjectPool<InteractionStageData>.Shared.Rent();
            stage.StageIndex = i;
            writer.Value.AddInteractionStageData(stage);
            foreach (var action in stages[i].ActionConfigs)
            {
                if (!InteractionActionBase.Rows.TryGetValue((int)action.ActionType, out var row, false)
                    || row.ActionType == (int)EInteractionActionExcuteType.EInteractionActionExcuteTypeServer)
                    continue;
                var data = interactionActionService_.RentActionData(action.ActionType);
                (data.ActionTypeCfg, data.ActionConfigData) = (row, action.ConfigData);
                stage.ActionDataList.Add(data);
                // Comes last, because the logic gets its row and configuration through data.
                interactionActionService_.GetActionLogic(action.ActionType).InitStageData(data, template);
            }
        }
    }

    List<StageConfig> StagesOf(InteractionConfig config)
    {
        // Parsed once and then reused, until OnClientEnterScene sets StageConfigs back to null.
        if (config.StageConfigs is { } known)
            return known;
        var stages = config.StageConfigs = [];
        foreach (var stage in config.ActionStage)
        {
            var actions = new List<ActionConfig>();
            foreach (var action in stage)
            {
                // The first text of an action is its type. If it is no number, only this action is
                // left out.
                if (!int.TryParse(action[0], out var type))
                {
                    ZDebug.LogError("invalid interaction action type, type={0}", action[0]);
                    continue;
                }
                var data = interactionActionService_.RentActionConfigData((EInteractionAction)type);
                // Has to be set before InitConfig, which is given nothing but data.
                data.ActionParam = action;
                if (!interactionActionService_.GetActionLogic(data.ActionType).InitConfig(data))
                    ZDebug.LogError("交互阶段配置解析错误, interactionCfgId={0}, stage={1}, action type={2}", config.CfgId, stages.Count, type);
                actions.Add(new(data.ActionType, data));
            }
            // Added even if no action is left in it, so that the place in this list stays the
            // server's stage number.
            stages.Add(new(actions));
        }
        return stages;
    }
}
