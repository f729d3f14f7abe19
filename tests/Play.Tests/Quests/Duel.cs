extern alias server;

using Orvex.ZGame;
using server::VexorServer.World;
using VeltEngine;
using Zproto;

namespace Play.Tests.Quests;

/// <summary>Fights a boss as somebody does who has seen it before: strikes while it can be struck, eats once he is hurt, and is gone when the ground cracks.</summary>
/// <param name="isNew">he has never seen one, and strikes on whatever it does</param>
sealed class Duel(Walker walker, Player player, ZEntity boss, bool isNew = false)
{
    const int Slam = 1203, MostDeeds = 500;
    const float Reach = 3.2f, Safe = 7, Hungry = 0.7f, MealTime = 5;

    float nextMeal;

    bool IsOver => ZEntityMgr.Instance.GetEntity(boss.Uuid) == null || boss.StateMachine.CurrentState == EActorState.ActorStateDead;

    bool Slams => !isNew && boss.StateMachine.CurrentState == EActorState.ActorStateSkill && boss.GetSkillId() == Slam;

    float Distance => (BossPlace - Walker.Place).Length;

    Vector3 BossPlace => boss.GetLocalAttrVirtualPos();

    /// <returns>false if the player has fallen</returns>
    public bool Fight()
    {
        for (var deeds = 0; !IsOver; deeds++)
        {
            Assert.True(deeds < MostDeeds, $"{boss.GetAttr<long>(EAttrType.AttrHp)} left, the player in {Walker.State} has {player.Health}");
            if (player.IsDead)
                return false;
            if (Slams)
            {
                if (Distance < Safe)
                    walker.RunFor(0.1f, () => BossPlace, isAway: true, KeyCode.LeftShift);
                else
                    walker.Pass(0.1f);
            }
            else if (player.Health < player.MaxHealth * Hungry && Time.Now > nextMeal)
            {
                walker.Tap(KeyCode.Alpha1);
                nextMeal = Time.Now + MealTime;
            }
            else if (Distance > Reach)
                walker.RunFor(0.2f, () => BossPlace, isAway: false);
            else if (deeds % 8 == 0)
                walker.Tap(deeds % 16 == 0 ? KeyCode.E : KeyCode.T);
            else
                walker.Strike();
        }
        return true;
    }
}
