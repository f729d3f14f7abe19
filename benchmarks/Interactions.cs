/*
 * Times ticks of the InteractionSystem for one player among 2,000 people, against sphere tests in
 * a Jitter2 world. Pass writes the tables as JSON, installs the interaction manager and then lets
 * Add put the entities into the shared ZEntityMgr. The peer's world gets a capsule at the place of
 * each person. Rows and entities belong together by number: UId runs from 1 to 2,000 like the
 * entity ids, and Id 5 is their base id.
 */
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;
using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.Interaction.Action;
using Orvex.ZGame.Pure;
using Zproto;

namespace Benchmarks;

static class Interactions
{
    const int Hosts = 2000, Passes = 20;
    const float Side = 100, Reach = 2.5f, Height = 1.7f, Radius = 0.3f;

    /// <summary>Many people who can be talked to, and a player among them. The peer looks who touches a sphere around each.</summary>
    [Measure("interaction/pass")]
    public static Result Pass()
    {
        // A fixed seed, so that the people stand at the same places in each run.
        var random = new Random(1);
        var rows = Enumerable.Range(1, Hosts).Select(id => FormattableString.Invariant($"{{ \"UId\": {id}, \"Id\": 5, \"SourceType\": 1, \"StatusInfo\": [[0, 0]], \"InteractionTemplateOverride\": [[0, 1]] }}"));
        using var world = new EntityScene([typeof(InteractionSystem), typeof(InteractionActionService), typeof(InteractionActionLogicLua), typeof(NoDungeon)],
            ("GlobalTable", """{ "FemaleModelId": 1, "InteractMaxRange": 5 }"""),
            ("InteractiveTable", """[{ "Id": 1, "TriggerMode": 1, "TriggerBtnId": 1, "TagID": 1, "TriggerRange": [2.2], "IsMore": 1, "PlayerStateWhitelist": [0], "ActionStage": [[["51"]]] }]"""),
            ("LevelEntities/10/NpcEntityTable", $"[{string.Join(',', rows)}]"));
        var interactions = world.Get<ZInteractionMgr>();
        ZInteractionMgr.Install(interactions);
        interactions.InitAsync();
        var system = world.Get<IEnumerable<VeltEngine.Container.ITickable>>().OfType<InteractionSystem>().Single();
        // The player stands in the middle. With 2,000 people on 100 by 100, about three are to be
        // expected within the table's range of 2.2.
        Add(EEntityType.EntChar, 1, new(Side / 2, 0, Side / 2));
        var peers = new Jitter2.World();
        var places = new JVector[Hosts];
        for (var i = 0; i < Hosts; i++)
        {
            var place = new Vector3(random.NextSingle() * Side, 0, random.NextSingle() * Side);
            Add(EEntityType.EntNpc, i + 1, place);
            // A person's place is on the ground, but a body is placed by its centre, hence half
            // the height, 0.85.
            places[i] = new(place.X, Height / 2, place.Z);
            var body = peers.CreateRigidBody();
            // The capsule's length leaves out its round ends: 1.1 and twice 0.3 make 1.7.
            body.AddShape(new CapsuleShape(Radius, Height - 2 * Radius));
            body.Position = places[i];
        }
        // The first tick meets all entities as new and stays out of the timing. The check makes
        // sure that the player has somebody to talk to, as the ticks would otherwise be timed
        // without a hit.
        system.Tick();
        Assert.True(interactions.TemplateTagSetDict[1].Count > 0);
        var sphere = new SphereShape(Reach);
        var near = new List<IDynamicTreeProxy>();
        return Result.Compare(() =>
        {
            for (var pass = 0; pass < Passes; pass++)
                system.Tick();
        }, () =>
        {
            for (var pass = 0; pass < Passes; pass++)
                foreach (ref readonly var place in places.AsSpan())
                {
                    // First the tree gives what touches the box around the sphere, then only those
                    // shapes are tested exactly. Each sphere meets at least the capsule at its own
                    // centre.
                    ShapeHelper.CalculateBoundingBox(sphere, JQuaternion.Identity, place, out var bounds);
                    near.Clear();
                    peers.DynamicTree.Query(near, bounds);
                    foreach (var proxy in near)
                        if (proxy is RigidBodyShape { RigidBody: { } body } shape)
                            NarrowPhase.Overlap(sphere, shape, JQuaternion.Identity, body.Orientation, place, body.Position);
                }
        }, Hosts * Passes);
    }

    static void Add(EEntityType type, int id, Vector3 place)
    {
        // There is nothing to be seen of it, which it says.
        var errors = Console.Error;
        // Holds for the whole process, so the former writer is put back as soon as the entity is
        // added.
        Console.SetError(TextWriter.Null);
        // The player is made without table numbers; the others need baseId and entId to be matched
        // with their rows.
        var entity = type == EEntityType.EntChar ? ZEntityCreator.CreateEntity(EntityUuid.OfEntity(type, id), type, true)!
            : ZEntityCreator.CreateEntity(EntityUuid.OfEntity(type, id, isClient: true), type, baseId: 5, entId: id, sourceType: EEntitySourceType.EntitySourceClient)!;
        ZEntityMgr.Instance.AddEntity(entity);
        Console.SetError(errors);
        entity.SetLocalAttrVirtualPos(place);
        // Marked after the place is set, so that the next tick takes up the entity with its new
        // place.
        entity.PureComponents.Get<ZPureUpdateTag>().NeedUpdate = true;
    }

    /// <summary>
    /// Lets the container fulfil IDungeonDataService where there is no dungeon; both answers are
    /// null.
    /// </summary>
    sealed class NoDungeon : IDungeonDataService
    {
        public IReadOnlyList<int>? GetReviveIds() => null;

        public IReadOnlyDictionary<int, Zproto.UnionEScreenInfo>? GetDungeonUnionEScreenInfo() => null;
    }
}
