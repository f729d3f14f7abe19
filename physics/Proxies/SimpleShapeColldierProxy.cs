/*
 * Stores the centre offset of a simple shape, hands it to the base class as AdditivePosition, and
 * calls SyncPose only when the offset really changes.
 */
using VeltEngine;

namespace ZPhysx.Velt;

public abstract class SimpleShapeColldierProxy : BasicShapeColliderProxy
{
    [SerializeField] Vector3 center_;

    /// <summary>In the space of the scene object.</summary>
    public Vector3 Center
    {
        get => center_;
        set
        {
            if (center_ == value)
                return;
            center_ = value;
            SyncPose();
        }
    }

    public override Vector3 AdditivePosition => center_;
}
