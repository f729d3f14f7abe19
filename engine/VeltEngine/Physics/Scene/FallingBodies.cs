/*
 * Moves the actors that fall with a Jitter2 World, which holds bodies but no shapes. Step copies
 * each actor's state into its body, looks for contacts through the scene's own ColliderTree,
 * registers them with the world, lets it step and writes the outcome back to the actors. Since the
 * tree supplies the neighbours, it has to be up to date before Step. The dictionary falls ties an
 * actor to its body from its first step until Remove.
 */
using Jitter2;
using Jitter2.Collision;
using Jitter2.Dynamics;
using Jitter2.LinearMath;
using ZPhysx;

namespace VeltEngine.Physics;

using Quaternion = System.Numerics.Quaternion;
using Vector3 = System.Numerics.Vector3;

/// <summary>
/// Bodies that no code moves: they fall, roll and push each other until they rest. All else only stands in their way.
/// The actors say where each of them is and how it moves; here it is found out how that goes on.
/// </summary>
sealed class FallingBodies(ColliderTree tree, SceneOptions? options) : IDisposable
{
    /// <summary>Whoever moved an actor moved it farther than this, in metres.</summary>
    const float Moved = 1e-4f;

    /// <summary>Bodies touch triangles on the side on which their middles are.</summary>
    const float Sideways = 0.05f;

    /// <summary>
    /// Middle is the centre of the body in the actor's frame; the body's position is the actor's
    /// plus Middle turned by its rotation.
    /// </summary>
    readonly record struct Fall(RigidBody Body, Vector3 Middle);

    readonly World world = new() { Gravity = (options?.Gravity ?? new(0, -9.81f, 0)).Fast().Jitter() };
    readonly Dictionary<SceneActor, Fall> falls = [];

    public void Step(IReadOnlyList<SceneActor> actors, float deltaTime)
    {
        // An actor that stops falling, for instance by becoming kinematic, loses its body here and
        // gets a new one when it falls again. For one without a body Remove does nothing.
        foreach (var actor in actors)
            if (!Falls(actor))
                Remove(actor);
            else
                Prepare(actor, falls.TryGetValue(actor, out var fall) ? fall : Add(actor), deltaTime);
        // Zero, negative and NaN times end here, after the bodies took over the actors' state.
        if (falls.Count == 0 || !(deltaTime > 0))
            return;
        // Only active bodies look for contacts; Meet makes up for resting ones that an active body
        // touches.
        foreach (var (actor, fall) in falls)
            if (fall.Body.IsActive)
                foreach (var collider in actor.Colliders)
                    if (collider is { IsActive: true, IsTrigger: false, IsPlaced: true, Mesh: not TriangleMesh })
                    {
                        var search = new Search(this, collider, fall.Body);
                        tree.Query((collider.Min + collider.Max) / 2, (collider.Max - collider.Min) / 2, ref search);
                    }
        // With false the world does its work on this thread.
        world.Step(deltaTime, false);
        foreach (var (actor, (body, middle)) in falls)
        {
            // A resting body leaves its actor's place untouched. Otherwise the turned middle is
            // taken off again: a body at height 5 with its middle at 1 above the actor, unturned,
            // puts the actor at 4.
            if (body.IsActive)
            {
                Quaternion rotation = new(body.Orientation.X, body.Orientation.Y, body.Orientation.Z, body.Orientation.W);
                actor.Place(body.Position.Fast() - Vector3.Transform(middle, rotation), rotation);
            }
            (actor.Velocity, actor.AngularVelocity, actor.IsSleeping) = (body.Velocity.Fast(), body.AngularVelocity.Fast(), !body.IsActive);
        }
    }

    public void Remove(SceneActor actor)
    {
        if (falls.Remove(actor, out var fall))
            world.Remove(fall.Body);
    }

    public void Dispose() => world.Dispose();

    static bool Falls(SceneActor actor) => !actor.IsKinematic && actor.IsEnabled && (actor.Flags & RigidActorFlag.eDISABLE_SIMULATION) == 0;

