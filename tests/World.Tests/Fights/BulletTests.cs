/*
 * Tests bullets that circle, change speed, act as rays or are taken away. Where a test needs
 * another kind of bullet, it first sets PlayerYard.Otherwise to swap a piece of table text, and
 * then builds the FightYard that uses the table. Shoot puts one bullet into the world before the
 * player, and Go lets time pass. Otherwise is static, so Dispose clears it for the next test.
 */
using DAraz.Pool;
using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.Pure;
using World.Tests.Movement;
using World.Tests.Physics;
using Zproto;

namespace World.Tests.Fights;

/// <summary>Bullets that do not just fly ahead.</summary>
[Collection(nameof(Yard))]
public sealed class BulletTests : IDisposable
{
    const int Bolt = 21;
    const float Distance = 2;

    public void Dispose() => PlayerYard.Otherwise = default;

    [Theory]
    [InlineData(false, Distance - 1)]
    [InlineData(true, Distance + 1)]
    public void Those_that_circle_come_nearer_or_go_farther(bool isZoomOut, float expected)
    {
        // ZoomSpeed 1 over one second changes the distance by 1, from 2 to 1 or 3. Both stay clear
        // of the limits 0.5 and 9, which would otherwise stop the bullet early.
        PlayerYard.Otherwise = ("BulletRunTable", "\"MotionType\": 1,", "\"MotionType\": 4, \"ZoomSpeed\": 1, \"MinZoom\": 0.5, \"MaxZoom\": 9,");
        using var fight = new FightYard();
        var bullet = Shoot(fight, isZoomOut);
        fight.Go(default, 1, 60);
        // The bullet starts half a unit above the ground. If it keeps that height, the lengths are
        // 1.12 and 3.04, which the 0.2 allows for.
        Assert.Equal(expected, (bullet.GetLocalAttrVirtualPos() - fight.Ground.Position).Length, 0.2f);
    }

    [Theory]
    [InlineData(30)]
    [InlineData(120)]
    public void What_makes_them_faster_works_alike_at_any_frame_rate(int rate)
    {
        // Start and top speed are made equal, so that no speeding up blurs the sum below.
        PlayerYard.Otherwise = ("BulletRunTable", "\"StartSpeed\": 14, \"MaxSpeed\": 20", "\"StartSpeed\": 20, \"MaxSpeed\": 20");
        using var fight = new FightYard();
        var bullet = Shoot(fight, false);
        using (var writer = AttrComponentUtil.GetWriterNotifyNo<AttrBulletComponent>(bullet))
            writer.Value.SpeedRadio = 0.5f;
        fight.Go(default, 1, rate);
        // A speed of 20 raised by half is 30, so after one second the bullet is 30 beyond its
        // start. The slack of 1.5 is the same for 30 and 120 frames.
        Assert.Equal(30, bullet.GetLocalAttrVirtualPos().Z - Distance, 1.5f);
    }

    [Fact]
    public void Rays_grow_as_far_as_the_first_enemy()
    {
        PlayerYard.Otherwise = ("BulletShapeTable", "\"ShapeType\": 0, \"ShapeData\": [0.4]", "\"ShapeType\": 4, \"ShapeData\": [0.3, 0, 10, 60, 0, 60, 0]");
        using var fight = new FightYard();
        // The ray needs a body to hit, which AddMonster alone does not set up.
        var monster = fight.AddSolidMonster(new(0, Yard.Ground, 6));
        var bullet = Shoot(fight, false);
        fight.Go(default, 0.1f, 60);
        var ray = bullet.PureComponents.Get<BulletRayComponent>();
        Assert.True(ray.IsHit);
        // The ray ends on the near side of the monster, so its end lies before the monster's
        // centre at 6. The lower bound of 4 shows that it has grown towards it.
        Assert.InRange(bullet.GetLocalAttrVirtualPos().Z + ray.Length, 4, monster.GetLocalAttrVirtualPos().Z);
    }

    [Fact]
    public void One_that_is_taken_away_does_not_die_first()
    {
        using var fight = new FightYard();
        var bullet = Shoot(fight, false);
        using (var writer = AttrComponentUtil.GetWriterNotifyNo<AttrBulletComponent>(bullet))
            writer.Value.IsFake = true;
        fight.Go(default, 0.1f, 60);
        bullet.Destroy(EEntityDestroyType.EClear);
        Assert.NotEqual(EActorState.ActorStateDead, bullet.StateMachine.CurrentState);
    }

    /// <summary>Lets the server send one from before the player.</summary>
    static BulletEnt Shoot(FightYard fight, bool isZoomOut)
    {
        var place = new Vector3(0, Yard.Ground + 0.5f, Distance);
        var bullet = ZObjectPool<BulletEnt>.Shared.Rent();
        Assert.True(bullet.PreInit(EntityUuid.OfEntity(EEntityType.EntBullet, 1), null, Bolt));
        bullet.SetAttr(EAttrType.AttrSummonerId, fight.Player.Uuid);
        bullet.SetLocalAttrVirtualPos(place);
        bullet.SetLocalAttrVirtualRot(Quaternion.Identity);
        bullet.SetAttrScale(1, WriteNotify.No);
        bullet.SetCampId(fight.Player.GetCampId(), WriteNotify.No);
        // Owner, place, scale and camp are set before Init, and the bullet joins the world after
        // it. The two components written below are changed once it is there: CanMove lets it fly,
        // and ZoomType matters to those that circle.
        Assert.True(bullet.Init());
        Assert.True(ZEntityMgr.Instance.AddEntity(bullet));
        using (var writer = AttrComponentUtil.GetWriterNotifyNo<AttrBulletComponent>(bullet))
            writer.Value.CanMove = true;
        using (var writer = AttrComponentUtil.GetWriterNotifyNo<AttrSurroundBulletComponent>(bullet))
            writer.Value.ZoomType = isZoomOut;
        return bullet;
    }
}
