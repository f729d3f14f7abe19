using VexorServer.World;
using Zproto;

namespace VexorServer.Fights;

// Wanders; goes for an enemy, strikes, and gives up too far from home.
sealed partial class Monster
{
    const float LeaveRange = 30, BodyTime = 5, ReturnTime = 30;

    readonly Dictionary<Fighter, int> hate = [];
    bool isGoingHome;
    long strikesAt;
    int lastCastUuid;

    Fighter? Enemy => hate.Count == 0 ? null : hate.MaxBy(entry => entry.Value).Key;

    protected override void Move(float seconds)
    {
        base.Move(seconds);
        if (IsDead || IsHeld)
            return;
        if (State == EActorState.ActorStateSkill)
        {
            Perform();
            return;
        }
        ForgetThoseWhoLeft();
        if (isGoingHome)
            GoHome(seconds);
        else if (Enemy is { } enemy)
            Chase(enemy, seconds);
        else if (FindEnemy(seconds) is { } found)
            Hate(found, 1);
        else
            Wander(seconds);
    }

    private protected override void OnStruck(Fighter from, int damage, BlowRule blow)
    {
        isGoingHome = false;
        Hate(from, damage);
        WearGuard(blow.Guard);
    }

    protected override void OnPushed(Place to) => Place = Target = to with { Dir = Place.Dir };

    protected override void Die(Fighter? killer)
    {
        base.Die(killer);
        (killer as Player)?.Defeat(rule.Id);
        if (rule.Loot != 0 && killer is Player owner)
            Scene.Add(new Drop(rule.Loot, Place, owner));
        Calm();
        Scene.After(BodyTime, () => Scene.Remove(this));
        Scene.After(ReturnTime, Return);
    }

    void Return()
    {
        Place = Target = goal = home;
        guard = MaxGuard;
        Revive();
        Enter(EActorState.ActorStateDefault);
        Scene.Add(this);
    }

    void Hate(Fighter enemy, int value)
    {
        var (isFirst, isNew) = (hate.Count == 0, !hate.ContainsKey(enemy));
        hate[enemy] = hate.GetValueOrDefault(enemy) + value;
        if (isFirst)
        {
            alert = 0;
            ShowAlert(0);
            Set(EAttrType.AttrCombatState, 1);
            Announce();
        }
        else if (isNew)
            TellAnnounced(enemy);
        noticed = Enemy!.Uuid;
        enemy.FightsWith(this, true);
    }

    void Forget(Fighter enemy)
    {
        hate.Remove(enemy);
        enemy.FightsWith(this, false);
        noticed = Enemy?.Uuid ?? 0;
        CallOff(enemy);
        if (hate.Count == 0)
            Set(EAttrType.AttrCombatState, 0);
    }

    void Calm()
    {
        foreach (var enemy in hate.Keys.ToArray())
            Forget(enemy);
    }

    void ForgetThoseWhoLeft()
    {
        foreach (var enemy in hate.Keys.ToArray())
            if (enemy.IsDead || enemy.Scene != Scene || enemy is Player { IsPresent: false })
                Forget(enemy);
        if (hate.Count > 0 && Place.DistanceTo(home) > LeaveRange)
        {
            Calm();
            isGoingHome = true;
        }
    }

    void Wander(float seconds)
    {
        if (Go(goal, rule.WalkSpeed, EMoveType.MoveWalk, seconds))
            goal = home with { X = home.X + Range * (random.NextSingle() * 2 - 1), Z = home.Z + Range * (random.NextSingle() * 2 - 1) };
    }

    void GoHome(float seconds)
    {
        if (!Go(home, rule.RunSpeed, EMoveType.MoveRun, seconds))
            return;
        isGoingHome = false;
        SetHealth(MaxHealth);
    }

    void Chase(Fighter enemy, float seconds)
    {
        var distance = Place.DistanceTo(enemy.Place);
        var skill = rule.Skills.Where(skill => distance <= skill.Reach && MayUse(skill)).MaxBy(skill => skill.Pause);
        if (skill != null && Scene.Now >= strikesAt && Spend(skill))
            Strike(skill, enemy);
        else if (rule.Skills.Length > 0 && distance > rule.Skills.Min(skill => skill.Reach) * 0.8f)
            Go(enemy.Place, rule.RunSpeed, EMoveType.MoveRun, seconds);
        else
            Stand(enemy.Place);
    }

    void Strike(SkillRule skill, Fighter enemy)
    {
        const int ofServer = 1 << 30;
        Stand(enemy.Place);
        var to = enemy.Place;
        if (skill == Announced)
            Announce();
        Begin(new(++lastCastUuid | ofServer, skill, 1, Scene.Now), enemy.Uuid, new() { X = to.X, Y = to.Y, Z = to.Z }, Place.Dir);
    }

    /// <summary>Leads a blow from stage to stage.</summary>
    void Perform()
    {
        const float usualStage = 1.2f, pause = 0.8f;
        if (CastOf(lastCastUuid | 1 << 30, 0) is not { } running)
        {
            Enter(EActorState.ActorStateDefault);
            return;
        }
        var time = running.Skill.Logic.TimeOf(running.Stage);
        if (Scene.Now - running.StageBegunAt < (time > 0 ? time : usualStage) * 1000)
            return;
        Continue(running.Uuid, running.Stage + 1);
        strikesAt = Scene.Now + (long)((pause + random.NextSingle()) * 1000);
    }

    void Stand(in Place facing)
    {
        var (dx, dz) = (facing.X - Place.X, facing.Z - Place.Z);
        Place = Place with { Dir = dx == 0 && dz == 0 ? Place.Dir : MathF.Atan2(dx, dz) * 180 / MathF.PI };
        (Target, MoveType, Speed) = (Place, EMoveType.MoveIdle, 0);
    }
}
