using Jitter2.Collision;
using Jitter2.LinearMath;
using ZPhysx;

namespace VeltEngine.Physics;

using Quaternion = System.Numerics.Quaternion;
using Vector3 = System.Numerics.Vector3;

/// <summary>One body that others can touch. It takes its place in the tree of the scene when somebody asks next.</summary>
sealed partial class SceneCollider(ColliderType type) : SceneItem, IDynamicTreeProxy
{
    /// <summary>The tree takes no boxes that reach much farther.</summary>
    const float World = 1e6f;

    ConvexShape shape;
    MeshFrame frame;
    Vector3 middle, extent;
    Vector3 localPosition, size = Vector3.One;
    Quaternion localRotation = Quaternion.Identity;

    /// <summary>Where it is in the world, unless it is a triangle mesh.</summary>
    public ref readonly ConvexShape Shape => ref shape;

    /// <summary>Where a triangle mesh is in the world.</summary>
    public ref readonly MeshFrame Frame => ref frame;

    public ColliderType Type => type;
    public SceneActor Actor { get; private set; } = null!;
    public CollisionMesh? Mesh { get; init; }
    public ushort QueryGroup, SimulationGroup;
    public ShapeFlag Flags = ShapeFlag.eSIMULATION_SHAPE | ShapeFlag.eSCENE_QUERY_SHAPE;
    public bool IsEnabled = true;

    /// <summary>Its body in the tree is an old one.</summary>
    public bool IsStale;

    public bool IsTrigger
    {
        get => (Flags & ShapeFlag.eTRIGGER_SHAPE) != 0;
        set => Flags = Flags & ~(ShapeFlag.eTRIGGER_SHAPE | ShapeFlag.eSIMULATION_SHAPE) | (value ? ShapeFlag.eTRIGGER_SHAPE : ShapeFlag.eSIMULATION_SHAPE);
    }

    /// <summary>It has been in the tree.</summary>
    public bool IsPlaced => SetIndex >= 0;

    public bool IsActive => IsEnabled && Actor.IsEnabled;

    /// <summary>Half the edges of a box, radius and height of a sphere or capsule, or the scale of a mesh.</summary>
    public Vector3 Size
    {
        get => size;
        set
        {
            if (!value.IsFinite())
                return;
            size = value;
            Change();
        }
    }

    public Vector3 LocalPosition => localPosition;
    public Quaternion LocalRotation => localRotation;

    public int NodePtr { get; set; }
    public int SetIndex { get; set; } = -1;
    public JVector Velocity => default;
    public JBoundingBox WorldBoundingBox => new(Min.Jitter(), Max.Jitter());

    public Vector3 Min => Vector3.Clamp(middle - extent, new(-World), new(World));
    public Vector3 Max => Vector3.Clamp(middle + extent, new(-World), new(World));

    public void PlaceLocally(Vector3 position, Quaternion rotation)
    {
        if (!position.IsFinite() || !(rotation.LengthSquared() is > 0 and < float.PositiveInfinity))
            return;
        (localPosition, localRotation) = (position, Quaternion.Normalize(rotation));
        Change();
    }

    /// <summary>Hangs it on another actor, where it keeps its place in the world.</summary>
    public void MoveTo(SceneActor actor)
    {
        if (Actor != null)
        {
            Actor.Colliders.Remove(this);
            var back = Quaternion.Conjugate(actor.Rotation);
            localPosition = Vector3.Transform(Vector3.Transform(localPosition, Actor.Rotation) + Actor.Position - actor.Position, back);
            localRotation = Quaternion.Normalize(back * Actor.Rotation * localRotation);
        }
        Actor = actor;
        actor.Colliders.Add(this);
        Change();
    }

    public void Change()
    {
        if (!IsStale && Actor != null)
            Actor.Scene.Refresh(this);
    }

    /// <summary>Finds out where it is now.</summary>
    public void Update()
    {
        IsStale = false;
        var position = Actor.Position + Vector3.Transform(localPosition, Actor.Rotation);
        var rotation = Actor.Rotation * localRotation;
        if (Mesh is TriangleMesh triangles)
        {
            frame = new(position, rotation, size);
            frame.Surround(triangles.Tree.Min, triangles.Tree.Max, out middle, out extent);
            return;
        }
        shape = type switch
        {
            ColliderType.Box => ConvexShape.Box(position, rotation, size),
            ColliderType.Sphere => ConvexShape.Sphere(position, MathF.Abs(size.X)),
            ColliderType.Capsule => ConvexShape.Capsule(position, rotation, MathF.Abs(size.X), size.Y),
            _ => ConvexShape.Hull(position, rotation, ((ConvexMesh)Mesh!).Support, size),
        };
        (middle, extent) = (position, shape.Extent);
    }
}
