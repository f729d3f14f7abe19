/*
 * Stands in for server-driven actors in the notification tests: calls such as ForceSwitchState
 * become lines of text in Done, which a test compares with what it expects. The two sealed kinds
 * differ in entity type, storage and, for the player, the extra calls of IServerPlayer.
 */
using Orvex.ZGame;
using Orvex.ZGame.Pure;
using Zproto;
using Zservice;

namespace Ecs.Tests;

abstract class ServerActor<T> : Actor<T>, IServerActor where T : ServerActor<T>
{
    public new bool IsDestroying { get; set; }
    public new bool IsVehicleController { get; set; }
    public Vector3 GoPosition { get; set; }

    public void ForceSwitchState(EActorState state) => Done.Add(state.ToString());
}

[ZPureComponentStorageType(typeof(VehicleEnt__Storage))]
sealed class SteeredVehicle : ServerActor<SteeredVehicle>
{
    public override EEntityType EntType => EEntityType.EntVehicle;
}

[ZPureComponentStorageType(typeof(PlayerEnt__Storage))]
sealed class LocalPlayer : ServerActor<LocalPlayer>, IServerPlayer
{
    public override EEntityType EntType => EEntityType.EntChar;

    public void OnHateChange(RepeatedField<long> entityIds) => Done.Add($"hated by {entityIds.Count}");

    public void SkillCdBegin(RepeatedField<SkillCD> cooldowns) => Done.Add($"skills {cooldowns.Count}");

    public void OnBattleResCdChange(RepeatedField<FightResCD> cooldowns) => Done.Add($"resources {cooldowns.Count}");

    /// <summary>
    /// Refuses skill 1, so a test can see a request turned down: 905 ends in "uses 9 False", 100
    /// leaves no line.
    /// </summary>
    public bool CanSwitchToSkillState(int skillId) => skillId != 1;

    public void InputSkillNoSlot(int skillId, bool forceUsed) => Done.Add($"uses {skillId} {forceUsed}");
}
