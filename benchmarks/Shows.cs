/*
 * Times the playing and the loading of shows. Stages lets a hundred entities play a hundred
 * material records each for thirty frames, while the peer puts the begin and end of as many
 * records in a priority queue. Load writes the same effects twice before the timing, once with
 * MemoryPack after ShareData and once with MessagePack as PlainRecord, and then times only the
 * reading. PlainRecord is the common source: Of makes the values and ToEffect turns them into the
 * engine's form.
 */
using DAraz.Pool;
using MemoryPack;
using MessagePack;
using Orvex;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Benchmarks;

/// <summary>What skills show: how records wait for their time, and how they are read.</summary>
static partial class Shows
{
    const int Hosts = 100, Records = 100, Frames = 30;
    const int ShowCount = 2_000, RecordsOfShow = 20;

    /// <summary>Records of a hundred fighters begin and end within a second. The peer takes their times from a queue.</summary>
    [Measure("shows/stages")]
    public static Result Stages()
    {
        using var scene = new EntityScene();
        // All hosts play this one core. Record i starts at i * 0.008 seconds and lasts 0.1, so the
        // last ends at 0.892, within the 30 frames of one second.
        var core = new ZShowDataCore(new()
        {
            materials = [.. Enumerable.Range(0, Records).Select(i => new Orvex.ZGame.MaterialData
            {
                BaseShare = new() { isAttack = true, start = i * 0.8f / Records, duration = 0.1f }, Share = new() { materialType = EShowMaterialType.EPowerBody },
            })],
        }, 1, EBattleDataType.EBuff);
        var shows = new ZSkillShow[Hosts];
        for (var i = 0; i < Hosts; i++)
        {
            var uuid = EntityUuid.OfEntity(EEntityType.EntMonster, i + 1);
            ZEntityMgr.Instance.AddEntity(ZEntityCreator.CreateEntity(uuid, EEntityType.EntMonster, baseId: 5)!);
            ZEntityMgr.Instance.Update(0);
            shows[i] = ZEntityMgr.Instance.GetEntity(uuid)!.Skill!;
        }
        // All wait at once.
        ZObjectPool<ZMaterialPowerBodyShowInfo>.Shared.SetPoolSize(0, Hosts * Records, false);
        // Both outlive a run. Each run leaves the queue empty and playing at 0, so the next can
        // start from there and use the queue's grown storage again.
        var (queue, playing) = (new PriorityQueue<int, double>(), 0);
        return Result.Compare(
            () =>
            {
                foreach (var show in shows)
                {
                    show.SetShowContext(new() { ShowId = 1 });
                    show.GetZShowComp<MaterialShowComp>()!.Play(core, 1, 0, false);
                }
                // Together with the check after the frames, this shows that the records really
                // began and ended in the run, and that the next run starts with an idle show.
                Assert.True(shows[0].IsPlaying);
                for (var frame = 0; frame < Frames; frame++)
                {
                    EngineHost.Step(1 / 30f);
                    foreach (var show in shows)
                        show.Update(1 / 30f);
                }
                Assert.True(!shows[0].IsPlaying);
            },
            () =>
            {
                // A number from zero up means a begin and a negative one an end; the extra -1
                // gives record 0 an end of its own. Record 150 is the fiftieth step of its host:
                // it begins at 0.4 and ends at 0.5.
                for (var i = 0; i < Hosts * Records; i++)
                {
                    queue.Enqueue(i, i % Records * 0.8 / Records);
                    queue.Enqueue(-1 - i, i % Records * 0.8 / Records + 0.1);
                }
                // Counts from 1, since a frame takes all that is due by its end. The last end, at
                // 0.892, comes out in frame 27, at 0.9.
                for (var frame = 1; frame <= Frames; frame++)
                    while (queue.TryPeek(out var next, out var time) && time <= frame / 30.0)
                    {
                        queue.Dequeue();
                        playing += next < 0 ? -1 : 1;
                    }
                Assert.True(playing == 0);
            },
            Hosts * Records);
    }

