using DAraz;
using VeltEngine;
using VeltEngine.Physics;
using ZPhysx;
using ZPhysx.Easy;

namespace Orvex.Physx.Character;

/// <summary>The body of a character that is moved by code: an upright capsule that keeps a small gap to the world. It is no collider.</summary>
public sealed class CharacterCapsule : VeltBehaviour
{
    const int Layers = 32;

    /// <summary>So many times whoever is shut in waits before room is looked for again, which takes long.</summary>
    const int Patience = 10;

    /// <summary>Added to the radius to find out what touches.</summary>
    internal const float OverlapMargin = 0.001f;

    public float height = 2, radius = 0.5f;

    /// <summary>From the position up to the lower end.</summary>
    public float verticalOffset;

    /// <summary>The gap.</summary>
    public float contactOffset = 0.01f;

    /// <summary>What to get out of first when it can't get out of everything.</summary>
    public QueryMask prioritizedOverlap = -1;

    /// <summary>The place is that of the scene object.</summary>
    public bool useTransform = true;

    Vector3 _position;
    Quaternion _rotation;
    CapsuleShapeInfo _shapeInfo;
    QueryMask collisionMask;
    int patience;

    public float Height
    {
        get => height;
        set
        {
            height = MathF.Max(value, 2 * radius);
            RefreshShape();
        }
    }

    public float Radius
    {
        get => radius;
        set
        {
            radius = value;
            Height = height;
        }
    }

    public float VerticalOffset
    {
        get => verticalOffset;
        set
        {
            verticalOffset = value;
            RefreshShape();
        }
    }

    /// <summary>What is no place in the world leaves it where it is.</summary>
    public Vector3 Position
    {
        get => useTransform ? Transform.Position : _position;
        set
        {
            if (!float.IsFinite(value.X + value.Y + value.Z))
                return;
            if (useTransform)
                Transform.Position = value;
            else
                _position = value;
        }
    }

    public Quaternion Rotation
    {
        get => useTransform ? Transform.Rotation : _rotation;
        set
        {
            if (useTransform)
                Transform.Rotation = value;
            else
                _rotation = value;
        }
    }

    public Vector3 UpDirection
    {
        get => Rotation * Vector3.Up;
        set => Rotation = Quaternion.FromToRotation(UpDirection, value) * Rotation;
    }

    public Vector3 Center => Position + Rotation * LocalCenter;
    public Vector3 LowerHemisphereCenter => Position + Rotation * LocalLowerHemisphereCenter;
    public Vector3 UpperHemisphereCenter => Position + Rotation * LocalUpperHemisphereCenter;
    public Vector3 LocalCenter => new(0, verticalOffset + height / 2, 0);
    public Vector3 LocalLowerHemisphereCenter => CapsuleUtils.GetLocalLowerCenter_YAxis(radius, height, LocalCenter);
    public Vector3 LocalUpperHemisphereCenter => CapsuleUtils.GetLocalUpperCenter_YAxis(radius, height, LocalCenter);

    /// <summary>What it collides with, by the layer that its object had when it was made.</summary>
    public QueryMask CollisionMask => collisionMask;

    public ref readonly CapsuleShapeInfo CapsuleShape => ref _shapeInfo;

    public bool CheckOverlap() => CheckOverlap(collisionMask);

    public bool CheckOverlap(in QueryMask layerMask) =>
        OverlapUtils.CheckCapsuleOverlap(LowerHemisphereCenter, UpperHemisphereCenter, radius + OverlapMargin, layerMask);

    /// <summary>Gives how many there was room for.</summary>
    public int CollectOverlaps(Collider?[] overlaps) => CollectOverlaps(overlaps, collisionMask);

    public int CollectOverlaps(Collider?[] overlaps, in QueryMask layerMask) =>
        OverlapUtils.OverlapCapsule(LowerHemisphereCenter, UpperHemisphereCenter, radius + OverlapMargin, overlaps, layerMask);

    /// <summary>Pushes it out of everything, or as far as it gets, but through nothing.</summary>
    public bool TryResolveOverlap()
    {
        Vector3 position = Position;
        Quaternion rotation = Rotation;
        var isFree = OverlapResolver.TryResolveCapsuleOverlap(position, rotation, _shapeInfo, contactOffset, collisionMask, out var suggested);
        if (!isFree && MathUtils.BitAnd(prioritizedOverlap, collisionMask) is var first && !MathUtils.MaskEquals(first, collisionMask))
            OverlapResolver.TryResolveCapsuleOverlap(position, rotation, _shapeInfo, contactOffset, first, out suggested);
        if (isFree && suggested.Equals(position))
            return true;
        var isOpen = OverlapResolver.IsOpen(position, suggested, rotation, _shapeInfo, collisionMask);
        if (!(isFree && isOpen) && --patience < 0)
        {
            patience = Patience;
            if (OverlapResolver.TryFindRoom(position, rotation, _shapeInfo, contactOffset, collisionMask, out var room))
                (suggested, isFree, isOpen, patience) = (room, true, true, 0);
        }
        if (isOpen)
            Position = suggested;
        return isFree && isOpen;
    }

    protected override void Awake()
    {
        if (!(Transform.LossyScale - Vector3.One is var scale && MathF.Max(MathF.Abs(scale.X), MathF.Max(MathF.Abs(scale.Y), MathF.Abs(scale.Z))) < 1e-5f))
            ZDebug.LogWarning("CharacterCapsule: Object scale is not (1, 1, 1).");
        RefreshShape();
        collisionMask = GetCollisionMask(Scenode.Layer);
    }

    /// <summary>All layers that things on the given one don't pass through.</summary>
    static QueryMask GetCollisionMask(int layer)
    {
        var mask = 0;
        for (var i = 0; i < Layers; i++)
            if (!PhysicsSettings.GetIgnoreLayerCollision(layer, i))
                mask |= 1 << i;
        return mask;
    }

    void RefreshShape() => _shapeInfo = new() { Radius = radius, Height = height, Center = LocalCenter };
}
