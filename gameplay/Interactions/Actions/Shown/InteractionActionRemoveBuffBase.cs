/*
 * Deletes a client buff by its config id from whoever a subclass names in WhoLoses. The synced
 * begin, the abort and the interaction's end all run OnBegin, so the buff goes even if the action
 * was cut short.
 */
namespace Orvex.ZGame.Interaction.Action;

/// <summary>Takes a buff away, whatever becomes of the interaction.</summary>
public abstract class InteractionActionRemoveBuffBase : InteractionActionLogicBase
{
    public sealed override InteractionActionConfigDataBase NewConfigData() => new InteractionActionRemoveClientBuffConfigData();

    protected sealed override bool OnInitConfig(InteractionActionConfigDataBase configData)
    {
        var isKnown = configData.TryGet(1, out var buff);
        ((InteractionActionRemoveClientBuffConfigData)configData).BuffId = buff;
        return isKnown;
    }

    protected sealed override void OnAbort(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => OnBegin(data, template, character);

    protected sealed override void OnInteractionEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => OnBegin(data, template, character);

    public sealed override void SyncStageBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => OnBegin(data, template, character);

    /// <summary>
    /// This can run more than once in one interaction, for example at the begin and again at the
    /// end, so whatever is added here must bear repeating. Without an owner it does nothing.
    /// </summary>
    protected sealed override void OnBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        if (WhoLoses(template, character) is { } owner)
            ZEntityHelper.DeleteClientBuff(owner, ((InteractionActionRemoveClientBuffConfigData)data.ActionConfigData).BuffId);
    }

    protected abstract ZEntity? WhoLoses(InteractionTemplate template, ZEntity character);
}
