/*
 * Measures two uses of entity attributes against plain code: Apply reads encoded records into
 * entities, and WriteWatch changes one attribute and calls its watchers. The peers are Fields,
 * which reads the same bytes into typed fields, and ComboModel, which raises PropertyChanged.
 * Create makes the entities for both, and Records makes the bytes for Apply. The values differ
 * from round to round, so each write brings a change. The alias keeps the server's Zproto types
 * apart from those of the same namespace used here.
 */
extern alias server;

using CommunityToolkit.Mvvm.ComponentModel;
using Ecs.Tests;
using Google.Protobuf;
using Orvex.ZGame;
using Zproto;
using ByteString = Google.Protobuf.ByteString;
using Peer = server::Zproto;

namespace Benchmarks;

static class Attributes
{
    const int Entities = 1_000;

    // Each takes but a moment, and what else the machine does should not count.
    const int Rounds = 60;

    /// <summary>20 records each, of which one half belongs into components.</summary>
    [Measure("entity/apply")]
    public static Result Apply()
    {
        using var world = new World(null,
            typeof(AttrPosConverter), typeof(AttrTargetPosConverter), typeof(AttrDirConverter), typeof(AttrTargetDirConverter), typeof(AttrMoveTypeFilter),
            typeof(AttrVelocityFilter), typeof(AttrStateFilter), typeof(AttrSkillIdFilter), typeof(AttrSkillLevelFilter), typeof(AttrSkillStageFilter),
            typeof(AttrComponentConverterManager), typeof(FloatAttrParser), typeof(Vector3AttrParser), typeof(ZAttrCollectionFilter));
        var entities = Create(world);
        var fields = Enumerable.Range(0, Entities).Select(_ => new Fields()).ToArray();
        // Rounds take turns between the two, so each attribute changes every time: the level is
        // 1001, then 1002, then 1001 again.
        byte[][] records = [Records(1), Records(2)];
        // Each side counts for itself, so both begin with the first records in whatever order they
        // are run.
        int ourRound = 0, peerRound = 0;
        return Result.Compare(
            () =>
            {
                var bytes = records[ourRound++ % 2];
                foreach (var entity in entities)
                {
                    // The message is rented and given back for each entity, so it must not be used
                    // after Recycle.
                    var message = AttrCollection.Rent();
                    message.MergeFrom(bytes, ParseOptions.TakeBytesSliceIfPossible);
                    entity.ParseAttrProto(message);
                    message.Recycle();
                }
                // Counts as part of our side's work, once a round for all entities together.
                world.EndFrame();
            },
            () =>
            {
                var bytes = records[peerRound++ % 2];
                // Parses the bytes anew for each entity, as our side does, instead of sharing one
                // message.
                foreach (var entity in fields)
                    entity.Apply(Peer.AttrCollection.Parser.ParseFrom(bytes));
            },
            Entities, Rounds);
    }

    [Measure("entity/write-watch")]
    public static Result WriteWatch()
    {
        // One round makes 100 writes to each of 1000 entities, 100,000 in all.
        const int repeats = 100;
        using var world = new World();
        var entities = Create(world);
        var watchers = Array.ConvertAll(entities, entity =>
        {
            var watchers = new ZAttrWatcherCollection(1);
            watchers.RegAttrWatcher<ComboWatcher>(entity.Attrs);
            return watchers;
        });
        var models = Enumerable.Range(0, Entities).Select(_ => new ComboModel()).ToArray();
        var heard = 0;
        // The handler does a little work, so that raising the event reaches a real listener.
        foreach (var model in models)
            model.PropertyChanged += (_, _) => heard++;
        int ourValue = 0, peerValue = 0;
        return Result.Compare(
            () =>
            {
                for (var round = 0; round < repeats; round++)
                {
                    // Each repeat needs a new value. The peer would raise no event for an equal
                    // one, and the two sides would no longer do the same.
                    ourValue++;
                    foreach (var entity in entities)
                        entity.SetAttr(EAttrLocalType.EComboCount, ourValue);
                    // Our watchers are called by hand after all entities are written, while a
                    // model tells its listener during the write itself.
                    foreach (var watcher in watchers)
                        watcher.OnAttrChanged();
                }
            },
            () =>
            {
                for (var round = 0; round < repeats; round++)
                {
                    peerValue++;
                    foreach (var model in models)
                        model.ComboCount = peerValue;
                }
            },
            repeats * Entities, Rounds);
    }

    static CharEnt[] Create(World world)
    {
        var entities = new CharEnt[Entities];
        // The loop variable is a reference into the array, so assigning to it fills the slot.
        foreach (ref var entity in entities.AsSpan())
        {
            entity = world.Create<CharEnt>();
            entity.Attrs.SetHost(entity);
            entity.Attrs.SetChangeMark();
        }
        return entities;
    }

