/*
 * Checks the colliders of monsters and of the player: their form, who switches them off, and how
 * they are found from an entity, a place or a part. The constructor starts physics and puts a
 * player into the scene, and the tests add monsters as they need them. Load waits until a model is
 * there, since the tests look for colliders after that. Most lookups go through the one
 * ZColliderMgr, while Touched asks the physics scene itself and so shows what others would really
 * meet.
 */
using Orvex;
using Orvex.Physx;
using Orvex.ZGame;
using World.Tests.Physics;
using ZPhysx;
using ZPhysx.Easy;
using ZPhysx.Velt;
using Zproto;

namespace World.Tests;

/// <summary>Bodies that others can find, touch and hit.</summary>
[Collection(nameof(Yard))]
public sealed class ColliderTests : IDisposable
{
    const int Troll = 7, Plain = 8, PlainModel = 103, Head = 1, Arm = 2;

    readonly Scene scene = new();
    readonly GamePhysics physics = new();
    readonly PlayerEnt player;

    public ColliderTests()
    {
        physics.Init();
        var uuid = EntityUuid.OfEntity(EEntityType.EntChar, 1);
        // Created without init, because the player's uuid and model have to be set before Init
        // runs.
        player = (PlayerEnt)ZEntityCreator.CreateEntity(uuid, EEntityType.EntChar, true, Scene.Attrs(), init: false)!;
        (Scene.Entities.PlayerUuid, player.ModelId) = (uuid, PlainModel);
        Assert.True(player.Init());
        Assert.True(Scene.Entities.AddEntity(player));
    }

    static ZColliderMgr Colliders => ZColliderMgr.Instance;

    public void Dispose()
    {
        // The scene goes first, while the physics that its bodies live in is still up.
        scene.Dispose();
        physics.UnInit();
    }

    [Fact]
    public void A_body_has_the_form_of_its_model_and_is_off_while_anybody_wants_it()
    {
        var monster = Load(Scene.Add<MonsterEnt>(EEntityType.EntMonster, 1, Plain));
        Assert.True(Colliders.TryGetCollider(monster, out var found));
        var body = Assert.IsType<CapsuleCollider>(found);
        Assert.Equal((1.7f, 0.3f, true), (body.Height, body.Radius, body.Enabled));
        Assert.True(Colliders.TryGetUuidByCollider(body, out var uuid));
        Assert.Equal(monster.Uuid, uuid);
        Assert.False(Colliders.TryGetPartIdByCollider(body, out _));

        // A move reaches physics in steps: the model gets its place, LateUpdate runs, and
        // SimpleUpdate steps the physics scene. The query comes after all of them.
        Scene.Entities.Update(0.02f);
        monster.Model!.ModelGoComp!.Position = new(40, 0, 0);
        Scene.Entities.LateUpdate(0.02f);
        physics.SimpleUpdate(0.02f);
        Assert.Same(body, Touched(new(40, 1, 0)));
        // Shifting the centre by 3 moves the body from 40 to 43 while the model stays where it is,
        // so the old place must be empty.
        monster.Model.ModelGoComp.ColliderCenter += new Vector3(3, 0, 0);
        physics.SimpleUpdate(0.02f);
        Assert.Equal((null, body), (Touched(new(40, 1, 0)), Touched(new(43, 1, 0))));
        monster.Model.ModelGoComp.ColliderCenter -= new Vector3(3, 0, 0);

        // Each source holds its own veto. Two switch the body off, and when the dead one gives way
        // the cutscene still keeps it off; it comes back with the last of them.
        Colliders.SetColliderEnabled(monster, false, EPhysicsEnabledSource.EDead);
        Colliders.SetColliderEnabled(monster, false, EPhysicsEnabledSource.ECutscene);
        Colliders.SetColliderEnabled(monster, true, EPhysicsEnabledSource.EDead);
        Assert.False(body.Enabled);
        Colliders.SetColliderEnabled(monster, true, EPhysicsEnabledSource.ECutscene);
        Assert.True(body.Enabled);

        Scene.Entities.RemoveEntity(monster.Uuid, default, true);
        // Removing the entity must also take its body out of the physics scene, not just out of
        // the manager.
        Assert.Null(Touched(new(40, 1, 0)));
    }

