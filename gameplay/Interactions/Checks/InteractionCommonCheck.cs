/*
 * Checks what entities offer by the geometry between the main entity and the host, then by
 * cooldown, player state and other users. The cheap tests on insight and model come before the
 * geometry, and onOtherCheck asks whether the host itself is free.
 */
using Orvex.Utility;
using Orvex.ZGame.Interaction;

namespace Orvex.ZGame;

/// <summary>For what entities offer: looks where the player stands, and where he looks.</summary>
sealed class InteractionCommonCheck : InteractionCheck
{
    const int FullCircle = 360;

    public static InteractionCommonCheck Instance { get; } = new();

    protected override bool onCheckTemplate(InteractionTemplate template, InteractionConfig config)
    {
        var host = template.Host!;
        // A ModelInvisible of 1 or more demands a loaded model, except for an NPC of weight ES.
        if (!checkPlayerInsight(config) || config.ModelInvisible >= 1 && host.Model is not { Loaded: true } && host is not NpcEnt { NpcWeight: ENpcWeight.ES })
            return false;
        var who = ZEntityMgr.Instance.MainEnt!;
        var position = who.GetLocalAttrVirtualPos();
        // The offset turns with the host's facing, but a roll about its forward axis does not move
        // the centre.
        var center = template.GetHostPosition() + ZMathExtension.LookRotation(template.GetHostRotation() * Vector3.Forward) * config.TriggerOffsets;
        // TriggerAngle is the full width: 90 allows 45 degrees to either side, border included.
        return checkRange(template, config, position, center, who.Model?.GetAttrGoRadius() ?? 0)
            && (config.TriggerAngle is < 1 or >= FullCircle || AngleBetween(who.GetLocalAttrVirtualRot() * Vector3.Forward, center - position) <= config.TriggerAngle * 0.5f)
            && checkSpeedDir(config, who) && checkCoolDown(template, config) && checkPlayerState(config) && checkMultiPlayer(template, config);
    }

    protected override bool onOtherCheck(InteractionTemplate template, InteractionConfig config) => checkHost(template.Host!, config);
}
