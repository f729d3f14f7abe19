using VexorServer.World;
using Zproto;

namespace VexorServer.Fights;

/// <summary>Fights as nobody's client tells it to.</summary>
abstract class FreeFighter(Scene scene, Random random) : Fighter(scene)
{
    /// <summary>Marks uses of skills that clients did not number.</summary>
    const int OfServer = 1 << 30;

    int lastCastUuid;
    long strikesAt;
    (Place From, Place To, long BeganAt, float Seconds) push;

    protected Random Random => random;

    /// <summary>A little rest lies between two blows.</summary>
    protected bool IsReady => Scene.Now >= strikesAt;

    protected override void Move(float seconds)
    {
        base.Move(seconds);
        if (!IsHeld || IsDead)
            push = default;
        else if (push.Seconds > 0)
            Slide();
    }

    /// <summary>Nobody is pushed through a wall.</summary>
    protected override void OnPushed(Place to, float seconds)
    {
        if (Ground != null)
            to = Ground.Straight(Place, to) ?? Place;
        (push, Target, MoveType, Speed) = ((Place, to, 0, seconds), to, EMoveType.MoveIdle, 0);
    }

    protected virtual void Strike(SkillRule skill, Fighter enemy)
    {
        Stand(enemy.Place);
        var to = enemy.Place;
        Begin(new(++lastCastUuid | OfServer, skill, 1, Scene.Now), enemy.Uuid, new() { X = to.X, Y = to.Y, Z = to.Z }, Place.Dir);
    }

    /// <summary>Leads a blow from stage to stage.</summary>
    protected void Perform()
    {
        const float usualStage = 1.2f, pause = 0.8f;
        if (CastOf(lastCastUuid | OfServer, 0) is not { } running)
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

    /// <summary>Slower and slower, as clients show it; they begin when they hear of it.</summary>
    void Slide()
    {
        if (push.BeganAt == 0)
            push.BeganAt = Scene.Now;
        var left = Math.Max(1 - (Scene.Now - push.BeganAt) / (push.Seconds * 1000), 0);
        var rest = left * left;
        Place = push.To with { X = push.To.X + (push.From.X - push.To.X) * rest, Z = push.To.Z + (push.From.Z - push.To.Z) * rest, Dir = Place.Dir };
    }

    /// <summary>Comes no nearer than it has to, and turns to its enemy.</summary>
    protected void Approach(Fighter enemy, float distance, float speed, float seconds)
    {
        var (to, way) = (enemy.Place, enemy.Place.DistanceTo(Place));
        var share = distance / way;
        var before = to with { X = to.X + (Place.X - to.X) * share, Z = to.Z + (Place.Z - to.Z) * share };
        // Nobody can stand there if something is in between: the way round it ends at the enemy.
        if (way <= distance || Go(Ground?.Straight(Place, before) ?? to, speed, EMoveType.MoveRun, seconds))
            Stand(to);
    }

    protected void Stand(in Place facing)
    {
        RunOut();
        var (dx, dz) = (facing.X - Place.X, facing.Z - Place.Z);
        Place = Place with { Dir = dx == 0 && dz == 0 ? Place.Dir : MathF.Atan2(dx, dz) * 180 / MathF.PI };
        (Target, MoveType, Speed) = (Place, EMoveType.MoveIdle, 0);
    }
}
