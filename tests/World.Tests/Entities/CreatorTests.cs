/*
 * Feeds hand-made notifications to the server message handler and checks which entities the
 * scene's manager holds afterwards. Tell and Change rent a message, wrap it in a HeldCall and pass
 * it to the handler, and End recycles it if nothing in it waits any longer. What the handler
 * cannot do at once is done when EndFrame runs the manager's LateUpdate, so a test may look at the
 * state both before and after a frame. The stage and the limit of NPCs belong to singletons that
 * outlive a test, which is why Dispose resets them.
 */
using Data.Tests;
using Orvex;
using Orvex.ZGame;
using Zproto;
using Zservice;
using Received = Zproto.WorldNtf.Types;

namespace World.Tests;

/// <summary>What the server tells of the entities nearby.</summary>
public sealed class CreatorTests : IDisposable
{
    static readonly WorldNtfImpl handler = new(new ZWorld(), null!);

    readonly Scene scene = new();

    static ZEntityMgr Manager => Scene.Entities;

    /// <summary>
    /// Read when xUnit makes the instance for a test, so before the test that sets the limit to 0,
    /// and written back in Dispose.
    /// </summary>
    readonly int npcLimit = ZModelLodManager.Instance.NpcLimit;

    public void Dispose()
    {
        scene.Dispose();
        StageMgr.Instance.SwitchStage = ESwitchState.ENone;
        ZModelLodManager.Instance.NpcLimit = npcLimit;
    }

    static long Uuid(int id) => EntityUuid.OfEntity(EEntityType.EntNpc, id);

    static HeldCall Tell(int[] appear, int[]? disappear = null, int level = 0)
    {
        var message = Received.SyncNearEntities.Rent();
        foreach (var id in disappear ?? [])
            message.Disappear.Add(new() { Uuid = Uuid(id) });
        foreach (var id in appear)
        {
            var entity = Entity.Rent();
            (entity.Uuid, entity.EntType, entity.Attrs) = (Uuid(id), EEntityType.EntNpc, Scene.Attrs((EAttrType.AttrId, 5), (EAttrType.AttrLevel, level)));
            message.Appear.Add(entity);
        }
        var call = new HeldCall(message);
        handler.SyncNearEntities(call, message.Appear, message.Disappear);
        return End(call);
    }

    static HeldCall Change(int id, int level)
    {
        var message = Received.SyncNearDeltaInfo.Rent();
        var delta = AoiSyncDelta.Rent();
        (delta.Uuid, delta.Attrs) = (Uuid(id), Scene.Attrs((EAttrType.AttrLevel, level)));
        message.DeltaInfos.Add(delta);
        var call = new HeldCall(message);
        handler.SyncNearDeltaInfo(call, message.DeltaInfos);
        return End(call);
    }

    static HeldCall End(HeldCall call)
    {
        // A message with waiting entries must keep its contents, so only a call that is already
        // done is recycled here. The others become done later, when MarkAutoRecycle or Recycle is
        // called on them.
        if (call.IsAutoRecycle())
            call.Recycle();
        return call;
    }

    static void EndFrame() => Manager.LateUpdate(0);

    static int LevelOf(int id) => Manager.GetEntity(Uuid(id))!.GetAttr<int>(EAttrType.AttrLevel);

    [Fact]
    public void Changes_wait_for_the_entity_that_they_concern()
    {
        // Both changes arrive before entity 1 exists. They are applied in the order of their
        // arrival, so level 4 wins over 3, while entity 2 keeps the 0 of its snapshot.
        var (news, first, second) = (Tell([1, 2]), Change(1, 3), Change(1, 4));
        Assert.Empty(Manager.EntityDict);
        // How many entities one frame makes is not fixed, so frames are run until both are there.
        while (Manager.EntityDict.Count < 2)
            EndFrame();
        Assert.Equal((4, 0), (LevelOf(1), LevelOf(2)));
        Assert.True(news.IsDone && first.IsDone && second.IsDone);
        // Entity 2 stands by now, so its change is applied at once and the call is done without
        // another frame.
        Assert.True(Change(2, 5).IsDone);
        Assert.Equal(5, LevelOf(2));
        // Entity 3 neither exists nor waits. Its change costs one logged error, yet the call must
        // still be let go.
        Assert.Single(LoggedErrors.During(() => Assert.True(Change(3, 5).IsDone)));
    }

