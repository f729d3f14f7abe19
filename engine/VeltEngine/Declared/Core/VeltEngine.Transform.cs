/*
 * Position, rotation and scale of a node, together with its place in the parent-child tree.
 * Members named Local are relative to the parent, and their plain counterparts to the world.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public class Transform : Component, IEnumerable<Transform>
{
    public Vector3 LocalPosition { get; set; }
    public Vector3 LocalEulerAngles { get; set; }
    public Vector3 LocalScale { get; set; }
    public Vector3 Position { get; set; }
    public Vector3 EulerAngles { get; set; }
    public Quaternion LocalRotation { get; set; }
    public Quaternion Rotation { get; set; }
    /// <summary>
    /// Has no setter, so size is changed through LocalScale.
    /// </summary>
    public Vector3 LossyScale => throw null!;
    public Vector3 Forward { get; set; }
    public Vector3 Right { get; set; }
    public Vector3 Up { get; set; }
    public Matrix4x4 LocalToWorld => throw null!;
    public Matrix4x4 WorldToLocal => throw null!;
    public bool HasChanged { get; set; }
    /// <summary>
    /// Nullable, so a walk up the tree has to stop at null.
    /// </summary>
    public Transform? Parent => throw null!;
    public Transform Root => throw null!;
    public int ChildCount => throw null!;
    public Transform GetChild(int i) => throw null!;
    /// <summary>
    /// worldStays defaults to true; pass false explicitly when the local values are the ones to
    /// keep.
    /// </summary>
    public void SetParent(Transform? parent, bool worldStays = true) => throw null!;
    public Transform? Find(string path) => throw null!;
    public int SiblingIndex => throw null!;
    public void SetSiblingIndex(int i) => throw null!;
    public void SetAsFirstSibling() => throw null!; public void SetAsLastSibling() => throw null!;
    public bool IsChildOf(Transform t) => throw null!;
    public void SetPositionAndRotation(Vector3 p, Quaternion r) => throw null!;
    public void SetLocalPositionAndRotation(Vector3 p, Quaternion r) => throw null!;
    /// <summary>
    /// Points, directions and vectors have separate methods but share the Vector3 type, so the
    /// compiler cannot catch a call to the wrong one.
    /// </summary>
    public Vector3 TransformPoint(Vector3 p) => throw null!;
    public Vector3 InverseTransformPoint(Vector3 p) => throw null!;
    public Vector3 TransformDirection(Vector3 d) => throw null!;
    public Vector3 InverseTransformDirection(Vector3 d) => throw null!;
    public Vector3 TransformVector(Vector3 v) => throw null!;
    public Vector3 InverseTransformVector(Vector3 v) => throw null!;
    public IEnumerator<Transform> GetEnumerator() => throw null!;
    /// <summary>
    /// Forwards to the typed enumerator, so non-generic callers see the same items.
    /// </summary>
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
