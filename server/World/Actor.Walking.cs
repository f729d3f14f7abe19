using VexorServer.Paths;
using Zproto;

namespace VexorServer.World;

partial class Actor
{
    Walk? walk;
    (Place To, float Metres) step;

    /// <summary>Of the scene that it is in; null where there is no land.</summary>
    internal Ground? Ground
    {
        get;
        set => (field, walk) = (value, null);
    }

    /// <summary>Goes towards a place, round what is in the way.</summary>
    /// <returns>whether it is there, or cannot get nearer</returns>
    protected bool Go(in Place to, float speed, EMoveType gait, float seconds)
    {
        if (Ground == null)
            return true;
        walk ??= new(Ground);
        // It is seen to set out before it gets anywhere.
        step = (to, speed * seconds);
        var (before, now) = (Place, walk.Go(Place, to, MoveType == gait ? step.Metres : 0));
        (MoveType, Speed) = (gait, speed);
        var (dx, dz) = (now.X - before.X, now.Z - before.Z);
        Place = new(now.X, now.Y, now.Z, dx == 0 && dz == 0 ? before.Dir : MathF.Atan2(dx, dz) * 180 / MathF.PI);
        Target = new(walk.Next.X, walk.Next.Y, walk.Next.Z, Place.Dir);
        return walk.IsThere;
    }

    /// <summary>Who stops is where it is seen by now: clients let it go on until they hear of it.</summary>
    protected void RunOut()
    {
        if (walk is not { IsThere: false } || Speed == 0)
            return;
        var end = walk.Go(Place, step.To, step.Metres);
        (Place, Speed) = (new(end.X, end.Y, end.Z, Place.Dir), 0);
    }
}
