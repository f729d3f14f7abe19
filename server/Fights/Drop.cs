using VexorServer.World;
using Zproto;

namespace VexorServer.Fights;

/// <summary>What a monster leaves behind. Its owner gets it by coming near.</summary>
sealed class Drop : Actor
{
    const float Near = 1.5f, Flight = 1, LifeTime = 60;
    const int FirstId = 500_000;

    static int lastId = FirstId;

    readonly int item;
    readonly Player owner;
    readonly long liesAt;

    public Drop(int item, Place place, Player owner)
    {
        (this.item, this.owner, Id) = (item, owner, ++lastId);
        Place = place;
        // It flies out of the body and comes to lie beside it.
        Target = place with { X = place.X + MathF.Sin(place.Dir) * Near, Z = place.Z + MathF.Cos(place.Dir) * Near };
        liesAt = owner.Scene.Now + (long)(Flight * 1000);
        owner.Scene.After(LifeTime, () => owner.Scene.Remove(this));
    }

    public override EEntityType Type => EEntityType.EntDrop;

    public override long Id { get; }

    protected override void Move(float seconds)
    {
        if (owner.Scene.Now < liesAt || owner is not { IsPresent: true, IsDead: false } || owner.Place.DistanceTo(Target) > Near)
            return;
        owner.Give(item, 1);
        owner.Scene.Remove(this);
    }

    protected override void Describe(AttrCollection attrs) => attrs.With(EAttrType.AttrId, item)
        .With(EAttrType.AttrItemData, new Item { ConfigId = item, Count = 1 }).With(Attributes.Of(EAttrType.AttrOwner, [owner.Uuid]));
}
