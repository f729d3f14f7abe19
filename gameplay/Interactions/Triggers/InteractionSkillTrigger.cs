/*
 * Starts the player's interaction stage when triggered; the end of the trigger does nothing here.
 */
namespace Orvex.ZGame;

/// <summary>Begins with a blow.</summary>
sealed class InteractionSkillTrigger : InteractionTrigger
{
    public override void DoTrigger(InteractionTemplate template) => ZInteractionMgr.Instance.BeginPlayerInteractionStage(template, template.InterCfg!.ConditionShowTips);
}
