/*
 * Checks how scripts reach entities: by watching attributes through ZEntityMgr and through setters
 * that exist for every kind of entity. A watcher is bound to a uuid and a list of attributes,
 * hears of an entity as soon as there is one, and learns of later changes when RunFrame drives the
 * manager. The watchers write into calls, whose content and order the tests compare.
 */
using Data.Tests;
using Orvex;
using Orvex.ZGame;
using Zproto;

namespace World.Tests;

public sealed class ScriptAccessTests : IDisposable
{
    /// <summary>
    /// The one attribute watched here, so a change of AttrMaxHp has to stay unheard.
    /// </summary>
    static readonly uint[] health = [(uint)EAttrType.AttrHp];

    readonly Scene scene = new();
    readonly List<string> calls = [];

    static ZEntityMgr Manager => Scene.Entities;

    public void Dispose() => scene.Dispose();

    /// <summary>
    /// Changes made with SetAttr reach the watchers in here, not at the moment they are made.
    /// </summary>
    static void RunFrame()
    {
        Manager.Update(0.1f);
        Manager.PostUpdate(0.1f);
    }

    [Fact]
    public void Who_watches_an_entity_waits_for_it_and_for_its_return()
    {
        var uuid = EntityUuid.OfEntity(EEntityType.EntMonster, 1);
        // The entity does not exist yet, so binding succeeds but calls nobody.
        var token = Manager.BindEntityLuaAttrWatcher(uuid, health, entity => calls.Add($"{entity.GetAttr<long>(EAttrType.AttrHp)}"));
        Assert.Empty(calls);
        // The watcher reads the value when it is called, so the "10" expected below proves a call
        // during Add, before 9 is set.
        var monster = Scene.Add<MonsterEnt>(uuid, 5, (EAttrType.AttrHp, 10));
        monster.SetAttr(EAttrType.AttrHp, 9L);
        monster.SetAttr(EAttrType.AttrHp, 8L);
        monster.SetAttr(EAttrType.AttrMaxHp, 20L);
        // 9 and 8 were set in the same frame and arrive as one call that reads 8. The second frame
        // has nothing new to tell.
        RunFrame();
        RunFrame();
        Assert.Equal(["10", "8"], calls);
        // Removal leaves the watcher bound to the uuid: the next entity under it is reported with
        // 7. After unbinding, the 6 is not.
        Manager.RemoveEntity(uuid, default, true);
        Scene.Add<MonsterEnt>(uuid, 5, (EAttrType.AttrHp, 7));
        Assert.True(Manager.UnbindEntityLuaAttrWater(uuid, token));
        Manager.GetEntity(uuid)!.SetAttr(EAttrType.AttrHp, 6L);
        RunFrame();
        Assert.Equal(["10", "8", "7"], calls);
        Assert.False(Manager.UnbindEntityLuaAttrWater(uuid, token));
    }

    [Fact]
    public void A_watcher_may_end_itself_and_fail_without_harm_to_others()
    {
        var monster = Scene.Add<MonsterEnt>(EEntityType.EntMonster, 1);
        // Stays 0 during the call that binding itself makes, as the token is returned only
        // afterwards. That is why the watcher checks it before it unbinds itself.
        uint token = 0;
        token = Manager.BindEntityLuaAttrWatcher(monster.Uuid, health, entity =>
        {
            calls.Add("first");
            if (token != 0)
                Manager.UnbindEntityLuaAttrWater(entity.Uuid, token);
        });
        // The exception is logged and does not leave the binding, and the watcher remains bound,
        // in front of the one added next.
        Assert.Single(LoggedErrors.During(() => Manager.BindEntityLuaAttrWatcher(monster.Uuid, health, _ => throw new TimeoutException("lost"))), "lost");
        Manager.BindEntityLuaAttrWatcher(monster.Uuid, health, _ => calls.Add("last"));
        calls.Clear();
        // In the first round the first watcher ends itself, the second fails and the last is still
        // called; in the second round only the last one records anything.
        for (var value = 1L; value < 3; value++)
        {
            monster.SetAttr(EAttrType.AttrHp, value);
            LoggedErrors.During(() => RunFrame());
        }
        Assert.Equal(["first", "last", "last"], calls);
    }

    [Fact]
    public void A_watcher_may_end_all_of_its_entity_and_begin_elsewhere()
    {
        var (monster, other) = (Scene.Add<MonsterEnt>(EEntityType.EntMonster, 1), Scene.Add<MonsterEnt>(EEntityType.EntMonster, 2));
        // Empty until both bindings have returned, so the calls made while binding turn back
        // early.
        uint[] tokens = [];
        tokens = [Manager.BindEntityLuaAttrWatcher(monster.Uuid, health, _ =>
        {
            if (tokens.Length == 0)
                return;
            // Also ends the watcher whose turn would come next in the same frame. Its single
            // "last" therefore stems from its binding, and "other" from the new binding to an
            // entity that is already there.
            Assert.All(tokens, token => Assert.True(Manager.UnbindEntityLuaAttrWater(monster.Uuid, token)));
            Manager.BindEntityLuaAttrWatcher(other.Uuid, health, _ => calls.Add("other"));
        }), Manager.BindEntityLuaAttrWatcher(monster.Uuid, health, _ => calls.Add("last"))];
        monster.SetAttr(EAttrType.AttrHp, 1L);
        Assert.Empty(LoggedErrors.During(RunFrame));
        Assert.Equal(["last", "other"], calls);
    }

    [Fact]
    public void Values_that_a_kind_does_not_have_are_zero()
    {
        var (player, monster) = (Scene.Add<PlayerEnt>(EEntityType.EntChar, 1), Scene.Add<MonsterEnt>(EEntityType.EntMonster, 1));
        foreach (var entity in new ZEntity[] { player, monster })
        {
            // Both kinds accept the same calls. The player keeps the values, while the monster
            // ignores the water and answers 0.
            entity.SetWaterInfo(3, 1, Vector3.Up);
            entity.SetToWaterSurfaceDis(2);
            entity.SetMagneticUserCnt(3, 5);
            // A negative maximum leaves the old one in place: after (3, 5) and (4, -1) the
            // component holds 4 of 5.
            entity.SetMagneticUserCnt(4, -1);
        }
        Assert.Equal((3, 2, Vector3.Up, 0), (player.GetWaterDepth(), player.GetToWaterSurfaceDis(), player.GetWaterSurfaceNormal(), monster.GetWaterDepth()));
        Assert.Equal((4, 5), player.PureComponents.Get<AttrMagneticUserCntComponent>() is var users ? (users.Value, users.MaxValue) : default);
        // The block closes the writer before the action is asked for below.
        using (var action = AttrComponentUtil.GetWriter<AttrActionComponent>(monster))
            action.Value.LongName = "wave";
        Assert.Equal((true, false, 0), (monster.HasAttrAction(), player.HasAttrAction(), player.GetHomeId()));
    }
}
