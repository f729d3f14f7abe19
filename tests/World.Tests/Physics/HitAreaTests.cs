/*
 * Checks which of five balls standing around a point a damage area of a given shape, size and
 * scale reaches. A case sets up its own yard, puts the balls in as static colliders, asks ZPhysics
 * for the colliders in the area and turns the answer into a string of sorted indices into Places.
 */
using Orvex.Utility;
using Orvex.ZGame;
using ZPhysx;
using ZPhysx.Velt;
using Zproto;

namespace World.Tests.Physics;

[Collection(nameof(Yard))]
public sealed class HitAreaTests
{
    /// <summary>Balls of half a metre stand at 1 m, 3 m and 5 m ahead, and at 3 m to the right and behind.</summary>
    static readonly Vector3[] Places = [new(0, 0.5f, 1), new(0, 0.5f, 3), new(0, 0.5f, 5), new(3, 0.5f, 0), new(0, 0.5f, -3)];

    [Theory]
    [InlineData(EDamageAreaType.DamageCylinder, 3, 0, 2, 1, "0134")]
    [InlineData(EDamageAreaType.DamageCylinder, 2.4f, 0, 2, 1, "0")]
    [InlineData(EDamageAreaType.DamageCylinder, 2.4f, 0, 2, 2, "01234")]
    [InlineData(EDamageAreaType.DamageCube, 6, 2, 2, 1, "014")]
    [InlineData(EDamageAreaType.DamageSector, 4, 90, 2, 1, "01")]
    [InlineData(EDamageAreaType.DamageSector, 4, 175, 2, 1, "013")]   // its side touches the ball at the right
    [InlineData(EDamageAreaType.DamageAnnulus, 2, 4, 2, 1, "134")]
    [InlineData(EDamageAreaType.DamageSphere, 1, 0, 0, 1, "0")]
    [InlineData(EDamageAreaType.DamagePoint, 4, 0, 0, 1, "01")]
    [InlineData(EDamageAreaType.DamageNone, 4, 0, 0, 1, "")]
    public void Hits_reach_who_stands_in_their_area(EDamageAreaType area, float p1, float p2, float p3, float scale, string reached)
    {
        using var yard = new Yard(false);
        var ground = new Vector3(0, Yard.Ground, 0);
        // ToList puts the balls in right away and keeps them in the order of Places, so an index
        // in this list names a place.
        var balls = Places.Select(place => PhysxContext.GetOrCreateDefaultRigidStatic()
            .AddSphereCollider(0.5f, ground + place, ZLayerUtils.LAYER_MONSTER, ZLayerUtils.LAYER_MONSTER, false)).ToList();
        var found = new ZPhysx.Easy.Collider?[8];
        // A point area is raised to the height of the balls' middles.
        var at = area == EDamageAreaType.DamagePoint ? ground + Vector3.Up * 0.5f : ground;
        // A radius of 2.4 misses the ball at 3 m, whose near side is at 2.5. Scale 2 makes it 4.8,
        // past the 4.5 of the farthest.
        var count = ZPhysics.GetIntersectCollider(area, p1, p2, p3, at, found, Quaternion.Identity, Vector3.Up, ZLayerUtils.LAYER_MASK_MONSTER, scale);
        Assert.Equal(reached, string.Concat(found.Take(count).Select(ball => balls.IndexOf((ZPhysx.Easy.SphereCollider)ball!)).Order()));
    }
}
