/*
 * Answers whether an interaction can be offered to the player at this moment, by a chain of
 * conditions that stops at the first one to fail. CheckValid runs the common tests and hands the
 * rest to two overrides, with the player's multi-action state looked at between them. The static
 * helpers are the pieces from which subclasses put those overrides together. Player takes for
 * granted that there is a player entity, which CheckValid has made sure of before an override
 * runs.
 */
using Orvex.ZGame.Interaction;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Tells whether the player may use an interaction now.</summary>
public abstract partial class InteractionCheck
{
    /// <summary>
    /// A difference in height between two positions, not a speed per second; a rise of exactly 0.8
    /// is neither up nor down.
    /// </summary>
    const float SPEED_THRESHOLD_Y = 0.8f;

    protected static PlayerEnt Player => ZEntityMgr.Instance.PlayerEnt!;

    public bool CheckValid(InteractionTemplate template) =>
        !template.IsTagFiltered && template.InterCfg is { } config && template.TriggerConditionMet && ZEntityMgr.Instance.PlayerEnt is { } player
        && onCheckTemplate(template, config) && player.GetAttr<int>(EAttrLocalType.EMultiActionState) == 0 && onOtherCheck(template, config);

    /// <summary>The player, in relation to the place and to others.</summary>
    protected abstract bool onCheckTemplate(InteractionTemplate template, InteractionConfig config);

    /// <summary>The host itself.</summary>
    protected abstract bool onOtherCheck(InteractionTemplate template, InteractionConfig config);

    /// <param name="goRadius">added to the range</param>
    protected static bool checkRange(InteractionTemplate template, InteractionConfig config, in Vector3 playerPos, in Vector3 center, float goRadius)
    {
        // range[0] is the radius for each shape, widened by goRadius. range[1] is the height
        // allowed above and below the centre for a cylinder, and the angle to either side, in
        // degrees, for a fan.
        var range = config.TriggerRange;
        var way = playerPos - center;
        var radius = range[0] + goRadius;
        switch (config.TriggerType)
        {
            case EInteractiveTriggerType.Cylinder:
                if (range.Length < 2)
                    return false;
                // Taking back the host's rotation makes the cylinder tilt with the host. With a
                // range of 2 and 1 and a goRadius of 0.5, local (1.5, 1, 2) is just inside: 2.25 +
                // 4 = 6.25, which is 2.5 squared, and the height is 1.
                var local = Quaternion.Inverse(template.GetHostRotation()) * way;
                return local.X * local.X + local.Z * local.Z <= radius * radius && MathF.Abs(local.Y) <= range[1];
            case EInteractiveTriggerType.Fan:
                // The distance counts height too, unlike the cylinder's radius. A range[1] of 60
                // covers 120 degrees in all, without the border.
                return range.Length >= 2 && way.SquaredLength <= radius * radius && AngleBetween(template.GetHostRotation() * Vector3.Forward, way) < range[1];
            default:
                return range.Length > 0 && way.SquaredLength <= radius * radius;
        }
    }

    /// <summary>The angle to a direction that has no length is a right one.</summary>
    protected static float AngleBetween(in Vector3 forward, in Vector3 way) =>
        MathF.Acos(Math.Clamp(Vector3.Dot(forward, way.Normalized), -1, 1)) * Mathf.Rad2Deg;

    /// <summary>Some things can only be done on the way up, or down.</summary>
    protected static bool checkSpeedDir(InteractionConfig config, ZEntity who)
    {
        if (config.TriggerSpeedDir == SpeedDirType.Any)
            return true;
        // The rise still to come, from the present position to the target one: -1.2 passes for
        // Down, 0.5 for neither.
        var rise = who.GetLocalAttrVirtualTargetPos().Y - who.GetLocalAttrVirtualPos().Y;
        return config.TriggerSpeedDir switch
        {
            SpeedDirType.Down => rise < -SPEED_THRESHOLD_Y,
            SpeedDirType.Up => rise > SPEED_THRESHOLD_Y,
            _ => false,
        };
    }

    protected static bool checkPlayerState(InteractionConfig config)
    {
        // The whitelist has to name the current state in either case; a continuous interaction
        // asks for the default state on top of that.
        var state = Player.StateMachine.CurrentState;
        return !(config.IsContinuous && state != EActorState.ActorStateDefault) && config.PlayerStateWhitelist.Contains((int)state);
    }

    protected static bool checkMultiPlayer(InteractionTemplate template, InteractionConfig config)
    {
        // IsMore lifts the limit only where PosId is -1. With any other PosId there is one user at
        // a time, who may be the player himself.
        if (config.IsMore && template.PosId == -1)
            return true;
        var users = template.InteractionCharUuidSet;
        return users.Count == 0 || users.Count == 1 && users.Contains(Player.Uuid);
    }

    /// <summary>
    /// Passes when the row does not ask for it or the player lacks the attribute; only an attribute
    /// that is there and not above 0 fails.
    /// </summary>
    protected static bool checkPlayerInsight(InteractionConfig config) =>
        config.Insightusable < 1 || !Player.TryGetAttr<int>(EAttrType.AttrInsightFlag, out var insight) || insight > 0;

    protected static bool checkCoolDown(InteractionTemplate template, InteractionConfig config) =>
        ZInteractionMgr.Instance.CheckInteractionCoolDown(template.HostUuid, template.InteractionCfgId, config.Cooldown);

    /// <summary>Whether an entity has time for the player.</summary>
    protected static bool checkHost(ZEntity host, InteractionConfig config)
    {
        // The object state matters only for a host with the show state component; a different
        // scene dimension rules out any host.
        if (host.PureComponents.Has<AttrObjShowStateComponent>() && host.GetObjLogicStateEnum() != EObjStateEnum.EObjStateInteractive || !host.IsSameSceneDimension)
            return false;
        // Where several may do it, the host is busy with one of them.
        return config.IsMore || host.GetLocalAttrState() != (int)EActorState.ActorStateInteraction
            && (host.EntType != EEntityType.EntNpc || host.GetAttr<int>(EAttrLocalType.ENpcBehaviour) == 0);
    }
}
