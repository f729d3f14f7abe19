/*
 * Builds one convex collider for a stretch of a zone's edge and passes its trigger events on to
 * the zone. SetConvexCollider makes either a trigger on a body of its own, with this object
 * listening, or a solid shape on the shared static body, and enters it in a static map from
 * collider id to piece. The owner must call Dispose when it discards a piece, or the map entry and
 * the collider stay.
 */
using System.Diagnostics.CodeAnalysis;
using Orvex.Utility;
using ZPhysx;
using ZPhysx.Easy;
using ZPhysx.Velt;

namespace Orvex.ZGame;

/// <summary>A piece of a zone: a band along one edge of its outline. It lets the player through and tells the zone, or it is a wall.</summary>
public sealed class SubWallTrigger(ZoneLogicTrigger triggerParent, Vector3 position, Quaternion rotation) : ITriggerEnterListener, ITriggerExitListener, IDisposable
{
    static readonly Dictionary<ulong, SubWallTrigger> collider2SubWallTrigger_ = [];

    RigidBody? body;
    Collider? collider;

    public ZoneLogicTrigger TriggerParent => triggerParent;

    public Vector3 Position => position;

    public Vector3 Forward => rotation * Vector3.Forward;

    public static bool TryGetAttachedSubWallTrigger(Collider? collider, [NotNullWhen(true)] out SubWallTrigger? piece)
    {
        piece = null;
        return collider is { IsValid: true } && collider2SubWallTrigger_.TryGetValue(collider.ObjectId, out piece);
    }

    /// <param name="foot">the corners of its ground, in the world</param>
    /// <param name="top">from there to its upper end</param>
    public void SetConvexCollider(ReadOnlySpan<Vector3> foot, Vector3 top, int layer, bool isTrigger)
    {
        // Lower corners fill the first half and upper ones the second: with a foot of 4, corner 1
        // has its top at index 5. They are local because position and rotation are applied again
        // when the shape is placed.
        var corners = new Vector3[foot.Length * 2];
        for (var i = 0; i < foot.Length; i++)
            (corners[i], corners[i + foot.Length]) = (ToLocal(foot[i]), ToLocal(foot[i] + top));
        if (PhysxContext.GetOrCreateDefaultRigidStatic() is not { } ground || PhysxContext.CookieConvexMesh(corners) is not { } mesh)
            return;
        if (isTrigger)
        {
            // The body carries position and rotation here, so its collider is added without an
            // offset; a wall's collider carries them itself.
            if ((body = PhysxExt.CreateRigidBody(PhysxContext.DefaultScene!, position, rotation, true)) == null)
                return;
            collider = body.AddConvexCollider(mesh, Vector3.One, Vector3.Zero, Quaternion.Identity, layer, layer, true);
            PhysxExt.ListenTriggerEnter(body, this);
            PhysxExt.ListenTriggerExit(body, this);
        }
        else
            collider = ground.AddConvexCollider(mesh, Vector3.One, position, rotation, layer, layer, false);
        if (collider == null)
            return;
        collider.ReceiveRemoveCallback();
        collider2SubWallTrigger_[collider.ObjectId] = this;
    }

    public void OnZTriggerEnter(Collider other) => Tell(other, true);

    public void OnZTriggerExit(Collider other) => Tell(other, false);

    public void Dispose()
    {
        // The map entry goes first, while the collider still tells its id. A wall has no body to
        // destroy, since its collider sits on the shared one, which must stay.
        if (collider is { IsValid: true })
        {
            collider2SubWallTrigger_.Remove(collider.ObjectId);
            collider.Remove();
        }
        if (body is { IsValid: true })
            body.Destroy();
        (collider, body) = (null, null);
    }

    void Tell(Collider other, bool isEnter)
    {
        if (triggerParent)
            triggerParent.OnPiece(this, isEnter, other);
    }

    /// <summary>
    /// Undoes the placement: without rotation and with position (10, 0, 0), the point (12, 0, 0)
    /// becomes (2, 0, 0).
    /// </summary>
    Vector3 ToLocal(Vector3 point) => Quaternion.Inverse(rotation) * (point - position);
}
