using Zproto;

namespace Orvex.ZGame;

// What the entity is to others, and what it is doing with them.
partial class ZEntity
{
    public bool IsPlayer => Uuid != 0 && Uuid == ZEntityMgr.Instance.PlayerUuid;

    /// <summary>Moves as the player wants it to.</summary>
    public bool IsPlayerCtrl => IsPlayer || IsPlayerControlVehicle;

    public bool IsPlayerControlVehicle =>
        ZEntityMgr.Instance.PlayerEnt is { IsRiding: true } player && this.GetVehicleController() == player.Uuid;

    public bool IsPlayerRideVehicle => ZEntityMgr.Instance.PlayerEnt is { IsRiding: true } player && player.GetAttrRideUuid() == Uuid;

    public bool IsBoss => this is MonsterEnt { MonsterType: EMonsterType.Boss };

    public bool IsElite => this is MonsterEnt { MonsterType: EMonsterType.Elite };

    public bool IsHouseItem => EntType == EEntityType.EntHouseItem;

    public bool IsVehicle => EntType == EEntityType.EntVehicle;

    /// <summary>Who summoned the entity, as it was when first asked; 0 for nobody.</summary>
    public long SummonUuid => summonUuid_ ??= GetAttr<long>(EAttrType.AttrSummonerId);

    /// <summary>The first of those who summoned it, one after the other.</summary>
    public long TopSummonUuid => topSummonUuid_ ??= GetAttr<long>(EAttrType.AttrTopSummonerId);

    public ZEntity? Summoner => ZEntityMgr.Instance.GetEntity(SummonUuid);

    public ZEntity? TopSummoner => TopSummonUuid is var uuid and not 0 ? ZEntityMgr.Instance.GetEntity(uuid) : null;

    public bool IsBelongPlayer => TopSummonUuid != 0 && TopSummonUuid == ZEntityMgr.Instance.PlayerUuid;

    public bool IsBelongPlayerRideVehicle => TopSummoner?.IsPlayerRideVehicle == true;

    /// <summary>Who answers for what the entity does.</summary>
    public long BelongUuid => TopSummonUuid > 0 ? TopSummonUuid : IsVehicle ? this.GetVehicleController() : Uuid;

    public bool InCutscene => GetAttr<bool>(EAttrModelType.EInCutScene);

    public bool IsRiding => this.GetRideStage() != ERideStage.ERideNone;

    public bool IsRidingControl => this.GetRideStage() == ERideStage.ERiding;

    public bool IsInVehicle => StateMachine.CurrentState is EActorState.ActorStateRide or EActorState.ActorStateRideControl;

    public bool IsVehicleController => StateMachine.CurrentState == EActorState.ActorStateRideControl;
}
