/*
 * Checks the outside forces and bans that act on a player: conveyor belts, gravity wells, ties,
 * being bound and flying as a tester. Belts, bonds and flight are set as attributes on the player
 * of a fresh yard, which then runs for a while before the position is compared. Wells and ties are
 * only asked for their strength, without a yard, and go back to their pool afterwards.
 */
using DAraz.Pool.Collections;
using Orvex;
using Orvex.ZGame;
using World.Tests.Physics;
using Zproto;

namespace World.Tests.Movement;

/// <summary>What buffs of others do to the player who stands still.</summary>
[Collection(nameof(Yard))]
public class ForceTests
{
    static readonly Vector3 Place = new(0, Yard.Ground, 0);

    [Fact]
    public void Belts_carry_the_player_until_they_stop()
    {
        using var yard = new PlayerYard();
        yard.Place(Place);
        // Both belts act at once: 2 m/s towards 90 degrees and 1 m/s towards 0 make (4, 0, 2)
        // after two seconds.
        Carry(yard, new BuffTeleportBeltData(1, 90, 2, false), new BuffTeleportBeltData(2, 0, 1, false));
        yard.Go(default, 2, 60);
        Assert.InRange((yard.Position - Place - new Vector3(4, 0, 2)).Length, 0, 0.15f);

        yard.Player.SetAttr(EAttrLocalType.EIsIgnoreOutsideForce, true);
        var place = yard.Position;
        yard.Go(default, 1, 60);
        Assert.InRange((yard.Position - place).Length, 0, 0.01f);
    }

    [Theory]
    [InlineData(EGravitationalType.Gravitational, 2f, -4f)]
    [InlineData(EGravitationalType.Repulsion, 2f, 4f)]
    [InlineData(EGravitationalType.LinearGravitational, 2f, -3f)]
    [InlineData(EGravitationalType.Repulsion, 0.5f, 0f)]
    [InlineData(EGravitationalType.Repulsion, 6f, 0f)]
    public void Wells_draw_and_push_between_their_radii(EGravitationalType type, float distance, float push)
    {
        var well = BuffGravityData.Rent();
        (well.GravitationalType, well.Strength, well.InternalRadius, well.ExternalRadius) = (type, 4, 1, 5);
        // A negative push draws inwards. The linear well weakens towards its outer radius: at 2 m
        // it is 4 * (5 - 2) / (5 - 1) = 3. Inside radius 1 and beyond radius 5 there is no push.
        Assert.Equal(push, well.PushAt(distance), 1e-4f);
        BuffGravityData.Return(ref well!);
    }

    [Theory]
    [InlineData(9f, 30f)]
    [InlineData(6f, 20f)]
    [InlineData(5f, 10f)]
    [InlineData(0f, 0f)]
    [InlineData(13f, 0f)]
    public void Ties_pull_harder_the_longer_they_are(float distance, float strength)
    {
        var tie = BuffTensionData.Rent(1);
        tie.StrengthConfig = ZList<int>.Rent();
        // The numbers go in threes, and the last of each three is the strength: 10, 20 or 30. A
        // tie of no length or one beyond MaxLength pulls with 0.
        tie.StrengthConfig.AddRange([0, 7, 10, 5, 7, 20, 8, 7, 30]);
        (tie.StrengthSegmentLength, tie.MaxLength) = (3, 12);
        Assert.Equal(strength, tie.GetStrength(distance));
        tie.Recycle();
    }

    [Fact]
    public void Who_is_bound_stays_until_set_free()
    {
        using var yard = new PlayerYard();
        yard.Place(Place);
        yard.Player.SetAttr(EAttrType.AttrCantMove, 1);
        // A step passes between the change of the attribute and the push of the stick, here and
        // when it is lifted again.
        yard.Step(1f / 60);
        yard.Go(new(0, 1), 1, 60);
        Assert.InRange((yard.Position - Place).Length, 0, 0.05f);

        yard.Player.SetAttr(EAttrType.AttrCantMove, 0);
        yard.Step(1f / 60);
        yard.Go(new(0, 1), 1, 60);
        Assert.InRange((yard.Position - Place).Length, 2, 10);
    }

    [Fact]
    public void Who_tests_the_world_flies_through_it()
    {
        using var yard = new PlayerYard();
        // Twenty metres up, any fall would show in the first second without a stick.
        yard.Place(Place + Vector3.Up * 20);
        yard.Player.SetAttr(EAttrType.AttrGMGod, (int)EGodMode.EGodFly);
        var start = yard.Position;
        yard.Go(default, 1, 60);
        Assert.InRange((yard.Position - start).Length, 0, 0.01f);
        yard.Go(new(0, 1), 1, 60);
        Assert.InRange((yard.Position - start).Z, 11, 13);
        Assert.Equal(start.Y, yard.Position.Y, 0.1f);
    }

    static void Carry(PlayerYard yard, params BuffTeleportBeltData[] belts)
    {
        // The rented list is handed over to the attribute and is not given back here.
        var list = ZList<BuffTeleportBeltData>.Rent();
        list.AddRange(belts);
        yard.Player.SetAttr(EAttrLocalType.ETeleportBeltData, list);
    }
}
