/*
 * Tests the manager that keeps colliders for the nodes of entities and hands out handles to them.
 * The constructor starts the engine and the game's physics and then fetches the manager; Dispose
 * shuts the physics down again. Tests add colliders at one common node through Add, change them by
 * handle, and feel for them with the tiny sphere of IsAt. Moves of a bone are looked for after a
 * SimpleUpdate, changes of shape at once.
 */
using Orvex;
using Orvex.Physx;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;
using ZPhysx;
using ZPhysx.Easy;
using ZPhysx.Velt;

namespace World.Tests.Physics;

/// <summary>The colliders that entities carry.</summary>
[Collection(nameof(Yard))]
public sealed class NodeColliderTests : IDisposable
{
    static readonly (Vector3, Quaternion, Vector3) Node = (new(0, 20, 0), Quaternion.Identity, Vector3.One);

    readonly GamePhysics game = new();
    readonly NodeColliderPhysxManager nodes;

    public NodeColliderTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        game.Init();
        nodes = PhysxContext.GetManager<NodeColliderPhysxManager>()!;
    }

    public void Dispose() => game.UnInit();

    [Fact]
    public void They_follow_their_bones()
    {
        var collider = Add<CapsuleCollider>(NodeShapeInfo.Capsule(new(0, 1, 0), 0.5f, 2, 1));
        var handle = nodes.GetColliderHandle(collider);
        // The middle is 1 m above the node at 20 and half the height is 1, so the top is at 22.
        Assert.True(IsAt(new(0, 21.9f, 0)));
        Assert.Equal((7, 3), (nodes.GetUuid(handle), nodes.GetPartId(handle)));

        var bone = new Bone { Place = new() { pos = new(10, 20, 0), rot = Quaternion.Euler(0, 0, 90), scale = new(2, 2, 2) } };
        nodes.GetTransformBinder(handle).Bind(bone);
        // The step brings the bone's pose to the collider.
        game.SimpleUpdate(0.02f);

        // Twice as large and lying to the left, from its foot on.
        Assert.True(IsAt(new(6.1f, 20, 0)));
        Assert.True(IsAt(new(8, 20.9f, 0)));
        Assert.False(IsAt(new(10.2f, 20, 0)));
        Assert.Equal((1, 4), (collider.Radius, collider.Height));
    }

    [Fact]
    public void They_change_their_shape()
    {
        var capsule = Add<CapsuleCollider>(NodeShapeInfo.Capsule(default, 0.5f, 2, 1));
        var handle = nodes.GetColliderHandle(capsule);
        // The mask picks what is taken over: the middle and radius of 9 are ignored, while a
        // height of 3 along X reaches to 1.5.
        nodes.ShapeChange(handle, NodeShapeInfo.Capsule(new(9, 9, 9), 9, 3, 0), ShapeFieldMask.Height | ShapeFieldMask.CapsuleDirection);
        Assert.Equal((0.5f, 3), (capsule.Radius, capsule.Height));
        Assert.True(IsAt(new(1.4f, 20, 0)));
        // A height of 0.1 can't hold two caps of radius 1, so it comes out as about 2.
        nodes.ShapeChange(handle, NodeShapeInfo.Capsule(new(0, 5, 0), 1, 0.1f, 0), ShapeFieldMask.Height | ShapeFieldMask.Radius | ShapeFieldMask.Center);
        Assert.True(IsAt(new(0, 25.9f, 0)));
        Assert.InRange(capsule.Height, 2, 2.01f);

        var box = Add<BoxCollider>(NodeShapeInfo.Box(default, Vector3.One));
        nodes.ShapeChange(nodes.GetColliderHandle(box), NodeShapeInfo.Box(default, new(1, 2, 3)), ShapeFieldMask.BoxSize);
        Assert.Equal(new(1, 2, 3), box.Size);
    }

    [Fact]
    public void Old_handles_do_nothing()
    {
        var first = nodes.GetColliderHandle(Add<SphereCollider>(NodeShapeInfo.Sphere(default, 1)));
        nodes.RemoveCollider(first);
        // Were the slot freed twice, the next two colliders would both get it.
        nodes.RemoveCollider(first);
        SphereCollider second = Add<SphereCollider>(NodeShapeInfo.Sphere(default, 1)), third = Add<SphereCollider>(NodeShapeInfo.Sphere(default, 1));
        Assert.NotEqual(nodes.GetColliderHandle(second).Index, nodes.GetColliderHandle(third).Index);
        Assert.Equal(first.Index, nodes.GetColliderHandle(second).Index);
        // The second sphere now has the first one's index, so the index alone can't tell the old
        // handle from the new.
        nodes.ShapeChange(first, NodeShapeInfo.Sphere(default, 5), ShapeFieldMask.Radius);
        nodes.GetTransformBinder(first).Bind(new Bone());
        game.SimpleUpdate(0.02f);
        Assert.Equal(1, second.Radius);
        Assert.True(second);
        Assert.Null(nodes.GetCollider(first));

        // Not even after the physics has begun anew.
        var before = nodes.GetColliderHandle(second);
        PhysxContext.SetDefaultScene(null);
        PhysxContext.SetDefaultScene(PhysxContext.CreateScene());
        // Gives the new scene a collider, which the handle from before must not find.
        Add<SphereCollider>(NodeShapeInfo.Sphere(default, 1));
        Assert.Null(nodes.GetCollider(before));
    }

    /// <summary>
    /// The 7 and 3 are the uuid and the part id that a handle gives back.
    /// </summary>
    T Add<T>(NodeShapeInfo shape) where T : Collider => nodes.AddCollider<T>(Node, ZLayerUtils.LAYER_MONSTER, false, shape, 7, 3);

    static bool IsAt(Vector3 place) => PhysxContext.DefaultScene.OverlapSphere(place, 0.01f, ZLayerUtils.LAYER_MASK_MONSTER, false);

    /// <summary>
    /// A bone moved by hand. It hands out Place by reference, so a reader sees what the field holds
    /// at that moment.
    /// </summary>
    sealed class Bone : IBindBoneTransform
    {
        public BoneTransform Place = BoneTransform.Default;

        public bool HasSync => true;
        public ref readonly BoneTransform GetBoneTransformRef() => ref Place;
        public bool Add(ref BoneTransformBinder binder) => true;
        public bool Remove(ref BoneTransformBinder binder) => true;
    }
}
