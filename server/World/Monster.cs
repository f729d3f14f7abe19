using Zproto;

namespace VexorServer.World;

/// <summary>Walks from one place near its home to the next.</summary>
public sealed class Monster(int id, Vector3 home, Random random)
{
    const int TableId = 1, Health = 100;
    const float Speed = 1.5f, Range = 8;

    readonly Vector3 position = new(home);
    float toX = home.X, toZ = home.Z, dir;

    public long Uuid => EntityIds.Make(EEntityType.EntMonster, id);

    public Entity Snapshot() => new()
    {
        Uuid = Uuid,
        EntType = EEntityType.EntMonster,
        Attrs = Place()
            .With(EAttrType.AttrId, TableId).With(EAttrType.AttrTableUid, id).With(EAttrType.AttrLevel, 1)
            .With(EAttrType.AttrHp, Health).With(EAttrType.AttrMaxHp, Health),
    };

    public AoiSyncDelta Move(float seconds)
    {
        var (dx, dz) = (toX - position.X, toZ - position.Z);
        var distance = MathF.Sqrt(dx * dx + dz * dz);
        if (distance < Speed * seconds)
            (toX, toZ) = (home.X + Range * (random.NextSingle() * 2 - 1), home.Z + Range * (random.NextSingle() * 2 - 1));
        else
        {
            position.X += dx / distance * Speed * seconds;
            position.Z += dz / distance * Speed * seconds;
            dir = MathF.Atan2(dx, dz) * 180 / MathF.PI;
        }
        return new() { Uuid = Uuid, Attrs = Place() };
    }

    AttrCollection Place() => new AttrCollection().With(EAttrType.AttrPos, position).With(EAttrType.AttrDir, dir);
}
