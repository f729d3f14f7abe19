/*
 * Decides in each step of the scene what a monster does: finish a skill, go home, chase, look for
 * an enemy or wander. The hate table drives this, and whoever has the most hate is the enemy. Hate
 * and Forget are the ways in and out of it, and they keep the enemy's own list of fights, the
 * combat state and what clients are shown in step with it. Die shares out the rewards from the
 * same table before it is emptied, and plans the return.
 */
using VexorServer.World;
using Zproto;

namespace VexorServer.Fights;

// Wanders; goes for an enemy, strikes, and gives up too far from home.
sealed partial class Monster
{
    /// <summary>Whoever dashes away from a boss still fights it.</summary>
    const float LeaveRange = 30, BossLeaveRange = 60;

    /// <summary>
    /// Both count in seconds from death, so the monster is gone for 25 s between them.
    /// </summary>
    const float BodyTime = 5, ReturnTime = 30;

    /// <summary>What everybody learns who fought it.</summary>
    const int Experience = 5, BossExperience = 25;

    /// <summary>
    /// Holds the damage each enemy has dealt, or 1 for one that was merely noticed.
    /// </summary>
    readonly Dictionary<Fighter, int> hate = [];
    bool isGoingHome;

    Fighter? Enemy => hate.Count == 0 ? null : hate.MaxBy(entry => entry.Value).Key;

    protected override void Move(float seconds)
    {
        // Goes first, because buffs may kill and states may end in it, and the checks below need
        // the outcome.
        base.Move(seconds);
        if (IsDead || IsHeld)
            return;
        // A skill is finished before anything else, even before enemies who left are forgotten.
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
        // A blow on the way home turns it round to fight again, without the healing that waits
        // there.
        isGoingHome = false;
        victors.Remove(from);
        // Counts the damage as rolled, even what went beyond the health that was left.
        Hate(from, damage);
        WearGuard(blow.Guard);
    }

    protected override void Die(Fighter? killer)
    {
        base.Die(killer);
        // All whom it fought have their share.
        foreach (var player in hate.Keys.OfType<Player>())
        {
            player.Defeat(rule.Id);
            player.Gain(rule.Rank < MonsterRule.Boss ? Experience : BossExperience);
            // Who has left the land would never fetch it.
            if (rule.Loot != 0 && player.Scene == Scene)
                Scene.Add(new Drop(rule.Loot, Place, player));
        }
        // Must come before Calm, which empties the table.
        if (rule.Rank >= MonsterRule.Boss)
            victors.UnionWith(hate.Keys);
        // Releases the enemies too, so that they no longer count as fighting.
        Calm();
        Scene.After(BodyTime, () => Scene.Remove(this));
        Scene.After(ReturnTime, Return);
    }

    /// <summary>As new, where it has its home.</summary>
    internal void Return()
    {
        Place = Target = goal = home;
        guard = MaxGuard;
        if (rule.BreakTime > 0)
            ShowGuard();
        Revive();
        Enter(EActorState.ActorStateDefault);
        // Comes last, when place, guard, health and state are already as new.
        Scene.Add(this);
    }

    void Hate(Fighter enemy, int value)
    {
        // Asked before the next line, which would change both answers.
        var (isFirst, isNew) = (hate.Count == 0, !hate.ContainsKey(enemy));
        hate[enemy] = hate.GetValueOrDefault(enemy) + value;
        if (isFirst)
        {
            alert = 0;
            ShowAlert(0);
            Set(EAttrType.AttrCombatState, 1);
            // Reaches the first enemy as well, who is in the table by now; those who join later
            // are told one by one.
            Announce();
        }
        else if (isNew)
            TellAnnounced(enemy);
        // Clients get the list only when somebody joins or leaves, not with each blow.
        if (isNew)
            ShowHate();
        Hunt();
        // Repeated calls do no harm, as FightsWith returns at once for an enemy it already has.
        enemy.FightsWith(this, true);
    }

    void Forget(Fighter enemy)
    {
        // Has to go first: the calls below read the table, and CallOff drops the announced time
        // only once it is empty.
        hate.Remove(enemy);
        ShowHate();
        enemy.FightsWith(this, false);
        Hunt();
        CallOff(enemy);
        if (hate.Count == 0)
            Set(EAttrType.AttrCombatState, 0);
    }

    /// <summary>Clients point to those who go for their player, and warn of them.</summary>
    void ShowHate() => Set(EAttrType.AttrHateList, hate.Select(one => new HateInfo { Uuid = one.Key.Uuid, HateVal = (uint)one.Value }));

    /// <summary>Everybody knows whom a boss hunts.</summary>
    void Hunt()
    {
        var enemy = Enemy;
        noticed = enemy?.Uuid ?? 0;
        if (rule.Rank < MonsterRule.Boss)
            return;
        Set(EAttrType.AttrHatedCharId, enemy?.Id ?? 0);
        Set(EAttrType.AttrHatedName, enemy?.Name ?? "");
        Set(EAttrType.AttrHatedJob, enemy == null ? 0 : Profession);
    }

    void Calm()
    {
        // Goes over a copy of the keys, since Forget takes them out of the table.
        foreach (var enemy in hate.Keys.ToArray())
            Forget(enemy);
    }

    void ForgetThoseWhoLeft()
    {
        foreach (var enemy in hate.Keys.ToArray())
            if (enemy.IsDead || enemy.Scene != Scene || enemy is Player { IsPresent: false })
                Forget(enemy);
        // Measured from home, not from the enemy: too far away, it gives up everybody at once,
        // even those standing next to it.
        if (hate.Count > 0 && Place.DistanceTo(home) > (rule.Rank < MonsterRule.Boss ? LeaveRange : BossLeaveRange))
        {
            Calm();
            isGoingHome = true;
        }
    }

    void Wander(float seconds)
    {
        // Picks a new goal only on reaching the old one, within a square that goes Range to each
        // side of home.
        if (Go(goal, rule.WalkSpeed, EMoveType.MoveWalk, seconds))
            goal = home with { X = home.X + Range * (Random.NextSingle() * 2 - 1), Z = home.Z + Range * (Random.NextSingle() * 2 - 1) };
    }

    void GoHome(float seconds)
    {
        if (!Go(home, rule.RunSpeed, EMoveType.MoveRun, seconds))
            return;
        isGoingHome = false;
        // Health is filled on arrival, not on the way.
        SetHealth(MaxHealth);
    }

    /// <summary>
    /// Without a usable skill it comes up to 0.8 of its shortest reach: reaches of 2 and 5 stop it
    /// at 1.6, where both will do. A monster without skills has no distance to close, and only
    /// turns to its enemy.
    /// </summary>
    void Chase(Fighter enemy, float seconds)
    {
        var distance = Place.DistanceTo(enemy.Place);
        // Of the skills that reach and may be used now, the one with the longest pause goes first.
        var skill = rule.Skills.Where(skill => distance <= skill.Reach && MayUse(skill)).MaxBy(skill => skill.Pause);
        // Spend has to stay last, because it uses up the skill when it succeeds.
        if (skill != null && IsReady && Spend(skill))
            Strike(skill, enemy);
        else
            Approach(enemy, rule.Skills.Length == 0 ? float.MaxValue : rule.Skills.Min(skill => skill.Reach) * 0.8f, rule.RunSpeed, seconds);
    }

    protected override void Strike(SkillRule skill, Fighter enemy)
    {
        // Using the announced skill starts the wait for its next use, and tells all enemies the
        // new time.
        if (skill == Announced)
            Announce();
        base.Strike(skill, enemy);
    }
}
