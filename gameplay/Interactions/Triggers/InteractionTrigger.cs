/*
 * Picks the behaviour that a template has while the player may use it. Of maps the template to one
 * of a few shared instances, on which DoTrigger, EndTrigger and RemoveUI are then called. As
 * templates share these instances, they hold no state: what they need comes in with the template.
 */
using DAraz;

namespace Orvex.ZGame;

/// <summary>What happens while the player may use an interaction.</summary>
public abstract class InteractionTrigger
{
    static readonly InteractionUITrigger button = new();
    static readonly InteractionExecuteTrigger execute = new();
    static readonly InteractionSkillTrigger skill = new();
    static readonly InteractionParentTrigger parent = new();
    static readonly InteractionStaticTrigger place = new();
    static readonly InteractionNoTrigger none = new();

    public static InteractionTrigger Of(InteractionTemplate template)
    {
        // Comes before the config is looked at, so the trigger mode does not matter for a static
        // interaction.
        if (template is ZStaticInteraction)
            return place;
        if (template.InterCfg is not { } config)
        {
            ZDebug.LogError("interactionCfg Id = {0} Is Null, host = {1}", template.InteractionCfgId, template.HostUuid);
            return none;
        }
        return config.TriggerMode switch
        {
            EInteractionTriggerType.EUI or EInteractionTriggerType.EContinuesUI => button,
            EInteractionTriggerType.EExecute => execute,
            EInteractionTriggerType.ESkill => skill,
            EInteractionTriggerType.EParentTrigger => parent,
            _ => none,
        };
    }

    public virtual void DoTrigger(InteractionTemplate template) { }

    public virtual void EndTrigger(InteractionTemplate template) { }

    public virtual void RemoveUI(InteractionTemplate template) { }

    sealed class InteractionNoTrigger : InteractionTrigger;
}