    [Fact]
    public void Who_goes_before_coming_was_never_there()
    {
        // The going overtakes the coming within one frame, so entity 1 is not made, and all three
        // messages are released.
        var (news, change, gone) = (Tell([1]), Change(1, 3), Tell([], [1]));
        EndFrame();
        Assert.Empty(Manager.EntityDict);
        Assert.True(news.IsDone && change.IsDone && gone.IsDone);
    }

    [Fact]
    public void Who_comes_back_before_going_stays_and_is_what_the_server_says_now()
    {
        Tell([1], level: 3);
        EndFrame();
        var entity = Manager.GetEntity(Uuid(1))!;
        // The second snapshot does not carry this attribute. That it reads 0 at the end shows that
        // a snapshot replaces the old attributes instead of adding to them.
        entity.SetAttr(EAttrType.AttrTeamId, 9L);
        Tell([], [1]);
        // No frame has ended since the going, so the entity still stands. The new snapshot is
        // taken in at once and the same object lives on.
        Assert.True(Tell([1], level: 5).IsDone);
        EndFrame();
        Assert.Same(entity, Manager.GetEntity(Uuid(1)));
        Assert.Equal((5, 0), (LevelOf(1), entity.GetAttr<long>(EAttrType.AttrTeamId)));
    }

    [Fact]
    public void A_crowd_comes_little_by_little_and_at_once_behind_a_loading_screen()
    {
        var crowd = Enumerable.Range(1, 400).ToArray();
        Tell(crowd);
        EndFrame();
        // One frame has to make some of the 400 but not all, so 1 to 399 are accepted.
        Assert.InRange(Manager.EntityDict.Count, 1, crowd.Length - 1);
        StageMgr.Instance.SwitchStage = ESwitchState.ESwitching;
        // While the stage is switching, a frame makes nobody, and the count stays as it was.
        var count = Manager.EntityDict.Count;
        EndFrame();
        Assert.Equal(count, Manager.EntityDict.Count);
        // In this state the limit per frame does not hold, and all who still wait come in a single
        // frame.
        StageMgr.Instance.SwitchStage = ESwitchState.ESwitchingEnd;
        EndFrame();
        Assert.Equal(crowd.Length, Manager.EntityDict.Count);
        Tell([], crowd);
        EndFrame();
        Assert.Empty(Manager.EntityDict);
    }

    [Fact]
    public void A_scene_that_ends_takes_along_what_still_waits()
    {
        var (news, change) = (Tell([1, 2]), Change(2, 3));
        Manager.OnLeaveScene();
        EndFrame();
        Assert.Empty(Manager.EntityDict);
        Assert.True(news.IsDone && change.IsDone);
    }

    [Fact]
    public void Those_who_come_later_are_made_of_what_others_left()
    {
        var crowd = Enumerable.Range(1, 200).ToArray();
        StageMgr.Instance.SwitchStage = ESwitchState.ESwitchingEnd;
        // The loading of bodies is another matter.
        ZModelLodManager.Instance.NpcLimit = 0;
        // Holds the allocated bytes as a negative number: the counter is added before a measured
        // stretch and subtracted after it, so 1000 before and 1040 after give -40. Each round
        // starts anew, and only the tenth counts, when the earlier ones have left enough to reuse.
        long made = 0;
        for (var round = 1; round <= 10; round++)
        {
            Tell(crowd);
            made = GC.GetAllocatedBytesForCurrentThread();
            EndFrame();
            made -= GC.GetAllocatedBytesForCurrentThread();
            // The changes and the messages lie outside the measured stretches, so what the test
            // itself allocates for them is not counted.
            foreach (var id in crowd)
                Change(id, round);
            Assert.Equal(round, LevelOf(crowd[^1]));
            Tell([], crowd);
            made += GC.GetAllocatedBytesForCurrentThread();
            // The removed entities need the rest of a frame and ClearDestroying before the next
            // round can be made of them.
            Manager.Update(0.1f);
            Manager.PostUpdate(0.1f);
            EndFrame();
            Manager.ClearDestroying();
            made -= GC.GetAllocatedBytesForCurrentThread();
            Assert.Empty(Manager.EntityDict);
        }
        // At most 200 bytes for 200 entities, so not even one small object for each.
        Assert.InRange(-made, 0, crowd.Length);
    }
}
