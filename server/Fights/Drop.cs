using VexorServer.World;
using Zlife;
using Zproto;

namespace VexorServer.Fights;

/// <summary>What a monster leaves behind. Its owner gets it by coming near, or in the end if he is not far away.</summary>
sealed class Drop : Actor
{
    /// <summary>Seconds: it flies, and is seen lying there before anybody takes it.</summary>
    const float Flight = 1, Rest = 1, LifeTime = 60;

    const float Near = 1.5f, NotFar = 30;
    const int FirstId = 500_000;

    static int lastId = FirstId;

    readonly int item;
    readonly Player owner;
    readonly Scene scene;
    readonly long isReadyAt, endsAt;

    public Drop(int item, Place place, Player owner)
    {
        (this.item, this.owner, scene, Id) = (item, owner, owner.Scene, ++lastId);
        Place = place;
        // It flies out of the body and comes to lie beside it.
        var dir = place.Dir * MathF.PI / 180;
        var beside = place with { X = place.X + MathF.Sin(dir) * Near, Z = place.Z + MathF.Cos(dir) * Near };
        Target = scene.Ground == null ? beside : scene.Ground.Straight(place, beside) ?? place;
        (isReadyAt, endsAt) = (scene.Now + (long)((Flight + Rest) * 1000), scene.Now + (long)(LifeTime * 1000));
    }

    public override EEntityType Type => EEntityType.EntDrop;

    public override long Id { get; }

    protected override void Move(float seconds)
    {
        if (scene.Now < isReadyAt)
            return;
        var isOver = scene.Now >= endsAt;
        if (owner.Scene == scene && owner is { IsPresent: true, IsDead: false } && owner.Place.DistanceTo(Target) <= (isOver ? NotFar : Near))
        {
            owner.Give(item, 1);
            owner.Notify(new FoundItem { Item = item, Count = 1 });
        }
        else if (!isOver)
            return;
        scene.Remove(this);
    }

    protected override void Describe(AttrCollection attrs) => attrs.With(EAttrType.AttrId, item)
        .With(EAttrType.AttrItemData, new Item { ConfigId = item, Count = 1 }).With(Attributes.Of(EAttrType.AttrOwner, [owner.Uuid]));
}