    /// <summary>Its weight is spread like that of a box around it.</summary>
    Fall Add(SceneActor actor)
    {
        // Starts inside out, so that the first collider sets both corners. Without a solid
        // collider min stays infinite, and a cube of one metre around the actor is taken instead.
        Vector3 min = new(float.PositiveInfinity), max = -min;
        foreach (var collider in actor.Colliders)
            if (!collider.IsTrigger)
                (min, max) = (Vector3.Min(min, collider.Min), Vector3.Max(max, collider.Max));
        if (!min.IsFinite())
            (min, max) = (actor.Position - new Vector3(0.5f), actor.Position + new Vector3(0.5f));
        var size = max - min;
        // Inertia of a solid box: mass / 12 times the sum of the other two squared edges. A mass
        // of 12 and edges 1, 2, 3 give squares 1, 4, 9 and the diagonal 13, 10, 5.
        var squares = size * size * (actor.Mass / 12);
        var body = world.CreateRigidBody();
        body.SetMassInertia(JSymmetricMatrix.CreateScale(squares.Y + squares.Z, squares.X + squares.Z, squares.X + squares.Y), actor.Mass);
        // The conjugate turns the offset from world axes back into the actor's frame, so it stays
        // valid as the actor turns.
        var fall = new Fall(body, Vector3.Transform((min + max) / 2 - actor.Position, Quaternion.Conjugate(actor.Rotation)));
        falls.Add(actor, fall);
        return fall;
    }

    /// <summary>
    /// The actor's state wins over the body's, so changes made between steps take effect. The
    /// world's own results come back nearly unchanged and are mostly not written again.
    /// </summary>
    void Prepare(SceneActor actor, in Fall fall, float deltaTime)
    {
        var body = fall.Body;
        var place = actor.Position + Vector3.Transform(fall.Middle, actor.Rotation);
        var turn = actor.Rotation.Jitter();
        // A quaternion and its negative are the same turn, hence the absolute value. A dot product
        // below 0.9999 means a turn of more than about 1.6 degrees.
        if (Vector3.Distance(place, body.Position.Fast()) > Moved || MathF.Abs(Quaternion.Dot(actor.Rotation, new(body.Orientation.X, body.Orientation.Y, body.Orientation.Z, body.Orientation.W))) < 1 - Moved)
            (body.Position, body.Orientation) = (place.Jitter(), turn);
        if (body.Velocity.Fast() != actor.Velocity)
            body.Velocity = actor.Velocity.Jitter();
        if (body.AngularVelocity.Fast() != actor.AngularVelocity)
            body.AngularVelocity = actor.AngularVelocity.Jitter();
        body.AffectedByGravity = (actor.Flags & RigidActorFlag.eDISABLE_GRAVITY) == 0;
        // Damping times the step gives the share for this step: 0.5 over 0.02 seconds gives 0.01.
        // The clamp keeps long steps from taking more than everything.
        body.Damping = (Math.Clamp(actor.LinearDamping * deltaTime, 0, 1), Math.Clamp(actor.AngularDamping * deltaTime, 0, 1));
        // Locks list what is forbidden and AllowedMotion what is free, so the bits are inverted.
        // The cast needs both enums to use the same bit for the same axis.
        var free = (MotionAxes)(~(int)actor.Locks & (int)RigidDynamicLockFlag.LockAll);
        if (body.AllowedMotion != free)
            body.AllowedMotion = free;
        // Being equal means that they disagree: an active body with a sleeping actor, or the
        // reverse.
        if (body.IsActive == actor.IsSleeping)
            body.SetActivationState(!actor.IsSleeping);
    }

