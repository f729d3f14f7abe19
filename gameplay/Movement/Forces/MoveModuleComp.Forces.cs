/*
 * Sums up what pushes the player from outside and writes it to three attributes of the host:
 * gravitation, belt and tension. UpdateExternalForce first asks whether there is a source and
 * whether the state lets the host be pushed; if not, it resets the attributes. The three sums are
 * built apart from each other, and Sound turns an invalid one into zero.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

// What draws and pushes the player: wells of gravity, belts that carry, ties to others.
partial class MoveModuleComp
{
    const int FlowStiffness = 6;

    /// <summary>
    /// Keeps the log to one error: Sound sets it at the first bad force and stays silent while it
    /// is set.
    /// </summary>
    bool areForcesBad_;

    bool IsGrounded => Host.CtrlComp?.CharCtrl?.IsGrounded == true;

    /// <summary>Whether anything may push the entity.</summary>
    public bool CheckExternalForce() => Host is PlayerEnt player
        && (player.GravityUuidList.Count > 0 || Belts != null || player.GetTensionDatas() is { Count: > 0 });

    ZList<BuffTeleportBeltData>? Belts => Host.GetAttr<ZList<BuffTeleportBeltData>>(EAttrLocalType.ETeleportBeltData);

    void UpdateExternalForce()
    {
        if (!CheckExternalForce() || !CanBePushed())
        {
            Host.ResetAttrForce();
            return;
        }
        // The cast holds, since CheckExternalForce is true only for a PlayerEnt.
        var player = (PlayerEnt)Host;
        Host.SetAttrForceGravitation(Sound(Gravitation(player)));
        Host.SetAttrForceTeleportBelt(Sound(Carry()));
        Host.SetAttrForceTension(Sound(Tension(player)));
    }

    /// <summary>
    /// States that are not listed refuse the push; in the stiff state it depends on the stiff type.
    /// </summary>
    bool CanBePushed() => !Host.GetAttr<bool>(EAttrLocalType.EIsIgnoreOutsideForce) && Host.StateMachine.CurrentState switch
    {
        EActorState.ActorStateDefault or EActorState.ActorStateSkill or EActorState.ActorStateJump or EActorState.ActorStateRush or EActorState.ActorStateSwim
            or EActorState.ActorStateAction or EActorState.ActorStateSwimStiff or EActorState.ActorStateFall or EActorState.ActorStateFlow
            or EActorState.ActorStateGlide or EActorState.ActorStateSelfPhoto or EActorState.ActorStateInteraction => true,
        EActorState.ActorStateStiff => Host.GetAttr<int>(EAttrLocalType.EAttrStiffType) != FlowStiffness,
        _ => false,
    };

    Vector3 Gravitation(PlayerEnt player)
    {
        var (force, position, isGrounded) = (Vector3.Zero, Host.GetLocalAttrVirtualPos(), IsGrounded);
        // Backwards, because RemoveAt shifts the later entries and the indexes still to come stay
        // valid.
        for (var i = player.GravityUuidList.Count - 1; i >= 0; i--)
        {
            if (ZEntityMgr.Instance.GetEntity(player.GravityUuidList[i]) is not { } source)
            {
                player.GravityUuidList.RemoveAt(i);
                continue;
            }
            if (source.GetAttr<ZList<BuffGravityData>>(EAttrLocalType.EGravityData) is not { } wells)
                continue;
            var way = position - source.GetLocalAttrVirtualPos();
            var relation = 1 << (int)source.GetCampWithPlayer();
            foreach (var well in wells)
                if ((isGrounded || well.IsImpactHover) && (well.CampTargetType & relation) != 0 && (well.EntityType >> (int)EEntityType.EntChar & 1) != 0)
                    force += way.Normalized * well.PushAt(way.Length);
        }
        // The distance was measured with the height, but only the level part is kept: for a source
        // 3 below and 4 aside, four fifths of the push remain.
        return new(force.X, 0, force.Z);
    }

    /// <summary>
    /// DirY turns forward about the vertical, so two belts of equal strength with DirY 0 and 180
    /// cancel out.
    /// </summary>
    Vector3 Carry()
    {
        var (force, isGrounded) = (Vector3.Zero, IsGrounded);
        if (Belts is not { } belts)
            return force;
        foreach (var belt in belts)
            if (isGrounded || belt.IsImpactHover)
                force += Quaternion.AngleAxis(belt.DirY, Vector3.Up) * Vector3.Forward * belt.Strength;
        return force;
    }

    Vector3 Tension(PlayerEnt player)
    {
        var (force, position) = (Vector3.Zero, Host.GetLocalAttrVirtualPos());
        if (player.GetTensionDatas() is not { } ties)
            return force;
        foreach (var (uuid, tie) in ties)
        {
            // A tie is keyed by one end and names the other in TargetUuid; the end that is not the
            // host is looked up.
            if (ZEntityMgr.Instance.GetEntity(uuid == Host.Uuid ? tie.TargetUuid : uuid) is not { } other)
                continue;
            var way = other.GetLocalAttrVirtualPos() - position;
            // The level distance sets the strength, while the direction below includes the height.
            var strength = tie.GetStrength(new Vector2(way.X, way.Z).Length);
            // On the very place of the other there is no direction to normalize, so forward is
            // taken.
            force += (ZMathExtension.V3IsZero(way) ? Vector3.Forward : way.Normalized) * strength;
        }
        return force;
    }

    /// <summary>What is no number pushes nobody.</summary>
    Vector3 Sound(in Vector3 force)
    {
        if (!ZMathExtension.V3IsInvalid(force, false))
            return force;
        if (!areForcesBad_)
            ZDebug.LogError("[MoveModuleComp] ExternalForce calculate error! host:{0} state:{1} force:{2}", Host.Uuid, Host.GetAttrState(), force);
        areForcesBad_ = true;
        return Vector3.Zero;
    }
}
