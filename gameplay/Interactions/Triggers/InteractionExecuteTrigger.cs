/*
 * Starts the interaction stage at once in DoTrigger, with no button in between; EndTrigger tells
 * the manager first and resets the template after that.
 */
namespace Orvex.ZGame;

/// <summary>Begins as soon as the player is there.</summary>
sealed class InteractionExecuteTrigger : InteractionTrigger
{
    public override void DoTrigger(InteractionTemplate template) => ZInteractionMgr.Instance.BeginPlayerInteractionStage(template, template.InterCfg!.ConditionShowTips);

    public override void EndTrigger(InteractionTemplate template)
    {
        ZInteractionMgr.Instance.InteractionTemplateOnEndTrigger(template);
        template.Reset();
    }
}
