using Orvex.ZGame.Interaction;

namespace Orvex.ZGame;

/// <summary>For one of several: where the player is has been looked at for all of them.</summary>
sealed class SubInteractionCheck : InteractionCheck
{
    public static SubInteractionCheck Instance { get; } = new();

    protected override bool onCheckTemplate(InteractionTemplate template, InteractionConfig config) =>
        checkCoolDown(template, config) && checkPlayerState(config) && checkMultiPlayer(template, config);

    protected override bool onOtherCheck(InteractionTemplate template, InteractionConfig config) => checkHost(template.Host!, config);
}
