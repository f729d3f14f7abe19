/*
 * Turns the stages of an interaction into script events. Begin, abort, end and end trigger each
 * have their own event name, and Tell sends them with the same arguments: host, interaction,
 * configuration id and the action's parameters. A subclass such as InteractionActionNpcTalkFlow
 * sends the same events, and differs in its type and in when it can end.
 */
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>Leaves it to the scripts, which hear of its begin and its end.</summary>
[RegisterService]
public class InteractionActionLogicLua : InteractionActionLogicBase
{
    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionLua;

    protected override void OnAbort(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) =>
        Tell(LuaEventDefine.DoInteractionAbort, data.ActionConfigData, template);

    protected override void OnInteractionEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) =>
        Tell(LuaEventDefine.DoInteractionEnd, data.ActionConfigData, template);

    /// <summary>
    /// This stage comes with the configuration itself instead of the action's data.
    /// </summary>
    protected override void OnEndTrigger(InteractionActionConfigDataBase configData, InteractionTemplate template) =>
        Tell(LuaEventDefine.DoInteractionEndTriggerAction, configData, template);

    protected override void OnBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) =>
        Tell(LuaEventDefine.DoInteractionAction, data.ActionConfigData, template);

    static void Tell(string name, InteractionActionConfigDataBase config, InteractionTemplate template)
    {
        // Built anew for each event and disposed once SendEvent has returned, so the table belongs
        // to that one call.
        using var action = ZInteractionMgr.GetActionLuaTable(config.ActionParam);
        // Without a configuration row the scripts get 0 as its id.
        CallLuaBridge.SendEvent(name, template.HostUuid, template.InteractionCfgId, template.InterCfg?.Id ?? 0, action);
    }
}
