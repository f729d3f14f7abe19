using VeltEngine;

namespace HalvorEditor;

/// <summary>Tells where its object is moved and how it is turned.</summary>
public sealed class LeveEditorDragHelper : VeltBehaviour
{
    // What is nearer to each other is the same rotation.
    const float SameRotation = 0.999999f;

    public Action<Vector3>? OnDragPos;
    public Action<Quaternion>? OnDragRot;

    Vector3 lastPos_;
    Quaternion lastRot_;

    protected override void Update()
    {
        var (position, rotation) = (Transform.Position, Transform.Rotation);
        if (Vector3.Distance(position, lastPos_) > float.Epsilon)
        {
            lastPos_ = position;
            OnDragPos?.Invoke(position);
        }
        if (MathF.Abs(Quaternion.Dot(rotation, lastRot_)) > SameRotation)
            return;
        lastRot_ = rotation;
        OnDragRot?.Invoke(rotation);
    }
}
