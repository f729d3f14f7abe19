/*
 * Lets a summoned dummy use skills by writing its LocalSkillComponent, and counts the running
 * skill logics and the hits. Summon builds the dummy for a given summoner and Use writes one skill
 * use. A dummy of the player must run and strike, one of another character must not run any logic.
 * The replaced DummyTable has to be set before the yard is built, which is why the constructor
 * does both.
 */
using DAraz.Pool;
using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.Pure;
using World.Tests.Movement;
using World.Tests.Physics;
using Zproto;

namespace World.Tests.Fights;

/// <summary>Those who fight for the player. Nobody else tells whom they strike.</summary>
[Collection(nameof(Yard))]
public sealed class StandInTests : IDisposable
{
    const int Blow = 110101, Charge = 110201;

    readonly FightYard fight;

    public StandInTests()
    {
        PlayerYard.Otherwise = ("DummyTable", "", """[{ "Id": 1 }]""");
        fight = new();
        fight.AddSolidMonster(new(0, Yard.Ground, 1.5f));
    }

    public void Dispose()
    {
        PlayerYard.Otherwise = default;
        fight.Dispose();
    }

    [Fact]
    public void Each_use_of_a_skill_strikes_once()
    {
        var standIn = Summon(fight.Player.Uuid);
        var hits = 0;
        standIn.RegEvent(EEventLocalType.OnHit, new ZEventHandler<HitEventData>(_ => hits++));
        Use(standIn, Blow, 1);
        // Pairs are running logics and hits so far. The blow strikes once and is gone after 2
        // seconds. Use 2 is replaced by use 3 after 0.1 seconds, too early to hit, and the number
        // of logics stays 1. An empty use ends the last one.
        Assert.Equal((1, 1), Seen(0.4f));
        Assert.Equal((0, 1), Seen(2));
        Use(standIn, Blow, 2);
        Assert.Equal((1, 1), Seen(0.1f));
        Use(standIn, Charge, 3);
        Assert.Equal((1, 1), Seen(0.1f));
        Use(standIn, 0, 0);
        Assert.Equal((0, 1), Seen(0.1f));

        Use(standIn, Blow, 4);
        Assert.Equal((1, 2), Seen(0.4f));
        // Removed in the middle of a blow, the dummy must leave no statistics behind with the
        // player.
        ZEntityMgr.Instance.RemoveEntity(standIn.Uuid, Zproto.EDisappearType.EDisappearNormal, true);
        Assert.Equal(0, Leftovers.Of(fight.Player).Statistics);

        (int Logics, int Hits) Seen(float seconds)
        {
            fight.Go(default, seconds, 60);
            return (Leftovers.LogicsOf(standIn), hits);
        }
    }

    [Fact]
    public void Those_of_others_are_only_looked_at()
    {
        var standIn = Summon(ZEntity.CharIdToUuid(8));
        Use(standIn, Blow, 1);
        fight.Go(default, 0.4f, 60);
        Assert.Equal(0, Leftovers.LogicsOf(standIn));
    }

    static DummyEnt Summon(long summoner)
    {
        var entity = ZObjectPool<DummyEnt>.Shared.Rent();
        Assert.True(entity.PreInit(EntityUuid.OfEntity(EEntityType.EntDummy, 1), null, 1));
        // The summoner is set before Init, and the dummy joins the entities only when its place,
        // rotation and scale are set.
        entity.SetAttr(EAttrType.AttrTopSummonerId, summoner);
        Assert.True(entity.Init());
        entity.SetLocalAttrVirtualPos(new(0, Yard.Ground, 0));
        entity.SetLocalAttrVirtualRot(Quaternion.Identity);
        entity.SetAttrScale(1, WriteNotify.No);
        Assert.True(ZEntityMgr.Instance.AddEntity(entity));
        return entity;
    }

    /// <summary>
    /// Changing the uuid makes it a new use, even of the same effect. The skill's id is the
    /// effect's without the last two digits: 110101 / 100 = 1101. The writer hands over at the end
    /// of the method.
    /// </summary>
    static void Use(ZEntity standIn, int effect, int uuid)
    {
        using var writer = AttrComponentUtil.GetWriterNotifyNo<LocalSkillComponent>(standIn);
        writer.Value = new() { SkillId = effect / 100, SkillLevel = 1, SkillUuid = uuid, SkillEffectId = effect };
    }
}