    [Fact]
    public void A_dead_monster_is_in_nobodys_way_and_a_dead_player_can_still_be_found()
    {
        foreach (var (who, isLeft) in new (ZEntity, bool)[] { (Load(Scene.Add<MonsterEnt>(EEntityType.EntMonster, 1, Plain)), false), (Load(player), true) })
        {
            Assert.True(Colliders.TryGetCollider(who, out var body));
            who.StateMachine!.EnterState(EActorState.ActorStateDead);
            // The same state has two outcomes: the monster's body is switched off, the player's
            // stays on. Leaving the state gives both an enabled body again.
            Assert.Equal(isLeft, body.Enabled);
            who.StateMachine.EnterState(EActorState.ActorStateDefault);
            Assert.True(body.Enabled);
        }
    }

    [Fact]
    public void The_player_has_a_box_that_grows_with_a_dodge()
    {
        Load(player);
        Assert.True(Colliders.TryGetCommonColliderList(player, out var all));
        // The enumerator goes by reference, so the second call continues where the first stopped:
        // the body comes first, then the box.
        var (body, box) = (Next(ref all), Assert.IsType<BoxCollider>(Next(ref all)));
        Assert.IsType<CapsuleCollider>(body);
        // There is no third collider, and the box is off until it is asked for.
        Assert.False(all.MoveNext() || box.Enabled);
        Assert.True(ZColliderExt.IsCheckColliderOfEntity(box, player));

        player.SetCheckColliderEnabled(true);
        player.UpdateCheckCollider(-3);
        // The depth is 0.6 at rest, and a dodge of -3 adds its length, giving 3.6. The centre
        // moves by half of that, to -1.5, so the box reaches back over the way of the dodge.
        Assert.Equal((true, 3.6f, new(0, 0.85f, -1.5f)), (box.Enabled, MathF.Round(box.Size.Z, 3), Colliders.GetColliderNodeCenter(box)));
        player.UpdateCheckCollider(0);
        Assert.Equal(0.6f, box.Size.Z, 3);

        // After a cutscene the body is back, but the dodge is over.
        Colliders.SetColliderEnabled(player, false, EPhysicsEnabledSource.ECutscene);
        Assert.False(body!.Enabled || box.Enabled);
        Colliders.SetColliderEnabled(player, true, EPhysicsEnabledSource.ECutscene);
        Assert.Equal((true, false), (body.Enabled, box.Enabled));

        // Taken before the model is unloaded, since the controller's capsule has to lead to the
        // player even without a model.
        var capsule = player.CtrlComp!.ControllerColliderPxy!.Collider!;
        player.Model!.ModelGoComp!.Unload();
        Assert.True(Colliders.TryGetUuidByCollider(capsule, out var uuid));
        Assert.Equal(player.Uuid, uuid);
    }

    [Fact]
    public void Parts_of_a_body_are_hit_one_by_one()
    {
        var troll = Load(Scene.Add<MonsterEnt>(EEntityType.EntMonster, 1, Troll));
        // A troll has no collider for the whole body, just those of its parts, so the plain lookup
        // fails and the part lookups have to serve.
        Assert.False(Colliders.TryGetCollider(troll, out _));
        Assert.True(Colliders.TryGetPartCollider(troll, Arm, out var arm));
        Assert.True(Colliders.TryGetPartIdByCollider(arm, out var part));
        Assert.Equal(Arm, part);
        // The second collider of the arm stands for it.
        Assert.InRange(((CapsuleCollider)arm).Radius, 0.19f, 0.21f);
        // A radius of 0 asks for the point itself. 50 metres further on, a radius of 1 is still
        // far too short.
        Assert.True(Colliders.CheckInCollider(troll, arm.Bounds.Center, 0));
        Assert.False(Colliders.CheckInCollider(troll, arm.Bounds.Center + new Vector3(50, 0, 0), 1));
        Assert.True(Colliders.TryGetPartColliders(troll, out var parts));
        var ids = new List<int>();
        foreach (var (id, _) in parts)
            ids.Add(id);
        Assert.Equal([Head, Arm], ids);
    }

    static Collider? Next(ref ZColliderMgr.CommonColliderEnumerator colliders) => colliders.MoveNext() ? colliders.Current : null;

    static Collider? Touched(Vector3 place)
    {
        // There is room for one hit, so a place where several bodies overlap yields just one of
        // them. The tests ask at places where a single body is expected.
        var found = new Collider?[1];
        return PhysxContext.DefaultScene.OverlapSphere(place, 0.05f, ~0, true, found) > 0 ? found[0] : null;
    }

    T Load<T>(T entity) where T : ZEntity
    {
        // The level of detail manager is driven by hand in each round, before the model is asked
        // whether it is loaded. The entity is handed back so that the call can wrap its creation.
        scene.Until(() =>
        {
            ZModelLodManager.Instance.Update(0.1f);
            return entity.Model!.Loaded;
        });
        return entity;
    }
}
