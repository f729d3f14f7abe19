/*
 * Measures two parts of the entity code: firing an event with arguments, against a dictionary of
 * Rx subjects, and the full life of a thousand entities, against pooled objects of about the same
 * number of parts. Cycle needs an EntityScene for its tables and services. It parses one snapshot,
 * built once by Snapshot with the server's message classes, for every entity, and both sides go
 * through creation, one update and removal in each run.
 */
extern alias server;

using System.Reactive.Subjects;
using Google.Protobuf;
using Microsoft.Extensions.ObjectPool;
using Orvex;
using Orvex.ZGame;
using Zproto;
using ByteString = Google.Protobuf.ByteString;
using Peer = server::Zproto;

namespace Benchmarks;

static class Entities
{
    /// <summary>Two arguments, three listeners.</summary>
    [Measure("entity/event")]
    public static Result Event()
    {
        const int fires = 1_000_000, listeners = 3;
        var events = new ZEventDispatcher();
        var subjects = new Dictionary<EEventLocalType, Subject<(ulong, int)>> { [EEventLocalType.StopAudio] = new() };
        ulong ours = 0, peer = 0;
        for (var i = 0; i < listeners; i++)
        {
            events.RegHandler(EEventLocalType.StopAudio, new ZEventHandler<ulong, int>((id, value) => ours += id + (uint)value));
            // Adds up the same numbers as the handler above, so each fire costs both sides three
            // small additions: fire 5 adds 1 + 5 three times.
            subjects[EEventLocalType.StopAudio].Subscribe(e => peer += e.Item1 + (uint)e.Item2);
        }
        return Result.Compare(
            () =>
            {
                for (var i = 0; i < fires; i++)
                    events.Fire(EEventLocalType.StopAudio, 1UL, i);
            },
            () =>
            {
                for (var i = 0; i < fires; i++)
                    if (subjects.TryGetValue(EEventLocalType.StopAudio, out var subject))
                        subject.OnNext((1UL, i));
            },
            fires);
    }

    /// <summary>A whole life of many entities, next to plain objects that do nothing.</summary>
    [Measure("entity/cycle")]
    public static Result Cycle()
    {
        const int entities = 1_000;
        using var world = new EntityScene();
        var snapshot = Snapshot();
        var uuids = Enumerable.Range(1, entities).Select(id => EntityUuid.OfEntity(EEntityType.EntNpc, id)).ToArray();

        // Made only to learn how many components and watchers an NPC has, which sets the number of
        // the peer's pools.
        var sample = new NpcEnt();
        // Each pool may retain as many objects as there are entities, so all the parts returned at
        // the end of a run find room for the next one.
        var pools = Enumerable.Range(0, sample.CompList.Length + sample.WatchCount)
            .Select(_ => new DefaultObjectPool<Part>(new DefaultPooledObjectPolicy<Part>(), entities)).ToArray();
        var parts = new Part[entities, pools.Length];
        var manager = ZEntityMgr.Instance;
        // The first lives are slow, and the common warm-up ends before all code has been compiled well.
        for (var i = 0; i < 300; i++)
            LiveAndDie();
        return Result.Compare(
            LiveAndDie,
            () =>
            {
                for (var i = 0; i < entities; i++)
                {
                    var message = Peer.Entity.Parser.ParseFrom(snapshot);
                    for (var part = 0; part < pools.Length; part++)
                        (parts[i, part] = pools[part].Get()).Owner = message;
                }
                foreach (var part in parts)
                    part.Update(0.1f);
                for (var i = 0; i < entities; i++)
                    for (var part = 0; part < pools.Length; part++)
                    {
                        // Cleared before the return, or the pooled part would keep the parsed
                        // message alive.
                        parts[i, part].Owner = null;
                        pools[part].Return(parts[i, part]);
                    }
            },
            entities);

        void LiveAndDie()
        {
            foreach (var uuid in uuids)
            {
                var message = Entity.Rent();
                message.MergeFrom(snapshot, ParseOptions.TakeBytesSliceIfPossible);
                var entity = ZEntityCreator.CreateEntity(uuid, message.EntType, pbAttr: message.Attrs)!;
                // The message goes back to its pool only after the entity has been created from
                // its type and attributes, and is not touched again.
                message.Recycle();
                manager.AddEntity(entity);
            }
            manager.Update(0.1f);
            foreach (var uuid in uuids)
                manager.RemoveEntity(uuid, default, true);
            // The next run adds the same uuids again, so the removed entities are cleared out
            // within this one.
            manager.ClearDestroying();
        }
    }

    /// <summary>
    /// The uuid in these bytes is the same for all entities, which get their own from the list in
    /// Cycle.
    /// </summary>
    static byte[] Snapshot()
    {
        var attrs = new Peer.AttrCollection();
        foreach (var (type, value) in new[] { (EAttrType.AttrId, 5), (EAttrType.AttrLevel, 7), (EAttrType.AttrHp, 900), (EAttrType.AttrMaxHp, 1000), (EAttrType.AttrState, 1) })
        {
            // An attribute carries its value as raw varint bytes: 900 becomes 0x84 0x07, that is 4
            // + 7 * 128. The inner using flushes the output before the stream is read.
            using var stream = new MemoryStream();
            using (var output = new CodedOutputStream(stream, true))
                output.WriteInt32(value);
            attrs.Attrs.Add(new Peer.Attr { Id = (int)type, RawData = ByteString.CopyFrom(stream.ToArray()) });
        }
        return new Peer.Entity { Uuid = 1, EntType = Peer.EEntityType.EntNpc, Attrs = attrs }.ToByteArray();
    }

    sealed class Part
    {
        float time;

        public Peer.Entity? Owner { get; set; }

        public void Update(float deltaTime) => time += deltaTime;
    }
}
