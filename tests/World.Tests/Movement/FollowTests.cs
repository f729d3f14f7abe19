/*
 * Checks how one entity keeps its place beside another, rigidly or with a lag that depends on the
 * leader's speed. The constructor adds a row to the follow table, builds the yard and puts two
 * bullets in it; each test then starts the follow move, shifts or turns the leader and steps the
 * yard. The table change is static, so Dispose takes it back before the next test builds a yard.
 */
using DAraz.Pool;
using Orvex;
using Orvex.ZGame;
using World.Tests.Physics;
using Zproto;

namespace World.Tests.Movement;

/// <summary>What keeps its place beside another.</summary>
[Collection(nameof(Yard))]
public sealed class FollowTests : IDisposable
{
    /// <summary>
    /// Loosely is the Id of the added table row; the rigid test passes 0 instead.
    /// </summary>
    const int Loosely = 7, Bolt = 21;

    static readonly Vector3 Offset = new(1, 0, -2), Start = new(0, Yard.Ground + 5, 0);

    readonly PlayerYard yard;
    readonly ZEntity leader, follower;

    public FollowTests()
    {
        // This must be set before the yard is built. The new text begins with the bracket it
        // replaces and ends with a comma, so the old rows still follow it.
        PlayerYard.Otherwise = ("FollowTable", "[\n", $$"""
            [
            { "Id": {{Loosely}}, "ParaOffset": [1, 1, 1], "ParaScaDouble": [0.5, 0.5, 0.5], "ParaScaBase": [1, 1, 1],
               "ParaPreDis": [0, 0.3, 0], "ParaPreDouble": [0, 10, 0], "ParaSPreBase": [0, 1, 0], "ParaTimeTo": [0, 0, 0], "ParaTimeBack": [0, 0, 0] },
            """);
        yard = new();
        yard.Place(new(0, Yard.Ground, 0));
        (leader, follower) = (Add(1, Start), Add(2, Start + new Vector3(40, 0, 0)));
        follower.SetAttr(EAttrType.AttrOffset, Offset);
    }

    public void Dispose()
    {
        PlayerYard.Otherwise = default;
        yard.Dispose();
    }

    [Fact]
    public void Its_place_turns_with_the_leader()
    {
        follower.MoveModuleComp!.MoveContext.SetFollowMove(0, leader.Uuid, false);
        foreach (var turn in (ReadOnlySpan<float>)[0, 90])
        {
            leader.SetLocalAttrVirtualRot(Quaternion.Euler(0, turn, 0));
            yard.Step(1f / 60);
            // At 90 degrees the offset (1, 0, -2) becomes (-2, 0, -1). The place has to fit after
            // a single step, while the follower's own turn below gets two seconds.
            Assert.InRange((follower.GetLocalAttrVirtualPos() - Start - Quaternion.Euler(0, turn, 0) * Offset).Length, 0, 0.01f);
        }
        yard.Go(default, 2, 60);
        Assert.InRange(Quaternion.Angle(follower.GetLocalAttrVirtualRot(), leader.GetLocalAttrVirtualRot()), 0, 1);
    }

    /// <summary>At two metres a second it is off its place by half of that, but no more than so much below one who rises.</summary>
    [Theory]
    [InlineData(0, 0, 2, 0, 0, -1)]
    [InlineData(-2, 0, 0, 1, 0, 0)]
    [InlineData(0, 2, 0, 0, -0.3f, 0)]
    [InlineData(0, -2, 0, 0, 1, 0)]
    [InlineData(0, 0, 0, 0, 0, 0)]
    public void It_lags_behind_a_leader_on_the_way(float x, float y, float z, float lagX, float lagY, float lagZ)
    {
        follower.MoveModuleComp!.MoveContext.SetFollowMove(Loosely, leader.Uuid, false);
        yard.Step(1f / 60);
        // In ten steps at 2 m/s the leader goes only 0.33 m, yet the lag is already 2 * 0.5 = 1 m:
        // it follows from the speed and not from the distance covered. Upwards, the 0.3 in the row
        // caps it.
        for (var i = 0; i < 10; i++)
        {
            leader.SetLocalAttrVirtualPos(leader.GetLocalAttrVirtualPos() + new Vector3(x, y, z) / 60);
            yard.Step(1f / 60);
        }
        Assert.InRange((follower.GetLocalAttrVirtualPos() - leader.GetLocalAttrVirtualPos() - Offset - new Vector3(lagX, lagY, lagZ)).Length, 0, 0.02f);
    }

    static BulletEnt Add(int id, Vector3 place)
    {
        var entity = ZObjectPool<BulletEnt>.Shared.Rent();
        Assert.True(entity.PreInit(EntityUuid.OfEntity(EEntityType.EntBullet, id), null, Bolt));
        entity.ModelId = PlayerYard.InvisibleModel;
        Assert.True(entity.Init());
        entity.SetLocalAttrVirtualPos(place);
        entity.MoveModuleComp!.SetInCtrl(true);
        Assert.True(ZEntityMgr.Instance.AddEntity(entity));
        return entity;
    }
}