    /// <summary>The file of all shows, in which equal parts are stored once. The peer reads the same records whole.</summary>
    [Measure("shows/load")]
    public static Result Load()
    {
        var all = new ZShowDataSourceTotal { SkillDict = [], BuffDict = [], BulletDict = [], ClipDict = [], BaseStateDict = [], UpperStateDict = [] };
        var plain = new PlainRecord[ShowCount][];
        for (var i = 0; i < ShowCount; i++)
        {
            // Both files are made from these records, so the two sides read the same values.
            plain[i] = [.. Enumerable.Range(0, RecordsOfShow).Select(k => PlainRecord.Of(i, k))];
            all.SkillDict.Add(i, new() { effects = [.. plain[i].Select(record => record.ToEffect())] });
        }
        // Must come before Serialize, and its counterpart FillShareData after Deserialize, before
        // BaseShare is used.
        all.ShareData();
        var (ours, peer) = (MemoryPackSerializer.Serialize(all), MessagePackSerializer.Serialize(plain));
        return Result.Compare(
            () =>
            {
                var read = MemoryPackSerializer.Deserialize<ZShowDataSourceTotal>(ours)!;
                read.FillShareData();
                // Looks at the second record, because the first starts at 0 and would fail the
                // test. The second starts at 0.05.
                Assert.True(read.SkillDict![ShowCount - 1].effects![1].BaseShare.start > 0);
            },
            () => Assert.True(MessagePackSerializer.Deserialize<PlainRecord[][]>(peer)[ShowCount - 1][1].Start > 0),
            ShowCount);
    }

    /// <summary>An effect as a program would store it without thinking of its size.</summary>
    [MessagePackObject(AllowPrivate = true)]
    internal sealed partial class PlainRecord
    {
        /// <summary>
        /// With numbers as keys MessagePack writes a record as an array and the key is the index,
        /// so the names are not stored and no number may occur twice.
        /// </summary>
        [Key(0)] public float Start { get; set; }
        [Key(1)] public float Duration { get; set; }
        [Key(2)] public int Stage { get; set; }
        [Key(3)] public int Group { get; set; }
        [Key(4)] public bool IsAttack { get; set; }
        [Key(5)] public bool IsLoop { get; set; }
        [Key(6)] public string Path { get; set; } = "";
        [Key(7)] public string Attach { get; set; } = "";
        [Key(8)] public float[] Offset { get; set; } = [];
        [Key(9)] public float[] Turn { get; set; } = [];
        [Key(10)] public float[] Scale { get; set; } = [];
        [Key(11)] public bool BindBone { get; set; }
        [Key(12)] public float Speed { get; set; }

        /// <summary>
        /// The values repeat on purpose of the remainders: there are 7 durations, 400 paths, 5
        /// offsets and 6 turns. Record 3 of show 1 and record 0 of show 2, for example, both get
        /// "effect/6".
        /// </summary>
        public static PlainRecord Of(int show, int record) => new()
        {
            Start = record * 0.05f, Duration = 0.5f + show % 7 * 0.1f, Stage = record % 3, Group = record % 4, IsAttack = record % 4 != 3, Path = "effect/" + (show * 3 + record) % 400, Attach = "Root_J",
            Offset = [0, 1, show % 5], Turn = [0, 0, record % 6 * 15], Scale = [1, 1, 1], BindBone = true, Speed = 1,
        };

        /// <summary>
        /// Offset, Turn and Scale must have three numbers, as Of gives them; the empty arrays of a
        /// bare record would fail at the first index. Each call makes new BaseShare and Share
        /// objects, even for equal values.
        /// </summary>
        public EffectData ToEffect() => new()
        {
            fxpath = Path, attach = Attach, BaseShare = new() { start = Start, duration = Duration, stateId = Stage, groupId = Group, isAttack = IsAttack, IsLoop = IsLoop },
            Share = new() { offset = new(Offset[0], Offset[1], Offset[2]), rotate = new(Turn[0], Turn[1], Turn[2]), scale = new(Scale[0], Scale[1], Scale[2]), bindBone = BindBone, speed = Speed },
        };
    }
}
