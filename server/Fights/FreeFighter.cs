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

    protected Random Random => random;

    /// <summary>A little rest lies between two blows.</summary>
    protected bool IsReady => Scene.Now >= strikesAt;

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

    protected void Stand(in Place facing)
    {
        var (dx, dz) = (facing.X - Place.X, facing.Z - Place.Z);
        Place = Place with { Dir = dx == 0 && dz == 0 ? Place.Dir : MathF.Atan2(dx, dz) * 180 / MathF.PI };
        (Target, MoveType, Speed) = (Place, EMoveType.MoveIdle, 0);
    }
}
