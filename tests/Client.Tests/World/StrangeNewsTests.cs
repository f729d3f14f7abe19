/*
 * Floods the client with random attributes, arrivals and departures and fails if a system logs an
 * exception. Tell makes up one piece of news, Attrs packs its values, and Note gathers errors from
 * the log into failures, which is checked after the last frame.
 */
using Orvex;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Client.Tests;

/// <summary>The server may say anything of anybody. What a kind has no use for harms nobody.</summary>
[Collection(nameof(RunningGame))]
public sealed class StrangeNewsTests(RunningGame game)
{
    /// <summary>
    /// 400 frames with 8 pieces of news make 3200 in all, spread over 40 characters.
    /// </summary>
    const int Frames = 400, PerFrame = 8, Crowd = 40, FirstId = 5000, States = 40;

    static readonly EEntityType[] kinds = [EEntityType.EntNpc, EEntityType.EntMonster, EEntityType.EntChar];
    /// <summary>
    /// The two ids are left out, since a random value there would change who the entity is.
    /// </summary>
    static readonly EAttrType[] types = [.. Enum.GetValues<EAttrType>().Except([EAttrType.AttrId, EAttrType.AttrTableUid])];

    readonly Random random = new(1);
    readonly List<string> failures = [];

    [Fact]
    public void No_system_fails_over_what_it_hears()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        var player = world.SignIn("ada");
        world.StepUntil(() => player.IsInScene && !StageMgr.Instance.IsLoading);
        Application.LogReceivedThreaded += Note;
        for (var i = 0; i < Frames * PerFrame; i++)
        {
            Tell(random.Next(Crowd));
            if (i % PerFrame == 0)
                EngineHost.Step(0.02f);
        }
        // Taken off before the list is read, so that no later message is added meanwhile.
        Application.LogReceivedThreaded -= Note;
        Assert.Empty(failures);
    }

    /// <summary>
    /// Number 0 is the player, who is never removed here. Others get kind and id from their number:
    /// 7 is a monster (7 % 3 = 1) with id 5007. Who is missing is created; who is there leaves one
    /// time in ten and otherwise gets a state and two random attributes.
    /// </summary>
    void Tell(int who)
    {
        var kind = kinds[who % kinds.Length];
        var uuid = who == 0 ? ZEntityMgr.Instance.PlayerUuid : EntityUuid.OfEntity(kind, FirstId + who);
        if (ZEntityMgr.Instance.GetEntity(uuid) is not { } entity)
            ZEntityMgr.Instance.AddEntity(ZEntityCreator.CreateEntity(uuid, kind, pbAttr: Attrs((EAttrType.AttrId, 1)))!);
        else if (who > 0 && random.Next(10) == 0)
            ZEntityMgr.Instance.RemoveEntity(uuid, (Zproto.EDisappearType)random.Next(4));
        else
            entity.ParseAttrProto(Attrs((EAttrType.AttrState, random.Next(1, States)), (types[random.Next(types.Length)], random.Next(24)), (types[random.Next(types.Length)], random.Next(24))));
    }

    static AttrCollection Attrs(params ReadOnlySpan<(EAttrType Type, int Value)> values)
    {
        var attrs = AttrCollection.Rent();
        foreach (var (type, value) in values)
        {
            // One byte is enough, as the largest value passed in is 39.
            var record = Attr.Rent();
            (record.Id, record.RawData) = ((int)type, ByteString.CopyFrom([(byte)value]));
            attrs.Attrs.Add(record);
        }
        return attrs;
    }

    /// <summary>Records that cannot be read are told of by themselves.</summary>
    void Note(LogKind kind, string message, string trace)
    {
        // Messages may come from other threads, hence the lock.
        if (kind != LogKind.Log && message.Contains("Exception") && !message.Contains("ParseProto"))
            lock (failures)
                failures.Add(message + "\n" + trace);
    }
}
