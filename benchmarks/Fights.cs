/*
 * Measures the rules of a fight: skill stages, hit tests and buff messages, each against a small
 * peer that does the core of the same work. Every measure opens an EntityScene with the table rows
 * it needs, adds its entities through Add, and disposes the scene at the end. Stages is compared
 * with the state machine in Skill, Hits with overlap queries in Jitter, and Buffs with mere
 * parsing. Hits and Buffs also assert an outcome, so that a side that does nothing would not pass
 * for a fast one.
 */
extern alias server;

using System.Text.Json;
using Google.Protobuf;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;
using Orvex;
using Orvex.Physx;
using Orvex.Utility;
using Orvex.ZGame;
using Orvex.ZGame.Pure;
using Stateless;
using Tiderun;
using VeltEngine;
using ZPhysx.Velt;
using Zproto;
using Peer = server::Zproto;

namespace Benchmarks;

static class Fights
{
    const int Blocks = 1000, SkillEffect = 110101;
    const float Interval = 0.1f;

    /// <summary>Skills of three stages, two of which wait for a timer and ask for something then.</summary>
    [Measure("skills/stages")]
    public static Result Stages()
    {
        using var world = new EntityScene(("SkillEffectTable", $$"""[{ "Id": {{SkillEffect}} }]"""));
        var options = new JsonSerializerOptions { Converters = { new BattleLogicConverter() } };
        // With two dollar signs, single braces are JSON and double ones insert a constant. The
        // first two stages wait one Interval and go on only while their own count is 1; the last
        // stops as soon as it begins.
        ZBattleDataMgr.Instance.Take(JsonSerializer.Deserialize<ZLogicDataSourceTotal>($$"""
            { "skills": { "{{SkillEffect}}": [
                { "triggers": [{ "on": ["Timer", {{Interval}}], "if": [["StageCount", 0, "==", 1]], "do": [["SetNextStageId", 1], "StopStage"] }] },
                { "triggers": [{ "on": ["Timer", {{Interval}}], "if": [["StageCount", 1, "==", 1]], "do": [["SetNextStageId", 2], "StopStage"] }] },
                { "triggers": [{ "on": "StageBegin", "do": ["StopStage"] }] }
            ] } }
            """, options)!);
        var host = Add(EEntityType.EntMonster, 1, default);
        var logics = host.BattleLogicMgr;
        // Made once, like the counter below, so that no block pays for a delegate of its own.
        Func<ZEntity> getHost = () => host;
        var ended = 0;
        Action<LogicRuntimeBlock> count = _ => ended++;
        var skills = Enumerable.Range(0, Blocks).Select(_ => new Skill()).ToArray();
        var result = Result.Compare(() =>
        {
            ended = 0;
            for (var i = 0; i < Blocks; i++)
            {
                var block = logics.CreateAutoLogic(SkillEffect, EBattleDataType.ESkill, getHost, false)!;
                // Set before Run, so that a block's end is counted whenever it comes. The loop
                // below relies on this count to finish.
                block.BlockData.OnLogicStop = count;
                block.Run(0);
            }
            while (ended < Blocks)
                logics.Update(Interval);
            logics.Update(Interval);
        }, () =>
        {
            foreach (var skill in skills)
                skill.Begin();
            // Update returns true once in a skill's life, on the step that ends it, so the count
            // reaches exactly zero. Skills that have ended are still visited but do nothing.
            for (var left = Blocks; left > 0;)
                foreach (var skill in skills)
                    if (skill.Update(Interval))
                        left--;
        }, Blocks);
        return result;
    }

