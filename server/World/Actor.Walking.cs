using VexorServer.Paths;
using Zproto;

namespace VexorServer.World;

partial class Actor
{
    Walk? walk;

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
        var (before, now) = (Place, walk.Go(Place, to, speed * seconds));
        (MoveType, Speed) = (gait, speed);
        var (dx, dz) = (now.X - before.X, now.Z - before.Z);
        Place = new(now.X, now.Y, now.Z, dx == 0 && dz == 0 ? before.Dir : MathF.Atan2(dx, dz) * 180 / MathF.PI);
        Target = new(walk.Next.X, walk.Next.Y, walk.Next.Z, Place.Dir);
        return walk.IsThere;
    }
}
