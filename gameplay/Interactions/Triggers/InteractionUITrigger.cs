/*
 * Shows the button of an interaction and takes it away again through the manager. DoTrigger
 * registers the host and config id, hands over the data of the button and then reports the change;
 * RemoveUI undoes this in the same order. EndTrigger is RemoveUI followed by a reset.
 */
namespace Orvex.ZGame;

/// <summary>Offers a button.</summary>
class InteractionUITrigger : InteractionTrigger
{
    protected virtual EInteractionBtnType Type => EInteractionBtnType.EBase;

    public sealed override void DoTrigger(InteractionTemplate template)
    {
        var interactions = ZInteractionMgr.Instance;
        // False ends it here, so data and notice go out only for an entry that was added.
        if (!interactions.AddInteractionUI(template.HostUuid, template.InteractionCfgId))
            return;
        var config = template.InterCfg!;
        interactions.AddInteractionUIData(template.HostUuid, template.InteractionCfgId, config.Id, config.BtnID, Type, DataOf(template));
        interactions.OnInteractionUIChange(template.Host, true);
    }

    public sealed override void RemoveUI(InteractionTemplate template)
    {
        var interactions = ZInteractionMgr.Instance;
        if (!interactions.RemoveInteractionUI(template.HostUuid, template.InteractionCfgId))
            return;
        interactions.DeleteInteractionUIData(template.HostUuid, template.InteractionCfgId, template.InterCfg!.Id);
        interactions.OnInteractionUIChange(template.Host, false);
    }

    public sealed override void EndTrigger(InteractionTemplate template)
    {
        RemoveUI(template);
        template.Reset();
    }

    /// <summary>What else the scripts get to know.</summary>
    protected virtual string? DataOf(InteractionTemplate template) => null;
}
