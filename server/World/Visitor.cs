/*
 * Plays a character without a client: it runs between random spots round its home, fights monsters
 * that come near and waves back when spoken to. Move picks one thing to do per call: go on with a
 * skill, wait out a gesture, fight, or head for the goal. FindEnemy keeps the chosen monster in a
 * field from one call to the next, and Fight closes in on it or strikes. After a death, a task
 * queued in the scene brings the character back to life at home.
 */
using VexorServer.Fights;
using Zproto;

namespace VexorServer.World;

/// <summary>Looks like another player who runs about and fights what is near, for trials with many.</summary>
sealed class Visitor : FreeFighter
{
    const int FirstId = 1_000_000, FullHealth = 1000;
    const float RunSpeed = 5, Range = 25, Sight = 12, Lying = 5;

    /// <summary>Milliseconds between two looks round.</summary>
    const int Heed = 1000;

    static readonly string[] names = ["Bruno", "Mira", "Tilda", "Oskar", "Lea", "Janne", "Rosa", "Emil"];

    /// <summary>
    /// Counts from 0, as a negative one would break the lookup in names. Id, name, gender and looks
    /// are all taken from it.
    /// </summary>
    readonly int number;
    readonly Place home;
    Place goal;
    Monster? enemy;
    long looksAt;

    /// <summary>
    /// Scene calls this from its own constructor and sets Ground only afterwards, so nothing here
    /// may need the ground.
    /// </summary>
    public Visitor(int number, Place home, Scene scene, Random random) : base(scene, random)
    {
        (this.number, this.home) = (number, home);
        Place = Target = goal = home;
        (MoveType, Speed) = (EMoveType.MoveRun, RunSpeed);
        SetMaxHealth(FullHealth);
        Arm();
    }

    /// <summary>
    /// Puts it among the players when Scene.Show splits the actors, so it takes up a place within a
    /// client's SightLimit.
    /// </summary>
    public override EEntityType Type => EEntityType.EntChar;

    public override long Id => CharacterId.Of(FirstId + number);

    /// <summary>
    /// Number 7 is Emil, 8 starts over as Bruno 2, and 17 is Mira 3.
    /// </summary>
    public override string Name => names[number % names.Length] + (number < names.Length ? "" : $" {number / names.Length + 1}");

    EGender Gender => number % 2 == 0 ? EGender.GenderMale : EGender.GenderFemale;

    protected override void Move(float seconds)
    {
        base.Move(seconds);
        if (IsDead || IsHeld)
            return;
        if (State == EActorState.ActorStateSkill)
            Perform();
        else if (State == EActorState.ActorStateAction)
            return;
        else if (FindEnemy() is { } found)
            Fight(found, seconds);
        else if (Go(goal, RunSpeed, EMoveType.MoveRun, seconds))
            goal = home with { X = home.X + Range * (Random.NextSingle() * 2 - 1), Z = home.Z + Range * (Random.NextSingle() * 2 - 1) };
    }

    /// <summary>Whoever is spoken to from near by turns round and waves.</summary>
    internal void Hear(Player speaker)
    {
        const float near = 10, waving = 2.2f;
        const int wave = 1;
        if (State != EActorState.ActorStateDefault || enemy != null || speaker.Place.DistanceTo(Place) > near)
            return;
        Stand(speaker.Place);
        Set(EAttrType.AttrActionTime, Scene.Now);
        Set(EAttrType.AttrActionId, wave);
        Enter(EActorState.ActorStateAction, waving);
    }

    protected override void OnStateEnded()
    {
        Set(EAttrType.AttrActionId, 0);
        base.OnStateEnded();
    }

    protected override void Die(Fighter? killer)
    {
        base.Die(killer);
        enemy = null;
        // Runs at the start of a scene step, before the actors move. Until then IsDead keeps Move
        // from doing anything more.
        Scene.After(Lying, () =>
        {
            Place = Target = home;
            Revive();
            Enter(EActorState.ActorStateDefault);
        });
    }

    protected override void Describe(AttrCollection attrs) => attrs
        .With(EAttrType.AttrName, Name).With(EAttrType.AttrLevel, 1).With(EAttrType.AttrGender, (int)Gender)
        .With(EAttrType.AttrFaceData, Looks.FaceOf(number, Gender)).With(EAttrType.AttrFashionData, Looks.ClothesOf(number, Gender))
        .With(EAttrType.AttrBodySize, (int)EBodySize.BodySizeM);

    Monster? FindEnemy()
    {
        // Measured from home, not from where it stands, so a chase ends beyond 37 (25 + 12) and
        // cannot lead ever farther away.
        if (enemy is { IsDead: true } || enemy?.Place.DistanceTo(home) > Range + Sight)
            enemy = null;
        // Between two looks without an enemy this gives null, and Move walks on; the actors are
        // searched once a second at most.
        if (enemy != null || Scene.Now < looksAt)
            return enemy;
        looksAt = Scene.Now + Heed;
        var near = Sight;
        foreach (var actor in Scene.Actors)
            if (actor is Monster { IsDead: false } monster && monster.Place.DistanceTo(Place) is var distance && distance < near)
                (enemy, near) = (monster, distance);
        // With the sword in its hand, or on its back.
        Set(EAttrType.AttrInBattleShow, enemy != null ? 1 : 0);
        return enemy;
    }

    void Fight(Monster with, float seconds)
    {
        var skill = FightTables.Skill(Blows[Random.Next(Blows.Length)])!;
        // The order counts: Spend is asked only when the blow would reach and is ready.
        // Approaching to 0.6 of the range ends well within the 0.8 needed here.
        if (Place.DistanceTo(with.Place) <= skill.Range * 0.8f && IsReady && Spend(skill))
            Strike(skill, with);
        else
            Approach(with, skill.Range * 0.6f, RunSpeed, seconds);
    }
}
