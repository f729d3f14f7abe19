/*
 * Works out movement speeds on two tracks: the configured ones, from tables and global settings,
 * and the effective ones, from the velocity attributes that an entity carries. GetBaseSpeed and
 * GetSpeed send riders and vehicles to GetRideSpeed, which scales the character's speed by the
 * share of the mount. Players on foot also pass through PlayerSpeed, which may recompute the speed
 * from the stick and keeps it within limits. No result is kept, each call reads its sources anew.
 */
using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex.ZGame;

/// <summary>How fast entities walk, run and dash. Scripts ask it too.</summary>
public static partial class ZMoveDataMgr
{
    /// <summary>Speeds are stored as shares, and bonuses in ten-thousandths.</summary>
    const float Rate = 0.0001f;

    static Global Global => ZGlobalMgr<Global>.Instance;

    /// <summary>As configured, without anybody's bonus.</summary>
    public static float GetBaseSpeed(ZEntity entity, EMoveSpeedType speedType)
    {
        // Must come before the switch: a riding character is still EntChar and would get the speed
        // of its own feet.
        if (entity.IsRiding || entity.IsVehicle)
            return GetRideSpeed(entity, speedType, true);
        // A monster or NPC without a table row fails its when clause and ends at the last arm,
        // with 1. The same 1 answers for a level that a kind lacks, such as the dash of an NPC.
        return entity.EntType switch
        {
            EEntityType.EntChar => CharSpeed(speedType),
            EEntityType.EntMonster when MonsterTableBase.Rows.TryGetValue(entity.GetAttr<int>(EAttrType.AttrId), out var monster, false) => speedType switch
            {
                EMoveSpeedType.Dash => monster.DashSpeed,
                EMoveSpeedType.Run => entity.GetLocalAttrInBattleShow() ? monster.FRunSpeed : monster.RunSpeed,
                EMoveSpeedType.Walk => monster.WalkSpeed,
                _ => 1,
            },
            EEntityType.EntNpc when NpcTableBase.Rows.TryGetValue(entity.GetAttr<int>(EAttrType.AttrId), out var npc, false) => speedType switch
            {
                EMoveSpeedType.Run => npc.RunSpeed,
                EMoveSpeedType.Walk => npc.WalkSpeed,
                _ => 1,
            },
            _ => 1,
        };
    }

    /// <param name="baseSpeed">without the rider's bonus</param>
    public static float GetRideSpeed(ZEntity entity, EMoveSpeedType speedType, bool baseSpeed)
    {
        // A riding character is its own rider; a vehicle's rider is whoever controls it. So a
        // vehicle whose controller is not found has speed 0 below, even as base speed.
        var (rideId, rider) = entity.EntType switch
        {
            EEntityType.EntChar when entity.IsRiding => (entity.GetRideId(), entity),
            EEntityType.EntVehicle => (entity.GetAttr<int>(EAttrType.AttrId), ZEntityMgr.Instance.GetEntity(entity.GetVehicleController())),
            _ => (0, null),
        };
        if (rideId == 0 || rider == null || !VehicleBaseTableBase.Rows.TryGetValue(rideId, out var ride, false))
            return 0;
        var (share, bonus) = speedType switch
        {
            EMoveSpeedType.Walk => (ride.WalkSpeedRate, EAttrType.AttrRideWalkVelocity),
            EMoveSpeedType.Run => (ride.RunSpeedRate, EAttrType.AttrRideRunVelocity),
            EMoveSpeedType.Dash => (ride.DashSpeedRate, EAttrType.AttrRideDashVelocity),
            _ => (0, default),
        };
        // With a character speed of 4 and a share of 15000 this is 4 * 15000 * 0.0001 = 6; a bonus
        // of 2000 then makes it 6 * 1.2 = 7.2.
        var speed = CharSpeed(speedType) * share * Rate;
        // Share 0 also covers unlisted levels, whose bonus attribute is only a default and must
        // not be read.
        return baseSpeed || share == 0 ? speed : speed * (1 + rider.GetAttr<int>(bonus) * Rate);
    }

    public static float GetWalkSpeed(ZEntity entity) => GetSpeed(entity, EMoveSpeedType.Walk);
    public static float GetRunSpeed(ZEntity entity) => GetSpeed(entity, EMoveSpeedType.Run);
    public static float GetDashSpeed(ZEntity entity) => GetSpeed(entity, EMoveSpeedType.Dash);
    /// <summary>
    /// Taken as carried: neither the ride nor the player's limits apply.
    /// </summary>
    public static float GetAlertSpeed(ZEntity entity) => entity.GetAttr<float>(EAttrLocalType.EAlertVelocity);

