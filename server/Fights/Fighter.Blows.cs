/*
 * Carries a blow through from the roll of its damage to its consequences. Suffer is the way in,
 * for skills as well as for ticking buffs: it lowers health, records the damage in Happening for
 * clients, and then leads to a reaction, to death or to new buffs. StrikeSoon calls it after a
 * delay when neither side has a client to report the hit. React sets the attributes by which
 * clients show the push, and holds the fighter in the stiff state for as long as that takes.
 */
using VexorServer.World;
using Zproto;

namespace VexorServer.Fights;

// What a blow does to the one whom it strikes.
public abstract partial class Fighter
{
    /// <summary>
    /// Out of 100, as the roll in Suffer goes from 0 to 99.
    /// </summary>
    const int CriticalShare = 10;
    const float CriticalDamage = 1.5f, Spread = 0.1f;

    /// <summary>Somebody's client tells whom it strikes, and who strikes it.</summary>
    protected virtual bool HasClient => false;

    /// <summary>Some are not thrown about.</summary>
    private protected virtual bool YieldsTo(Reaction reaction) => true;

    /// <param name="place">where it struck</param>
    internal void Suffer(Fighter from, BlowRule blow, EDamageSource source, int ownerId, int level, int stage, int eventId, Vector3? place)
    {
        if (IsDead || IsProtected)
            return;
        var isCritical = Scene.Chance.Next(100) < CriticalShare;
        // A blow of 100 does 90 to 110, and a critical one 135 to 165.
        var damage = (int)MathF.Round(blow.Damage * (isCritical ? CriticalDamage : 1) * (1 + Spread * (Scene.Chance.NextSingle() * 2 - 1)));
        // No more can be lost than is left: damage 120 against 50 health reports 120 as the value,
        // but 50 as lost.
        var lost = Math.Min(damage, Health);
        SetHealth(Health - lost);
        // Asks the health, since IsDead goes by the state, which changes only further down.
        var isDead = Health == 0;
        var effects = Happening.SkillEffects ??= new() { Uuid = Uuid };
        effects.Damages.Add(new SyncDamageInfo
        {
            DamageSource = source, OwnerId = ownerId, OwnerLevel = level, OwnerStage = stage, HitEventId = eventId,
            AttackerUuid = from.Uuid, TopSummonerId = from.Uuid, DamagePos = place, Property = blow.Property,
            Value = damage, ActualValue = lost, HpLessenValue = lost, IsCrit = isCritical, TypeFlag = isCritical ? 1 : 0, IsDead = isDead, IsNormal = true,
        });
        // Comes before Die, so that a monster already counts the one who kills it among its
        // enemies when it shares out the rewards.
        OnStruck(from, damage, blow);
        // A deadly blow throws about even those who do not yield to others.
        if (blow.Reaction is { } reaction && (isDead || YieldsTo(reaction)))
            React(from, reaction, isDead);
        if (isDead)
        {
            // Die clears away cast and buffs first; returning here keeps the buffs of this blow
            // off the dead.
            Die(from);
            Enter(EActorState.ActorStateDead);
            return;
        }
        foreach (var (buff, layers) in blow.Buffs)
            AddBuff(buff, layers, from);
    }

    /// <summary>Where neither side has a client, a blow strikes in the midst of its stage whoever is still near.</summary>
    void StrikeSoon(Cast running, Fighter target)
    {
        const float usual = 0.6f, middle = 0.4f;
        // Kept now, because the cast may have gone on to another stage by the time the blow lands.
        var stage = running.Stage;
        var time = running.Skill.Logic.TimeOf(stage);
        // A stage of 1 s strikes after 0.4 s; one without a time counts as 0.6 s and strikes after
        // 0.24 s.
        Scene.After((time > 0 ? time : usual) * middle, () =>
        {
            // Looks again at the moment of the blow, as the cast may have ended, the striker been
            // struck down, or the target left the scene or the range.
            if (cast != running || IsHeld || target.Scene != Scene || Place.DistanceTo(target.Place) > running.Skill.Range)
                return;
            foreach (var hit in running.Skill.Logic.HitsOf(stage))
                if (FightTables.Blow(EDamageSource.Skill, running.Skill.EffectId, hit) is { } blow)
                    target.Suffer(this, blow, EDamageSource.Skill, running.Skill.Id, running.Level, stage, hit, new() { X = target.Place.X, Y = target.Place.Y + 1, Z = target.Place.Z });
        });
    }

