using Data.Tests;
using Orvex;
using Orvex.Core;
using Orvex.ZGame;
using Quilmet.ZRpc;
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

    public void Dispose()
    {
        scene.Dispose();
        StageMgr.Instance.SwitchStage = ESwitchState.ENone;
    }

    /// <summary>The message of a call, held for as long as anything in it is to be done.</summary>
    sealed class Call(IBufferMessage message) : IStubCall
    {
        public bool IsDone { get; private set; }

        public IBufferMessage GetCallMsg() => message;
        public void MarkAutoRecycle() => IsDone = true;
        public void Recycle() => IsDone = true;
        public bool IsAutoRecycle() => IsDone;
        public ulong GetUuid() => 0;
        public uint GetMethodId() => 0;
        public long ConnUuid => 0;
        public ReadOnlySpan<byte> GetCallData() => default;
        public void OnRent() { }
        public void OnRecycle() { }
    }

    static long Uuid(int id) => EntityUuid.OfEntity(EEntityType.EntNpc, id);

    static Call Tell(int[] appear, int[]? disappear = null, int level = 0)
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
        var call = new Call(message);
        handler.SyncNearEntities(call, message.Appear, message.Disappear);
        return call;
    }

    static Call Change(int id, int level)
    {
        var message = Received.SyncNearDeltaInfo.Rent();
        var delta = AoiSyncDelta.Rent();
        (delta.Uuid, delta.Attrs) = (Uuid(id), Scene.Attrs((EAttrType.AttrLevel, level)));
        message.DeltaInfos.Add(delta);
        var call = new Call(message);
        handler.SyncNearDeltaInfo(call, message.DeltaInfos);
        return call;
    }

    static void EndFrame() => Manager.LateUpdate(0);

    static int LevelOf(int id) => Manager.GetEntity(Uuid(id))!.GetAttr<int>(EAttrType.AttrLevel);

    [Fact]
    public void Changes_wait_for_the_entity_that_they_concern()
    {
        var (news, first, second) = (Tell([1, 2]), Change(1, 3), Change(1, 4));
        Assert.Empty(Manager.EntityDict);
        while (Manager.EntityDict.Count < 2)
            EndFrame();
        Assert.Equal((4, 0), (LevelOf(1), LevelOf(2)));
        Assert.True(news.IsDone && first.IsDone && second.IsDone);
        Assert.True(Change(2, 5).IsDone);
        Assert.Equal(5, LevelOf(2));
        Assert.Single(LoggedErrors.During(() => Assert.True(Change(3, 5).IsDone)));
    }

    [Fact]
    public void Who_goes_before_coming_was_never_there()
    {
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
        entity.SetAttr(EAttrType.AttrTeamId, 9L);
        Tell([], [1]);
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
        Assert.InRange(Manager.EntityDict.Count, 1, crowd.Length - 1);
        StageMgr.Instance.SwitchStage = ESwitchState.ESwitching;
        var count = Manager.EntityDict.Count;
        EndFrame();
        Assert.Equal(count, Manager.EntityDict.Count);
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
}
