using Zproto;

namespace Zservice;

/// <summary>The local player's character.</summary>
public interface IServerPlayer : IServerActor
{
    /// <summary>From now on exactly these entities hate the player.</summary>
    void OnHateChange(RepeatedField<long> entityIds);

    void SkillCdBegin(RepeatedField<SkillCD> cooldowns);

    void OnBattleResCdChange(RepeatedField<FightResCD> cooldowns);

    bool CanSwitchToSkillState(int skillId);

    void InputSkillNoSlot(int skillId, bool forceUsed);
}
