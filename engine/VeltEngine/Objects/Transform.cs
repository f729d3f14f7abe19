namespace VeltEngine;

/// <summary>
/// Place, turn and size of a scene object, relative to its parent. The world matrix is made when somebody asks for it.
/// </summary>
public partial class Transform : Component
{
    [SerializeField] Vector3 localPosition_;
    [SerializeField] Quaternion localRotation_ = Quaternion.Identity;
    [SerializeField] Vector3 localScale_ = Vector3.One;

    // Below a stale matrix all are stale, and whatever is stale counts as changed. So marking stops at the first stale one.
    bool isStale = true, hasChanged = true;
    Matrix4x4 world;

    public Vector3 LocalPosition
    {
        get => localPosition_;
        set
        {
            localPosition_ = value;
            if (!isStale)
                MarkStale();
            LocalPositionChanged();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation_;
        set
        {
            localRotation_ = value;
            if (!isStale)
                MarkStale();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale_;
        set
        {
            localScale_ = value;
            if (!isStale)
                MarkStale();
        }
    }

    public Vector3 LocalEulerAngles { get => localRotation_.EulerAngles; set => LocalRotation = Quaternion.Euler(value); }

    public Vector3 Position
    {
        get
        {
            if (parent is null)
                return localPosition_;
            ref readonly var m = ref WorldMatrix;
            return new(m.M03, m.M13, m.M23);
        }
        set => LocalPosition = parent is null ? value : parent.InverseTransformPoint(value);
    }

    public Quaternion Rotation
    {
        get
        {
            var rotation = localRotation_;
            for (var at = parent; at is not null; at = at.parent)
                rotation = at.localRotation_ * rotation;
            return rotation;
        }
        set => LocalRotation = parent is null ? value : Quaternion.Inverse(parent.Rotation) * value;
    }

    public Vector3 EulerAngles { get => Rotation.EulerAngles; set => Rotation = Quaternion.Euler(value); }

    /// <summary>The size in the world along the own axes; an approximation below parents that are turned and stretched unevenly.</summary>
    public Vector3 LossyScale
    {
        get
        {
            if (parent is null)
                return localScale_;
            ref readonly var m = ref WorldMatrix;
            var back = Quaternion.Inverse(Rotation);
            return new(
                (back * new Vector3(m.M00, m.M10, m.M20)).X,
                (back * new Vector3(m.M01, m.M11, m.M21)).Y,
                (back * new Vector3(m.M02, m.M12, m.M22)).Z);
        }
    }

    public Vector3 Forward { get => Rotation * Vector3.Forward; set => Rotation = Quaternion.LookRotation(value); }
    public Vector3 Right { get => Rotation * Vector3.Right; set => Rotation = Quaternion.FromToRotation(Vector3.Right, value); }
    public Vector3 Up { get => Rotation * Vector3.Up; set => Rotation = Quaternion.FromToRotation(Vector3.Up, value); }

    public Matrix4x4 LocalToWorld => WorldMatrix;
    public Matrix4x4 WorldToLocal => WorldMatrix.Inverse;

    /// <summary>Set by any change of the world pose, also through a parent; cleared by whoever reads it.</summary>
    public bool HasChanged
    {
        get => hasChanged;
        set
        {
            if (!value && isStale)
                UpdateWorld();
            hasChanged = value;
        }
    }

    public void SetPositionAndRotation(Vector3 p, Quaternion r)
    {
        Rotation = r;
        Position = p;
    }

    public void SetLocalPositionAndRotation(Vector3 p, Quaternion r)
    {
        localRotation_ = r;
        LocalPosition = p;
    }

    public Vector3 TransformPoint(Vector3 p) => WorldMatrix.MultiplyPoint3x4(p);
    public Vector3 InverseTransformPoint(Vector3 p) => WorldToLocal.MultiplyPoint3x4(p);

    /// <summary>Turns only: the length stays.</summary>
    public Vector3 TransformDirection(Vector3 d) => Rotation * d;

    /// <summary>For rectangles, which keep the position in another form too.</summary>
    private protected virtual void LocalPositionChanged() { }

    internal virtual void CopyPose(Transform from)
    {
        localPosition_ = from.localPosition_;
        localRotation_ = from.localRotation_;
        localScale_ = from.localScale_;
        MarkStale();
    }
}