    /// <summary>
    /// Two active bodies find each other twice, so only the one with the lower handle registers the
    /// contact. If that one rests it doesn't search, and the other registers it with the arguments
    /// swapped. With handles 3 and 8, the pair is given as 3, 8 either way. Whatever has no body
    /// here is met as NullBody, which doesn't give way.
    /// </summary>
    void Meet(SceneCollider mover, RigidBody body, SceneCollider other)
    {
        if (other.Actor == mover.Actor || other.IsTrigger || !other.IsActive
            || options != null && !options.Collisions[mover.SimulationGroup % SceneOptions.Groups].Contains(other.SimulationGroup))
            return;
        if (other.Mesh is TriangleMesh triangles)
        {
            var search = new Triangles(this, mover, body, other);
            // The tree of triangles is in the mesh's own frame, so the mover's box is brought
            // there.
            Vector3 middle = other.Frame.ToMesh(mover.Shape.Position), extent = other.Frame.ExtentOf(mover.Shape);
            triangles.Tree.Query(middle - extent, middle + extent, ref search);
        }
        else if (!falls.TryGetValue(other.Actor, out var fall))
            Touch(mover.Shape, other.Shape, body, world.NullBody, mover.Handle, other.Handle, default);
        else if (mover.Handle < other.Handle)
            Touch(mover.Shape, other.Shape, body, fall.Body, mover.Handle, other.Handle, default);
        else if (!fall.Body.IsActive)
            Touch(other.Shape, mover.Shape, fall.Body, body, other.Handle, mover.Handle, default);
    }

    /// <param name="front">of a triangle, towards the first body</param>
    void Touch(in ConvexShape first, in ConvexShape second, RigidBody body, RigidBody other, ulong id, ulong otherId, Vector3 front)
    {
        // Relative to the first: far from the world's middle floats are too coarse.
        var at = (second.Position - first.Position).Jitter();
        JQuaternion turn = first.Rotation.Jitter(), otherTurn = second.Rotation.Jitter();
        // The normal points from the first body to the second, so against front for a proper hit
        // on a face. Normals that lean more than about 87 degrees from that are dropped, such as
        // those from the rim of a triangle. Without a triangle front is zero and this test is left
        // out.
        if (!NarrowPhase.MprEpa(first, second, turn, otherTurn, default, at, out var point, out var otherPoint, out var normal, out _)
            || front != default && -Vector3.Dot(normal.Fast(), front) < Sideways)
            return;
        var points = new CollisionManifold();
        points.BuildManifold(first, second, turn, otherTurn, default, at, point, otherPoint, normal);
        // The manifold is relative to the first shape; adding its position gives world points.
        var from = first.Position.Jitter();
        for (var i = 0; i < points.Count; i++)
            world.RegisterContact(id, otherId, body, other, points.ManifoldA[i] + from, points.ManifoldB[i] + from, normal);
    }

    readonly struct Search(FallingBodies owner, SceneCollider mover, RigidBody body) : IColliderVisitor
    {
        /// <summary>
        /// Never negative, so Query goes through all neighbours.
        /// </summary>
        public float Reach => 0;

        public void Visit(SceneCollider collider) => owner.Meet(mover, body, collider);
    }

    readonly struct Triangles(FallingBodies owner, SceneCollider mover, RigidBody body, SceneCollider mesh) : ITriangleVisitor
    {
        public float Reach => 0;

        public void Visit(int triangle)
        {
            mesh.Frame.Corners(((TriangleMesh)mesh.Mesh!).Tree, triangle, default, out var a, out var b, out var c);
            // A triangle without area has no direction to push in and is passed over.
            if (Vector3.Cross(b - a, c - a).Direction() is not { } front)
                return;
            // The order of the corners doesn't matter: front is turned to the side of the mover's
            // middle, so both sides of a triangle hold.
            if (Vector3.Dot(front, mover.Shape.Position - a) < 0)
                front = -front;
            // The triangle's number goes into the id, so that contacts with neighbouring triangles
            // of one mesh are kept apart.
            owner.Touch(mover.Shape, ConvexShape.Triangle(a, b, c), body, owner.world.NullBody, mover.Handle, ~(mesh.Handle * 0x9E3779B97F4A7C15 + (ulong)triangle), front);
        }
    }
}