    /// <summary>
    /// A blow of the player is tested in every frame, and strikes each of many monsters once. The peer only finds whose bodies lie in the same boxes.
    /// </summary>
    [Measure("combat/hits")]
    public static Result Hits()
    {
        const int monsters = 100, tests = 1000, side = 10;
        const float gap = 2, length = 3, width = 2, height = 2, tall = 1.7f, radius = 0.3f;
        // Replaces the scene's default model row, so that the monsters' bodies have the height and
        // radius that the peer's capsules are built from.
        using var world = new EntityScene(("ModelTable", $$"""[{ "ModelID": 1, "ModelType": 1, "ModelTmpletID": 1, "ModelScale": 1, "GoType": 2, "GoData": [{{tall}}, {{radius}}] }]"""),
            ("SkillFightLevelTable", $$"""[{ "Id": {{ZBattleUtils.GetSkillLevelId(1, 1, false)}}, "SkillEffectId": {{SkillEffect}} }]"""));
        PhysxContext.AddManager<NodeColliderPhysxManager>();
        PhysxContext.SetDefaultScene(PhysxContext.CreateScene());
        // The publisher comes from the global broker, which has its provider only once the scene
        // has been built.
        ZHitMgr.Install(new(GlobalBroker.GetPublisher<OnClientBeHitEvent>()));
        var player = Add(EEntityType.EntChar, 1, default);
        player.SetAttrScale(1, WriteNotify.No);
        var peers = new Jitter2.World();
        for (var i = 0; i < monsters; i++)
        {
            // A grid of ten by ten with a gap of 2: monster 37 stands at x = 14, z = 6, and the
            // last one at 18, 18.
            var place = new Vector3(i % side * gap, 0, i / side * gap);
            var monster = Add(EEntityType.EntMonster, i + 1, place);
            monster.PureComponents.Get<CampWithPlayerComponent>().Value = ECampRelation.Hostile;
            var monsterBody = monster.Model!.ModelGoComp!;
            (monsterBody.Layer, monsterBody.Position) = (ZLayerUtils.LAYER_MONSTER, place);
            ZColliderMgr.Instance.InitCollider(monster, monsterBody);
            var body = peers.CreateRigidBody();
            // The capsule's length leaves out its round ends: 1.7 - 2 * 0.3 = 1.1. The body's
            // position is its middle, so it is raised by 0.85 to stand on the ground.
            body.AddShape(new CapsuleShape(radius, tall - 2 * radius));
            body.Position = new(place.X, place.Y + tall / 2, place.Z);
        }
        // A fixed seed gives the same blows to both sides and in each run.
        var random = new Random(1);
        var blows = Enumerable.Range(0, tests).Select(_ => (Place: new Vector3(random.NextSingle() * side * gap, 0.1f, random.NextSingle() * side * gap), Turn: random.NextSingle() * 360)).ToArray();
        var hit = new HitData { HitArea = EDamageAreaType.DamageCube, P1 = length, P2 = width, P3 = height, MaxHitCount = monsters };
        // The sides are given as x, y and z, so the blow's length lies along z, the direction that
        // the turn about the vertical axis then rotates.
        var box = new BoxShape(width, height, length);
        var near = new List<IDynamicTreeProxy>();
        // Both sides must find the same number of blows that touch something. This is checked
        // before DamageInterval is set, and only the timed strikes and one run ahead of them use
        // the interval.
        Assert.Equal(Overlap(), Strike());
        hit.DamageInterval = 1;
        Strike();
        return Result.Compare(() => Strike(), () => Overlap(), tests);

        int Strike()
        {
            var struck = 0;
            foreach (var (place, turn) in blows)
            {
                var owner = new ZHitMgr.HitOwnerData(1, 1, 1, 0);
                // The blow takes its place from an argument but its direction from the player, who
                // has to be turned before the test.
                player.SetLocalAttrVirtualRot(Quaternion.AngleAxis(turn, Vector3.Up));
                if (ZHitMgr.Instance.DetectHit(player, EDamageSource.EDamageSourceSkill, ref owner, hit, out _, place, 0, 1, 1, true, false))
                    struck++;
            }
            return struck;
        }

        int Overlap()
        {
            var touched = 0;
            foreach (var (place, turn) in blows)
            {
                // A box is placed by its middle, so half the height is added: from 0.1 the middle
                // comes to 1.1, and the box reaches from 0.1 to 2.1. Jitter takes the angle in
                // radians.
                var (at, look) = (new JVector(place.X, place.Y + height / 2, place.Z), JQuaternion.CreateRotationY(turn * Mathf.Deg2Rad));
                ShapeHelper.CalculateBoundingBox(box, look, at, out var bounds);
                // The query adds to the list, so what the last blow found has to go first.
                near.Clear();
                peers.DynamicTree.Query(near, bounds);
                var isHit = false;
                foreach (var proxy in near)
                    if (proxy is RigidBodyShape { RigidBody: { } body } shape)
                        isHit |= NarrowPhase.Overlap(box, shape, look, body.Orientation, at, body.Position);
                if (isHit)
                    touched++;
            }
            return touched;
        }
    }

