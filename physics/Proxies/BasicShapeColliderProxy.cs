/*
 * Keeps the trigger setting in a serialized field and passes a change on only to a collider that
 * exists; one made later reads IsTrigger in Create.
 */
using VeltEngine;

namespace ZPhysx.Velt;

/// <summary>A collider that may be a trigger.</summary>
public abstract class BasicShapeColliderProxy : ColliderProxy
{
    [SerializeField] bool isTrigger_;

    public bool IsTrigger
    {
        get => isTrigger_;
        set
        {
            if (isTrigger_ == value)
                return;
            isTrigger_ = value;
            GetColliderAllowNull()?.IsTrigger = value;
        }
    }
}
