/*
 * Floods the handler of world messages with randomly damaged snapshots and changes, and checks
 * that an undamaged entity, the witness, is not affected. In a frame it builds both kinds of
 * message, damages their bytes, passes on those that can still be read, and adds one sound change
 * for the witness. Then it runs the entity updates, checks the witness and removes the other
 * entities, so that the next frame starts with the witness alone. Errors may be logged, but an
 * exception that gets out ends the test.
 */
using Data.Tests;
using Orvex;
using Orvex.ZGame;
using Zproto;
using Zservice;
using Received = Zproto.WorldNtf.Types;

namespace World.Tests;

/// <summary>What no server would send.</summary>
public sealed class BadInputTests : IDisposable
{
    /// <summary>
    /// This makes 1,000 frames of 100 messages.
    /// </summary>
    const int Messages = 100_000, PerFrame = 100;

    static readonly EEntityType[] kinds = [EEntityType.EntNpc, EEntityType.EntMonster, EEntityType.EntPet, EEntityType.EntVehicle, EEntityType.EntBullet, EEntityType.EntChar, EEntityType.EntDrop];

    readonly Scene scene = new();
    readonly WorldNtfImpl handler = new(new ZWorld(), null!);
    /// <summary>
    /// The fixed seed gives the same sequence in each run, so a failure can be repeated. Another
    /// call to random anywhere shifts all that follows.
    /// </summary>
    readonly Random random = new(1);

    public void Dispose() => scene.Dispose();

    [Fact]
    public void Damaged_snapshots_and_changes_harm_nobody_else()
    {
        var witness = Scene.Add<NpcEnt>(EEntityType.EntNpc, 1);
        var readable = 0;
        var errors = LoggedErrors.During(() =>
        {
            for (var frame = 1; frame <= Messages / PerFrame; frame++)
            {
                var (news, changes) = (Received.SyncNearEntities.Rent(), Received.SyncNearDeltaInfo.Rent());
                // A round makes a snapshot and a change for the same uuid, so 50 rounds give 100
                // messages.
                for (var i = 0; i < PerFrame / 2; i++)
                {
                    var kind = kinds[random.Next(kinds.Length)];
                    var uuid = EntityUuid.OfEntity(kind, 2 + i);
                    // Ids start at 2, but damage can turn a uuid into that of the witness. Such a
                    // message is left out, as it would change the witness rightfully.
                    if (Damage(Snapshot(uuid, kind), Entity.Rent()) is { } entity && entity.Uuid != witness.Uuid)
                        news.Appear.Add(entity);
                    if (Damage(Delta(uuid, RandomAttrs()), AoiSyncDelta.Rent()) is { } delta && delta.Uuid != witness.Uuid)
                        changes.DeltaInfos.Add(delta);
                }
                // Counted before the witness's own change is added, so this is the number of
                // damaged messages that could be read.
                readable += news.Appear.Count + changes.DeltaInfos.Count;
                // It comes last in the list, so it is reached only if the changes before it do not
                // stop the handler.
                changes.DeltaInfos.Add(Delta(witness.Uuid, Scene.Attrs((EAttrType.AttrLevel, frame))));

                handler.SyncNearEntities(new HeldCall(news), news.Appear, news.Disappear);
                handler.SyncNearDeltaInfo(new HeldCall(changes), changes.DeltaInfos);
                StageMgr.Instance.SwitchStage = ESwitchState.ESwitchingEnd;
                Scene.Entities.LateUpdate(0.1f);
                StageMgr.Instance.SwitchStage = ESwitchState.ENone;
                Scene.Entities.Update(0.1f);
                Scene.Entities.PostUpdate(0.1f);

                // The level equals the frame number, which shows that this frame's change has
                // arrived and not an older one.
                Assert.Equal((frame, witness), (witness.GetAttr<int>(EAttrType.AttrLevel), Scene.Entities.GetEntity(witness.Uuid)));
                Assert.True(Scene.Entities.EntityDict.Count > 1);
                // The keys are copied first, because removing entities changes the dictionary.
                foreach (var uuid in Scene.Entities.EntityDict.Keys.Where(uuid => uuid != witness.Uuid).ToArray())
                    Scene.Entities.RemoveEntity(uuid, default, true);
            }
        });
        // If fewer than 25,000 could be read, the test would hardly reach the code behind the
        // parser.
        Assert.InRange(readable, Messages / 4, Messages);
        Assert.NotEmpty(errors);
    }

    Entity Snapshot(long uuid, EEntityType kind)
    {
        var entity = Entity.Rent();
        (entity.Uuid, entity.EntType, entity.Attrs, entity.BuffInfos) = (uuid, kind, RandomAttrs(), RandomBuffs());
        return entity;
    }

    AoiSyncDelta Delta(long uuid, AttrCollection attrs)
    {
        var delta = AoiSyncDelta.Rent();
        (delta.Uuid, delta.Attrs, delta.BuffInfos, delta.TempAttrs) = (uuid, attrs, RandomBuffs(), TempAttrCollection.Rent());
        delta.TempAttrs.Attrs.Add(new() { Id = random.Next(5), Value = random.Next() });
        return delta;
    }

    BuffInfoSync RandomBuffs() => BuffTests.Infos([(random.Next(4), random.Next(5), 0)], 0);

    AttrCollection RandomAttrs()
    {
        // One well-formed attribute comes first, then six with ids from 0 to 599 and 0 to 11 bytes
        // of noise.
        var attrs = Scene.Attrs((EAttrType.AttrId, 5));
        for (var i = 0; i < 6; i++)
        {
            var data = new byte[random.Next(12)];
            random.NextBytes(data);
            var record = Attr.Rent();
            (record.Id, record.RawData) = (random.Next(600), ByteString.CopyFrom(data));
            attrs.Attrs.Add(record);
        }
        return attrs;
    }

    /// <returns>null if it cannot be read at all</returns>
    T? Damage<T>(T message, T target) where T : class, IBufferMessage
    {
        var bytes = message.ToByteArray();
        // Up to two bytes are overwritten, so some messages stay whole. The message must not be
        // empty, or there would be no byte to pick.
        for (var changes = random.Next(3); changes > 0; changes--)
            bytes[random.Next(bytes.Length)] = (byte)random.Next(256);
        try
        {
            target.MergeFrom(bytes);
            return target;
        }
        catch (MalformedMessageException)
        {
            // The half-filled target is dropped. Other exceptions are not caught here and fail the
            // test.
            return null;
        }
    }
}
