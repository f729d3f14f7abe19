using Zproto;

namespace VexorServer.World;

/// <summary>Walks from one place near its home to the next.</summary>
sealed class Monster : Actor
{
    const int Health = 100;
    const float WalkSpeed = 1.5f, Range = 8;

    readonly int id, tableId;
    readonly Place home;
    readonly Random random;

    public Monster(int id, int tableId, Place home, Random random)
    {
        (this.id, this.tableId, this.home, this.random) = (id, tableId, home, random);
        Place = Target = home;
        (MoveType, Speed) = (EMoveType.MoveWalk, WalkSpeed);
    }

    public override EEntityType Type => EEntityType.EntMonster;

    public override long Id => id;

    protected override void Move(float seconds)
    {
        var (dx, dz) = (Target.X - Place.X, Target.Z - Place.Z);
        var distance = MathF.Sqrt(dx * dx + dz * dz);
        if (distance < WalkSpeed * seconds)
        {
            Target = home with { X = home.X + Range * (random.NextSingle() * 2 - 1), Z = home.Z + Range * (random.NextSingle() * 2 - 1) };
            return;
        }
        var heading = MathF.Atan2(dx, dz) * 180 / MathF.PI;
        Place = new(Place.X + dx / distance * WalkSpeed * seconds, Place.Y, Place.Z + dz / distance * WalkSpeed * seconds, heading);
        Target = Target with { Dir = heading };
    }

    protected override void Describe(AttrCollection attrs) => attrs
        .With(EAttrType.AttrId, tableId).With(EAttrType.AttrTableUid, id).With(EAttrType.AttrLevel, 1)
        .With(EAttrType.AttrHp, Health).With(EAttrType.AttrMaxHp, Health);
}
