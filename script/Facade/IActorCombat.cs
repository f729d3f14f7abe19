namespace Orvex.ZGame;

/// <summary>The fighting side of an actor.</summary>
public interface IActorCombat
{
    /// <summary>-1 for a resource that the actor has not.</summary>
    int GetBattleResByKey(ZEntity actor, int key);

    /// <returns>Whether a target is locked now.</returns>
    bool LockTargetOrCancel(ZEntity actor);

    void CancelLock(ZEntity actor);

    /// <summary>A weapon is seen while no source hides it.</summary>
    void ChangeWeaponVisible(ZEntity actor, bool isShow, EModelAlphaSourceType source);

    void OnSkillSlotChange(int slotId, int skillId);
}