    /// <summary>
    /// Encodes 2 vectors, 3 scaled numbers and the 15 of Numbers, which makes the 20 records. step
    /// is the part that differs between two results.
    /// </summary>
    static byte[] Records(int step)
    {
        var records = new Peer.AttrCollection();
        void Add(EAttrType type, Action<CodedOutputStream> write)
        {
            using var stream = new MemoryStream();
            // Disposing the output flushes its buffer, so this block has to end before ToArray;
            // otherwise bytes would be missing. The argument true leaves the stream open for that.
            using (var output = new CodedOutputStream(stream, true))
                write(output);
            records.Attrs.Add(new Peer.Attr { Id = (int)type, RawData = ByteString.CopyFrom(stream.ToArray()) });
        }
        foreach (var type in (ReadOnlySpan<EAttrType>)[EAttrType.AttrPos, EAttrType.AttrTargetPos])
            Add(type, output => new Peer.Vector3 { X = step, Y = 2, Z = 3 }.WriteTo(output));
        // These travel as hundredths: step 2 is written as 200, and Fields multiplies by 0.01 to
        // get 2 again.
        foreach (var type in (ReadOnlySpan<EAttrType>)[EAttrType.AttrDir, EAttrType.AttrTargetDir, EAttrType.AttrVelocity])
            Add(type, output => output.WriteInt32(100 * step));
        // Small positive numbers have the same bytes as int32 and int64, so Fields can read some
        // of them with ReadInt64.
        foreach (var type in Numbers)
            Add(type, output => output.WriteInt32(1000 + step));
        return records.ToByteArray();
    }

    /// <summary>
    /// The first five, with the five vectors and scaled numbers in Records, are the half for which
    /// Apply names a converter or filter. An attribute added here also needs a case in
    /// Fields.Apply, or the peer does less work than our side.
    /// </summary>
    static ReadOnlySpan<EAttrType> Numbers =>
    [
        EAttrType.AttrMoveType, EAttrType.AttrState, EAttrType.AttrSkillId, EAttrType.AttrSkillLevel, EAttrType.AttrSkillStage,
        EAttrType.AttrGender, EAttrType.AttrProfessionId, EAttrType.AttrLevel, EAttrType.AttrFightPoint, EAttrType.AttrHp, EAttrType.AttrMaxHp,
        EAttrType.AttrCombatState, EAttrType.AttrCombatStateTime, EAttrType.AttrId, EAttrType.AttrTableUid,
    ];

    sealed class ComboWatcher : ZAttrWatcher
    {
        int heard;

        /// <summary>
        /// Ties the watcher to the one attribute that WriteWatch changes, by the index that belongs
        /// to its type.
        /// </summary>
        protected override uint[] CheckAttrIndex { get; } = [ZAttrCreator.ToIndex(EAttrLocalType.EComboCount)];

        public override void OnAttrChanged() => heard++;
    }

    sealed class ComboModel : ObservableObject
    {
        int comboCount;

        public int ComboCount
        {
            get => comboCount;
            // Compares first, and raises PropertyChanged only if the value differs.
            set => SetProperty(ref comboCount, value);
        }
    }

    /// <summary>An entity as somebody would write it who knows the 20 attributes.</summary>
    sealed class Fields
    {
        Peer.Vector3? position, targetPosition;
        float direction, targetDirection, velocity;
        int moveType, state, skillId, skillLevel, skillStage, gender, professionId, level, combatState, id, tableUid;
        long fightPoint, health, maxHealth, combatStateTime;

        /// <summary>
        /// Overwrites the fields that have a record; the others keep their value from the round
        /// before.
        /// </summary>
        public void Apply(Peer.AttrCollection records)
        {
            foreach (var record in records.Attrs)
            {
                // The raw data is a bare value without a field tag, so each case must read it with
                // the type that Records wrote.
                var input = record.RawData.CreateCodedInput();
                // The cases cover the 20 types of Records. There is no default, so a record with
                // another id is passed over.
                switch ((EAttrType)record.Id)
                {
                    case EAttrType.AttrPos: position = Peer.Vector3.Parser.ParseFrom(input); break;
                    case EAttrType.AttrTargetPos: targetPosition = Peer.Vector3.Parser.ParseFrom(input); break;
                    case EAttrType.AttrDir: direction = input.ReadInt32() * 0.01f; break;
                    case EAttrType.AttrTargetDir: targetDirection = input.ReadInt32() * 0.01f; break;
                    case EAttrType.AttrVelocity: velocity = input.ReadInt32() * 0.01f; break;
                    case EAttrType.AttrMoveType: moveType = input.ReadInt32(); break;
                    case EAttrType.AttrState: state = input.ReadInt32(); break;
                    case EAttrType.AttrSkillId: skillId = input.ReadInt32(); break;
                    case EAttrType.AttrSkillLevel: skillLevel = input.ReadInt32(); break;
                    case EAttrType.AttrSkillStage: skillStage = input.ReadInt32(); break;
                    case EAttrType.AttrGender: gender = input.ReadInt32(); break;
                    case EAttrType.AttrProfessionId: professionId = input.ReadInt32(); break;
                    case EAttrType.AttrLevel: level = input.ReadInt32(); break;
                    case EAttrType.AttrFightPoint: fightPoint = input.ReadInt64(); break;
                    case EAttrType.AttrHp: health = input.ReadInt64(); break;
                    case EAttrType.AttrMaxHp: maxHealth = input.ReadInt64(); break;
                    case EAttrType.AttrCombatState: combatState = input.ReadInt32(); break;
                    case EAttrType.AttrCombatStateTime: combatStateTime = input.ReadInt64(); break;
                    case EAttrType.AttrId: id = input.ReadInt32(); break;
                    case EAttrType.AttrTableUid: tableUid = input.ReadInt32(); break;
                }
            }
        }
    }
}
