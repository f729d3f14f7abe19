/*
 * Adds a client buff to whoever a subclass names in WhoGets. OnBegin stores the new buff's uuid in
 * the action's data, and IsOver uses it to find that buff again for subclasses that wait in
 * CanEnd. OnEndTrigger works from the config alone and can take the buff from the host.
 */
using DAraz;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>Lays something on somebody that this client alone shows.</summary>
public abstract class InteractionActionBuffBase : InteractionActionLogicBase
{
    public sealed override InteractionActionConfigDataBase NewConfigData() => new InteractionActionAddClientBuffConfigData();

    public sealed override InteractionActionDataBase NewData() => new InteractionActionAddClientBuffData();

    protected sealed override bool OnInitConfig(InteractionActionConfigDataBase configData)
    {
        var config = (InteractionActionAddClientBuffConfigData)configData;
        // Parameter 2 is optional; if it is missing or not 1, the buff stays when the trigger
        // ends.
        config.RemoveOnEndTrigger = config.TryGet(2, out var isRemoved) && isRemoved == 1;
        var isKnown = config.TryGet(1, out var buff);
        config.BuffId = buff;
        return isKnown;
    }

    public sealed override void SyncStageBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => Begin(data, template, character);

    protected sealed override void OnEndTrigger(InteractionActionConfigDataBase configData, InteractionTemplate template)
    {
        // No action data is at hand here, so the buff is deleted by its config id, not by its
        // uuid.
        if (configData is InteractionActionAddClientBuffConfigData { RemoveOnEndTrigger: true } config && template.Host is { } host)
            ZEntityHelper.DeleteClientBuff(host, config.BuffId);
    }

    protected sealed override void OnBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        var id = ((InteractionActionAddClientBuffConfigData)data.ActionConfigData).BuffId;
        if (WhoGets(template, character) is not { } owner)
            return;
        if (ZEntityHelper.AddClientBuff(owner, id) is { } buff)
            ((InteractionActionAddClientBuffData)data).BuffUuid = buff.BuffUuid;
        else
            ZDebug.LogError("Failed to add client buff, id={0}, interactionId={1}, charUuid={2}", id, template.InteractionCfgId, character.Uuid);
    }

    /// <summary>
    /// A missing owner, buff component or buff also counts as over, so that waiting does not hang
    /// on something that is gone.
    /// </summary>
    protected bool IsOver(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) =>
        WhoGets(template, character)?.ClientBuffComp is not { } buffs || !buffs.TryGetBuff(((InteractionActionAddClientBuffData)data).BuffUuid, out var buff) || buff.IsInValid;

    protected abstract ZEntity? WhoGets(InteractionTemplate template, ZEntity character);
}