    /// <summary>Each message tells anew of the buffs that a monster has. The peer only reads them.</summary>
    [Measure("combat/buffs")]
    public static Result Buffs()
    {
        const int messages = 10_000, buffs = 5;
        using var world = new EntityScene(("BuffTable", $"[{string.Join(',', Enumerable.Range(1, buffs).Select(id => $$"""{ "Id": {{id}}, "BuffPriority": {{id}} }"""))}]"));
        var monster = Add(EEntityType.EntMonster, 1, default);
        // The two messages differ only in their layers, 1 and 2. Sent in turn, each one changes
        // all five buffs and does not merely repeat what the monster already has.
        byte[][] deltas = [Delta(1), Delta(2)];
        var result = Result.Compare(() =>
        {
            for (var i = 0; i < messages; i++)
            {
                var delta = AoiSyncDelta.Rent();
                delta.MergeFrom(deltas[i % 2], ParseOptions.TakeBytesSliceIfPossible);
                ZEntityCreator.ParseEntityProto(monster, delta);
                // Returned only after the monster has taken over the message.
                delta.Recycle();
            }
        }, () =>
        {
            for (var i = 0; i < messages; i++)
                Peer.AoiSyncDelta.Parser.ParseFrom(deltas[i % 2]);
        }, messages);
        // After thousands of messages there must still be five buffs: the same uuids update what
        // is there and do not add to it.
        Assert.Equal(buffs, monster.GetAttr<DAraz.Pool.Collections.ZList<BuffItem>>(EAttrLocalType.ENowBuffList).Count);
        return result;

        static byte[] Delta(int layers)
        {
            var delta = new Peer.AoiSyncDelta { Uuid = 1, BuffInfos = new() };
            for (var i = 1; i <= buffs; i++)
                delta.BuffInfos.BuffInfos.Add(new Peer.BuffInfo { BuffUuid = i, BaseId = i, TableUuid = i, Level = 1, Layer = layers, Duration = 5000, CreateTime = 1_700_000_000_000, FireUuid = 77 });
            return delta.ToByteArray();
        }
    }

    /// <summary>
    /// Creates an entity, hands it to the manager and then places it. The 5 at the end is the row
    /// that the scene's monster table holds. The error output is silenced only for creating and
    /// adding, and the writer kept before is put back.
    /// </summary>
    static ZEntity Add(EEntityType type, int id, Vector3 place)
    {
        // There is nothing to be seen of it, which it says.
        var errors = Console.Error;
        Console.SetError(TextWriter.Null);
        var entity = ZEntityCreator.CreateEntity(EntityUuid.OfEntity(type, id), type, type == EEntityType.EntChar, null, 5)!;
        ZEntityMgr.Instance.AddEntity(entity);
        Console.SetError(errors);
        entity.SetLocalAttrVirtualPos(place);
        return entity;
    }

    /// <summary>The same stages as a machine.</summary>
    sealed class Skill
    {
        const int End = 3;

        /// <summary>
        /// Starts in End, so a new skill and one that has run through are begun by the same
        /// trigger. True means go on, false means begin.
        /// </summary>
        readonly StateMachine<int, bool> machine = new(End);
        readonly int[] counts = new int[End];
        float left;

        public Skill()
        {
            for (var i = 0; i < End; i++)
            {
                // A copy for the closures: they run later, when the loop's own variable would be 3
                // for all of them.
                var stage = i;
                // Entering a stage counts it and sets its timer, to nothing for the last stage.
                var state = machine.Configure(stage).OnEntry(() => (counts[stage], left) = (counts[stage] + 1, stage == End - 1 ? 0 : Interval));
                if (stage == End - 1)
                    state.Permit(true, End);
                else
                    state.PermitIf(true, stage + 1, () => counts[stage] == 1);
            }
            // The counts are cleared at the end of a life. Otherwise a stage would count 2 in the
            // next one, its guard would fail, and Fire would throw.
            machine.Configure(End).OnEntry(() => Array.Clear(counts)).Permit(false, 0);
        }

        public void Begin() => machine.Fire(false);

        /// <returns>whether it ends now</returns>
        public bool Update(float deltaTime)
        {
            // A skill that has ended is left alone, its timer too. With steps of 0.1, the first
            // Update brings the timer to 0 and leads to stage 1, the second to stage 2, and the
            // third ends it and returns true.
            if (machine.State == End || (left -= deltaTime) > 0)
                return false;
            machine.Fire(true);
            return machine.State == End;
        }
    }
}
