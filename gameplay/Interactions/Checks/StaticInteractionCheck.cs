/*
 * Checks interactions of places without measuring a distance: the place must be the one that
 * ZInteractionMgr has written into the player's static ids, and the player's own state must allow
 * it.
 */
using Orvex.ZGame.Interaction;

namespace Orvex.ZGame;

/// <summary>For places of the scene, which tell by themselves who has come.</summary>
sealed class StaticInteractionCheck : InteractionCheck
{
    public static StaticInteractionCheck Instance { get; } = new();

    protected override bool onCheckTemplate(InteractionTemplate template, InteractionConfig config) =>
        checkPlayerInsight(config) && checkSpeedDir(config, ZEntityMgr.Instance.MainEnt!) && checkCoolDown(template, config)
        && checkPlayerState(config) && checkMultiPlayer(template, config);

    /// <summary>
    /// Both ids have to match, as places of one object differ only in PosId.
    /// </summary>
    protected override bool onOtherCheck(InteractionTemplate template, InteractionConfig config) =>
        template is ZStaticInteraction place && Player.GetStaticInteractionObjId() == place.ObjId && Player.GetStaticInteractionPosId() == place.PosId;
}
