using Zproto;

namespace VexorServer.Fights;

// Bosses stand firm until enough blows have broken their guard. Then they are helpless for a while.
sealed partial class Monster
{
    const int MaxGuard = 100;

    /// <summary>Values of <see cref="EAttrType.AttrBreakingStage"/>.</summary>
    const int Breaking = 0, BreakEnd = 1;

    int guard;

    /// <summary>Only heavy blows stop one that has begun to strike.</summary>
    private protected override bool YieldsTo(Reaction reaction) =>
        rule.BreakTime <= 0 && rule.Rank < MonsterRule.Boss && (State != EActorState.ActorStateSkill || reaction.Type != EBehitType.BehitStiff);

    protected override void OnStateEnded()
    {
        if (State == EActorState.ActorStateBreaking)
        {
            guard = MaxGuard;
            Set(EAttrType.AttrBreakingStage, BreakEnd);
            ShowGuard();
        }
        base.OnStateEnded();
    }

    void WearGuard(int strength)
    {
        if (rule.BreakTime <= 0 || strength <= 0 || State == EActorState.ActorStateBreaking || Health == 0)
            return;
        guard = Math.Max(guard - strength, 0);
        ShowGuard();
        if (guard > 0)
            return;
        EndCast();
        Set(EAttrType.AttrBreakingStage, Breaking);
        Enter(EActorState.ActorStateBreaking, rule.BreakTime);
    }

    void ShowGuard()
    {
        Set(EAttrType.AttrMaxStunned, MaxGuard);
        Set(EAttrType.AttrStunned, guard);
    }
}
