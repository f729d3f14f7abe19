/*
 * Passes the start and the end of a trigger on to the sub-templates, and resets the template
 * itself last.
 */
namespace Orvex.ZGame;

/// <summary>Lets others be offered.</summary>
sealed class InteractionParentTrigger : InteractionTrigger
{
    public override void DoTrigger(InteractionTemplate template) => template.TriggerSubTemplates();

    public override void EndTrigger(InteractionTemplate template)
    {
        template.EndTriggerSubTemplates();
        template.Reset();
    }
}
