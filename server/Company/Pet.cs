using VexorServer.World;
using Zproto;

namespace VexorServer.Company;

/// <summary>An animal that goes along with a player, from scene to scene. Clients lead it beside him themselves.</summary>
sealed class Pet : Actor
{
    const int Camp = 1;

    /// <summary>Metres that it may be off: who comes into view needs to know only about where it is.</summary>
    const float Loosely = 2;

    readonly Player owner;
    readonly int kind;
    Scene scene;

    /// <param name="kind">a row of the table of pets</param>
    public Pet(Player owner, int kind)
    {
        (this.owner, this.kind, scene) = (owner, kind, owner.Scene);
        Place = Target = PlaceBeside;
        scene.Add(this);
    }

    public override EEntityType Type => EEntityType.EntPet;

    /// <summary>Nobody has two.</summary>
    public override long Id => owner.Id;

    public override bool IsPresent => owner.IsPresent;

    /// <summary>Seen from its owner: to the right and a little behind.</summary>
    static Vector3 Offset => new() { X = 1, Z = -0.4f };

    Place PlaceBeside
    {
        get
        {
            var (sin, cos) = MathF.SinCos(owner.Place.Dir * MathF.PI / 180);
            return owner.Place with { X = owner.Place.X + cos * Offset.X + sin * Offset.Z, Z = owner.Place.Z - sin * Offset.X + cos * Offset.Z };
        }
    }

    public void Leave() => scene.Remove(this);

    protected override void Move(float seconds)
    {
        if (owner.Scene != scene)
        {
            Leave();
            (scene = owner.Scene).Add(this);
        }
        if (PlaceBeside is var beside && beside.DistanceTo(Place) > Loosely)
            Place = Target = beside;
    }

    protected override void Describe(AttrCollection attrs) => attrs.With(EAttrType.AttrId, kind).With(EAttrType.AttrLevel, 1).With(EAttrType.AttrCamp, Camp)
        .With(EAttrType.AttrSummonerId, owner.Uuid).With(EAttrType.AttrTopSummonerId, owner.Uuid).With(EAttrType.AttrOffset, Offset);
}
