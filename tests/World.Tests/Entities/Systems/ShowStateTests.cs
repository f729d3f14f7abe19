/*
 * Tests how the state of an object becomes what is seen of it: visibility, buffs, and the step to
 * its last state after enough interactions. Writes to the state component notify listeners at
 * once, so ShowStateSystem has reacted before the next check, without an update of the world. The
 * expected numbers come from row 304 of NpcEntityTable in Scene.
 */
using Orvex.ZGame;
using Orvex.ZGame.Pure;
using VeltEngine.Container;
using Zproto;

namespace World.Tests;

public sealed class ShowStateTests : IDisposable
{
    /// <summary>
    /// Shrine is a UId and the next three are states, but Dissolved is the id of a buff.
    /// </summary>
    const int Shrine = 304, Shown = 0, Hidden = 1, Dead = 2, Dissolved = 5;

    readonly Scene scene = new(builder =>
    {
        builder.Register(typeof(ZPureEntityQuery<AttrObjShowStateComponent>), Lifetime.Singleton).AsInterfaces();
        // The singletons are registered as they are, so the system works with the same world and
        // manager as the test.
        builder.RegisterInstance(ZWorld.Instance).AsSelf();
        builder.RegisterInstance(ZEntityMgr.Instance).As(typeof(IEntityMgr));
        builder.RegisterInstance(ZConditionMgr.Instance).As(typeof(IConditionMgr));
        builder.RegisterEntryPoint<ShowStateSystem>();
    });

    public void Dispose() => scene.Dispose();

    [Fact]
    public void Those_who_wait_for_states_hear_also_of_what_has_no_look_of_its_own()
    {
        var field = Scene.Add<ZFieldEnt>(EEntityType.EntField, 1);
        // Cleared first, because adding an entity can set it, as the next test shows.
        ZWorld.Instance.SetWorldAttr(EAttrLocalType.EEventObjStateChanged, false);
        // Closing the block sends the notification, after the value has been written.
        using (var changed = field.PureComponents.Write<AttrObjStateComponent>(WriteNotify.Now))
            changed.Value.State = Hidden;
        Assert.True(ZWorld.Instance.GetWorldAttr<bool>(EAttrLocalType.EEventObjStateChanged));
    }

    [Fact]
    public void An_object_is_seen_as_its_state_says_and_goes_on_by_itself()
    {
        Scene.Entities.PlayerUuid = Scene.Add<PlayerEnt>(EEntityType.EntChar, 1).Uuid;
        var npc = Scene.Add<NpcEnt>(EEntityType.EntNpc, Shrine, 5, (EAttrType.AttrTableUid, Shrine));
        Assert.Equal((Shown, true), State());
        Assert.True(ZWorld.Instance.GetWorldAttr<bool>(EAttrLocalType.EEventObjStateChanged));
        // Each state has a buff, and the way to it another one that knows the first.
        Assert.Equal([(4, -1)], Buffs());
        Set(Hidden);
        Assert.Equal((Hidden, false), State());
        // The row [1, 1, 2] in ShowStatusInfo gives state 1 the buff 1 and the transition buff 2,
        // which carries the 1. In the same way [0, 4, 3] leads to (3, 4) below.
        Assert.Equal([(Dissolved, -1), (2, 1)], Buffs());
        Set(Shown);
        Assert.Equal((Shown, true), State());
        Assert.Equal([(3, 4)], Buffs());

        // After three interactions it is in its last state.
        npc.SetAttr(EAttrType.AttrObjCounter, 2);
        // A counter of 2 is too low, so the event changes nothing; the same event with 3 leads to
        // Dead.
        ZWorld.Instance.FireWorldEvent(EEventLocalType.InteractionEvent, true, 1L, 1);
        Assert.Equal((Shown, true), State());
        npc.SetAttr(EAttrType.AttrObjCounter, 3);
        ZWorld.Instance.FireWorldEvent(EEventLocalType.InteractionEvent, true, 1L, 1);
        Assert.Equal((Dead, true), State());

        (int, bool) State() => (npc.PureComponents.Get<AttrObjShowStateComponent>().ShowState, !npc.GetAttr<bool>(EAttrModelType.EModelInvisible));

        IEnumerable<(int, int)> Buffs()
        {
            // Lets the list of buffs settle without any time passing.
            npc.ClientBuffComp!.Update(0);
            return npc.ClientBuffComp.BuffList.Select(b => (b.BuffId, b.UserIntParam));
        }

        void Set(int state)
        {
            // Disposed at the end of the method, so listeners have run when Set returns.
            using var changed = npc.PureComponents.Write<AttrObjStateComponent>(WriteNotify.Now);
            changed.Value.State = state;
        }
    }
}