    /// <summary>Knows now who fights it.</summary>
    private protected virtual void OnStruck(Fighter from, int damage, BlowRule blow) { }

    /// <summary>Clients carry out the reaction; here only its time counts, and where it ends.</summary>
    void React(Fighter from, Reaction reaction, bool isDead)
    {
        const float gravity = 20, stop = 2;
        // Also stops a blow that StrikeSoon has pending, which needs the same cast to be running
        // still.
        EndCast();
        RunOut();
        // In degrees, from the striker to the struck: 0 points along Z and 90 along X, which is
        // why the sine goes with X below.
        var dir = MathF.Atan2(Place.X - from.Place.X, Place.Z - from.Place.Z) * 180 / MathF.PI;
        // Who dies of a light blow falls at once.
        var time = isDead && reaction.Type == EBehitType.BehitStiff ? 0 : reaction.Time;
        // Brings the push to rest just when its time is over: 6 within 0.5 s slows by 12 a second.
        // Without a time there is nothing to divide by.
        var slowing = time > 0 ? -reaction.Push / time : 0;
        foreach (var (id, value) in (ReadOnlySpan<(EAttrType, long)>)
            [(EAttrType.AttrStiffType, (int)reaction.Type), (EAttrType.AttrStiffStage, (int)EStiffStage.Stiffing), (EAttrType.AttrStiffStageTime, Scene.Now),
            (EAttrType.AttrStiffTime, Ms(time)), (EAttrType.AttrStiffDownTime, Ms(reaction.DownTime)), (EAttrType.AttrStiffTarget, from.Uuid)])
            Set(id, value);
        foreach (var (id, value) in (ReadOnlySpan<(EAttrType, float)>)
            [(EAttrType.AttrStiffDir, dir), (EAttrType.AttrStiffHorSpeed, reaction.Push), (EAttrType.AttrStiffHorAccSpeed, slowing), (EAttrType.AttrStiffHorSpeedMinimum, reaction.LeastPush),
            (EAttrType.AttrStiffVerSpeedUp, reaction.Lift), (EAttrType.AttrStiffVerAccSpeedUp, -gravity), (EAttrType.AttrStiffVerSpeedDown, 0f), (EAttrType.AttrStiffVerAccSpeedDown, gravity)])
            Set(id, value);
        // The dead get only the attributes; Suffer gives them their state itself.
        if (isDead)
            return;
        var isDown = reaction.Type is EBehitType.BehitStiffDown or EBehitType.BehitStiffAir;
        // People take their time to get up.
        var standUp = Type == EEntityType.EntChar ? 1.467f : 1;
        // Flight lasts as long up as down, so a lift of 10 adds 2 * 10 / 20 = 1 s.
        Enter(EActorState.ActorStateStiff, reaction.Time + reaction.DownTime + 2 * reaction.Lift / gravity + (isDown ? standUp : 0));
        // A push that slows evenly to nothing covers half of speed times time: 6 for 0.5 s goes
        // 1.5 far.
        var way = reaction.Push * reaction.Time / stop;
        OnPushed(Place with { X = Place.X + MathF.Sin(dir * MathF.PI / 180) * way, Z = Place.Z + MathF.Cos(dir * MathF.PI / 180) * way }, reaction.Time);

        static long Ms(float seconds) => (long)(seconds * 1000);
    }

    /// <param name="to">where the push ends; players tell that themselves</param>
    protected virtual void OnPushed(Place to, float seconds) { }
}
