/*
 * Tests how the proxy components on scene nodes and the physics behind them keep in step, and how
 * triggers, collider objects and map regions behave. The constructor starts the engine and the
 * physics; time passes when a test calls SimpleUpdate. Nodes come from Make, which notes them in a
 * list so that Dispose can destroy them before the physics is shut down. Positions are checked
 * from outside, by asking the default scene whether a small sphere at a place touches something.
 */
using System.Reflection;
using Orvex.Physx;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;
using ZPhysx;
using ZPhysx.Velt;

namespace World.Tests.Physics;

/// <summary>Scene objects with colliders and bodies, in a game that steps its physics by hand.</summary>
[Collection(nameof(Yard))]
public sealed class SceneObjectTests : IDisposable
{
    readonly GamePhysics game = new();
    /// <summary>
    /// Tests destroy some of these themselves, so Dispose may hand such a node to Destroy once
    /// more.
    /// </summary>
    readonly List<Scenode> made = [];

    public SceneObjectTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        game.Init();
    }

    public void Dispose()
    {
        foreach (var node in made)
            VeltObject.Destroy(node);
        game.UnInit();
    }

    [Fact]
    public void A_body_gets_what_was_set_before_it_was_made()
    {
        var node = Make("body", new(10, 20, 0));
        // The component is added to an inactive node, so that its values are set first and have to
        // reach the body when the node wakes.
        node.SetActive(false);
        var body = node.AddComponent<RigidBodyProxy>();
        (body.Mass, body.LinerDamping, body.AngularDamping) = (5, 2, 3);
        node.SetActive(true);
        Assert.Equal((5, 2, 3), (body.RigidBody!.Mass, body.RigidBody.LinerDamping, body.RigidBody.AngularDamping));
    }

    [Fact]
    public void Colliders_go_where_their_objects_go()
    {
        var body = Make("body", new(10, 20, 0));
        var arm = Make("arm", new(0, 2, 0), body);
        var box = arm.AddComponent<BoxColliderProxy>();
        box.Size = new(1, 2, 3);
        // The box is 3 m long around z = 0 and so ends at 1.5. It is found there without a step.
        Assert.True(IsAt(new(10, 22, 1.4f)));

        // A body that comes later takes its colliders over, and carries them.
        var carrier = body.AddComponent<RigidBodyProxy>();
        Assert.Same(carrier.RigidBody, box.Collider!.RigidBody);
        body.Transform.Position = new(-10, 20, 0);
        body.Transform.Rotation = Quaternion.Euler(0, 90, 0);
        game.SimpleUpdate(0.02f);
        // The quarter turn about Y lays the box's length along X: -10 + 1.4 = -8.6.
        Assert.True(IsAt(new(-8.6f, 22, 0)));
        Assert.False(IsAt(new(10, 22, 1.4f)));

        // Who rests far below takes part too; code that moves the body moves the object.
        carrier.Position = new(0, 20, 5);
        game.SimpleUpdate(0.02f);
        // The arm keeps its 2 m above the body and so follows from (0, 20, 5) to (0, 22, 5).
        Assert.Equal(new(0, 22, 5), arm.Transform.Position);
        Assert.True(IsAt(new(1.4f, 22, 5)));

        box.Center = new(0, 0, 5);
        // The arm is still turned, so the new middle lies 5 m along X and the box reaches 1.5 m
        // further, to 6.5.
        Assert.True(IsAt(new(6.4f, 22, 5)));
        arm.Transform.LocalScale = new(1, 1, 3);
        // The change is announced at the parent and has to get down to the arm's collider, whose
        // length becomes 3 * 3 = 9.
        PhysxExt.NotifyTransformChangeToColliders(body.Transform, Orvex.TransformParts.Scale);
        Assert.Equal(9, ((ZPhysx.Easy.BoxCollider)box.Collider).Size.Z, 3);
        ZLayerUtils.SetLayerRecursive(arm.Transform, ZLayerUtils.LAYER_NPC, true);
        Assert.Equal(ZLayerUtils.LAYER_NPC, PhysxExt.GetLayer(box.Collider));

        arm.SetActive(false);
        Assert.False(IsAt(new(6.4f, 22, 5)));
        arm.SetActive(true);
        VeltObject.DestroyImmediate(carrier);
        // Without its body the collider lives on, but on a static actor.
        Assert.True(box.Collider.GetRigidActor()!.IsStatic);
        VeltObject.DestroyImmediate(arm);
        // The collider object is still there; as a truth value it tells that what it stood for is
        // gone.
        Assert.False(box.Collider);
    }

    [Fact]
    public void Triggers_tell_the_objects_that_carry_them()
    {
        var zone = Make("zone", new(0, 20, 0));
        zone.Layer = ZLayerUtils.LAYER_LOGICTRIGGER;
        zone.AddComponent<SphereColliderProxy>().IsTrigger = true;
        var listener = zone.AddComponent<Listener>();
        var walker = Make("walker", new(5, 20, 0));
        walker.Layer = ZLayerUtils.LAYER_CONTROLLER;
        walker.AddComponent<RigidBodyProxy>();
        var capsule = walker.AddComponent<CapsuleColliderProxy>();
        // The wall stands in the middle of the zone from the beginning, yet the listener must not
        // hear of it.
        var wall = Make("wall", new(0, 20, 0));
        wall.Layer = ZLayerUtils.LAYER_BLOCK;
        wall.AddComponent<BoxColliderProxy>();

        game.SimpleUpdate(0.02f);
        walker.Transform.Position = new(0, 20, 0);
        game.SimpleUpdate(0.02f);
        // A second step with the walker inside must not report him again.
        game.SimpleUpdate(0.02f);
        Assert.Equal([capsule.Collider!], listener.Came);
        Assert.Same(walker.Transform, PhysxExt.GetTransform(listener.Came[0]));
        VeltObject.DestroyImmediate(walker);
        // A walker destroyed inside the zone counts as leaving it, but the listener hears of that
        // with the next step.
        game.SimpleUpdate(0.02f);
        Assert.Equal(1, listener.Gone);

        // Without an object behind it.
        var (heard, gone) = (0, default(ZPhysx.NonAlloc.Collider));
        var lonely = PhysxContext.GetOrCreateDefaultRigidStatic().AddSphereCollider(1, new(50, 20, 0), ZLayerUtils.LAYER_LOGICTRIGGER, ZLayerUtils.LAYER_LOGICTRIGGER, true)!;
        PhysxExt.ListenTriggerEnter(lonely, _ => heard++);
        PhysxExt.ListenTriggerExit(lonely.GetValueCollider(), (ZPhysx.NonAlloc.Collider other) => gone = other);
        var visitor = PhysxExt.CreateRigidBody(PhysxContext.DefaultScene!, new(50, 20, 0), Quaternion.Identity, true)!;
        var ball = visitor.AddSphereCollider(1, default, ZLayerUtils.LAYER_PLAYER, ZLayerUtils.LAYER_PLAYER, false)!;
        game.SimpleUpdate(0.02f);
        // Nothing has left yet, so the second value is still the default.
        Assert.Equal((1, default), (heard, gone));
        // Both balls have a radius of 1, so at 10 m they are well apart.
        visitor.Position = new(60, 20, 0);
        game.SimpleUpdate(0.02f);
        Assert.Equal((1, ball.GetValueCollider()), (heard, gone));
    }

    [Fact]
    public void Objects_stand_for_colliders_as_long_as_somebody_holds_them()
    {
        var actor = PhysxContext.GetOrCreateDefaultRigidStatic()!;
        var collider = actor.AddSphereCollider(1, new(0, 20, 0), 0, 0, false)!;
        var found = new ZPhysx.Easy.Collider?[4];
        Assert.Equal(1, PhysxContext.DefaultScene.OverlapSphere(new(0, 20, 0), 1, -1, false, found));
        // The query gives back the very object that adding the collider returned, not another one
        // for the same collider.
        Assert.Same(collider, found[0]);
        collider.Remove();
        // Removing twice is allowed, while reading a measure afterwards throws.
        collider.Remove();
        Assert.False(collider);
        Assert.Throws<ObjectDisposedException>(() => collider.Radius);
        var next = actor.AddSphereCollider(1, default, 0, 0, false)!;
        PhysxContext.SetDefaultScene(null);
        Assert.Null(next.Scene);
        // With no default scene there is nothing to put an actor into, so none is made.
        Assert.Null(PhysxContext.GetOrCreateDefaultRigidStatic());
    }

    [Fact]
    public void Steps_leave_no_garbage()
    {
        var zone = Make("zone", new(0, 20, 0));
        zone.AddComponent<SphereColliderProxy>().IsTrigger = true;
        var walker = Make("walker", new(0, 20, 0));
        walker.AddComponent<RigidBodyProxy>();
        walker.AddComponent<CapsuleColliderProxy>();
        Assert.Equal(0, Garbage.Of(() => Steps(200)));

        void Steps(int count)
        {
            for (var i = 0; i < count; i++)
            {
                // Going to and fro by 0.1 m gives each step a new position to carry over.
                walker.Transform.Position = new(i % 2 * 0.1f, 20, 0);
                game.SimpleUpdate(0.02f);
            }
        }
    }

    [Fact]
    public void A_region_of_the_map_lies_where_its_collider_does()
    {
        var node = Make("region", new(100, 0, 0));
        // The region has to sleep until its private field holds the box, as activating it is what
        // makes it use the box.
        node.SetActive(false);
        var box = Make("box", new(10, 0, 0), node).AddComponent<BoxColliderProxy>();
        (box.Center, box.Size, box.Transform.LocalRotation) = (new(0, 0, 1), new(4, 2, 6), Quaternion.Euler(0, 90, 0));
        var region = node.AddComponent<ZSceneMapRegion>();
        typeof(ZSceneMapRegion).GetField("boxCollider_", BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(region, box);
        node.SetActive(true);
        Assert.True(box.IsTrigger);
        // The box's node is at x = 110, and the quarter turn brings the middle to 111 and the
        // length of 6 along X. That covers 108 to 114 in X and -2 to 2 in Z, so the first two
        // places are just inside and the others just outside.
        Assert.Equal([true, true, false, false], new Vector3[] { new(113.9f, 0, 1.9f), new(108.1f, 0, -1.9f), new(107.9f, 0, 0), new(111, 0, 2.1f) }.Select(region.IsInside));
    }

    /// <summary>
    /// The mask of -1 takes in all layers. The sphere is 5 cm in radius, so places closer than that
    /// to a side prove nothing.
    /// </summary>
    static bool IsAt(Vector3 place) => PhysxContext.DefaultScene.OverlapSphere(place, 0.05f, -1, false);

    Scenode Make(string name, Vector3 position, Scenode? parent = null)
    {
        var node = new Scenode(name);
        made.Add(node);
        // The parent comes first, so the position that follows is relative to it. Without a parent
        // it is the place in the world.
        node.Transform.SetParent(parent?.Transform, false);
        node.Transform.LocalPosition = position;
        return node;
    }

    public sealed class Listener : VeltBehaviour, ITriggerEnterListener, ITriggerExitListener
    {
        public readonly List<ZPhysx.Easy.Collider> Came = [];
        public int Gone;

        public void OnZTriggerEnter(ZPhysx.Easy.Collider collider) => Came.Add(collider);
        public void OnZTriggerExit(ZPhysx.Easy.Collider collider) => Gone++;
    }
}