    /// <summary>Of what the entity does now.</summary>
    public static float GetCurrentMoveSpeed(ZEntity entity) => entity.GetLocalAttrVirtualMoveType() switch
    {
        EMoveType.MoveWalk => GetWalkSpeed(entity),
        EMoveType.MoveRun => GetRunSpeed(entity),
        EMoveType.MoveDash => GetDashSpeed(entity),
        EMoveType.MoveAlert => GetAlertSpeed(entity),
        _ => 0,
    };

    /// <summary>The same as the entity carries it, without any rule.</summary>
    public static float GetMoveSpeedByMoveType(ZEntity entity) => entity.GetLocalAttrVirtualMoveType() switch
    {
        EMoveType.MoveWalk => entity.GetAttr<float>(EAttrLocalType.EWalkVelocity),
        EMoveType.MoveRun => entity.GetAttr<float>(EAttrLocalType.ERunVelocity),
        EMoveType.MoveDash => entity.GetAttr<float>(EAttrLocalType.EDashVelocity),
        EMoveType.MoveAlert => GetAlertSpeed(entity),
        _ => 0,
    };

    static float GetSpeed(ZEntity entity, EMoveSpeedType speedType)
    {
        if (entity.IsRiding || entity.IsVehicle)
            return GetRideSpeed(entity, speedType, false);
        var speed = entity.GetAttr<float>(speedType switch
        {
            EMoveSpeedType.Walk => EAttrLocalType.EWalkVelocity,
            EMoveSpeedType.Run => EAttrLocalType.ERunVelocity,
            _ => EAttrLocalType.EDashVelocity,
        });
        return entity.IsPlayer ? PlayerSpeed(entity, speedType, speed) : speed;
    }

    static float PlayerSpeed(ZEntity player, EMoveSpeedType speedType, float speed)
    {
        if (ZWorld.Instance.GetWorldAttr<bool>(EAttrLocalType.EIsJoyStickChangeVelocity))
        {
            var (fix, bonus) = speedType switch
            {
                EMoveSpeedType.Walk => (EAttrLocalType.EAttrWalkVelocityFix, EAttrType.AttrWalkVelocity),
                EMoveSpeedType.Run => (EAttrLocalType.EAttrRunVelocityFix, EAttrType.AttrRunVelocity),
                _ => (EAttrLocalType.EAttrDashVelocityFix, EAttrType.AttrDashVelocity),
            };
            // The carried speed is dropped. Shares add up before they scale: stick -0.2, fix 0 and
            // bonus 1000 give 0.9, so 5 becomes 4.5.
            speed = (calculateJoystickSpeedRate() + player.GetAttr<float>(fix) + 1 + player.GetAttr<int>(bonus) * Rate) * CharSpeed(speedType);
        }
        // Walking is capped at its own configured speed, running only at that of a dash.
        var most = speedType switch
        {
            EMoveSpeedType.Walk => Global.WalkVelocity,
            EMoveSpeedType.Run => Global.DashVelocity,
            _ => Global.MaxVelocity,
        };
        // The lower limit is applied last, so it wins should a cap lie beneath it.
        return MathF.Max(MathF.Min(speed, most), Global.MinVelocity);
    }

    static float CharSpeed(EMoveSpeedType speedType) => speedType switch
    {
        EMoveSpeedType.Walk => Global.WalkVelocity,
        EMoveSpeedType.Run => Global.RunVelocity,
        EMoveSpeedType.Dash => Global.DashVelocity,
        _ => 1,
    };

    /// <summary>Some places change the speed by where the player pushes the stick.</summary>
    static float calculateJoystickSpeedRate()
    {
        const float diagonal = 0.70710677f;
        if (ZWorld.Instance.GetWorldAttr<DAraz.Pool.Collections.ZList<float>>(EAttrLocalType.EJoyStickOperationDataList) is not { Count: >= 4 } rates)
            return 0;
        var input = PlayerInputController.Instance.InputDir;
        // With a stick vector of length 1, each rate covers 45 degrees to either side of its axis:
        // (0, 1) takes rates[0], (-1, 0) takes rates[3]. An exact diagonal or a push no longer
        // than 0.707 takes none.
        return input.Y > diagonal ? rates[0] : input.X > diagonal ? rates[1] : input.Y < -diagonal ? rates[2] : input.X < -diagonal ? rates[3] : 0;
    }
}
