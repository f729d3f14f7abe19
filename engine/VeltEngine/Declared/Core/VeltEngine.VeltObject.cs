/*
 * Forms the root of engine objects, giving them a name, flags, an instance id and identity-based
 * equality. Static methods cover cloning, destroying and finding objects by type.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public abstract class VeltObject
{
    public string Name { get; set; } = "";
    public int HideFlags { get; set; }   // 52: never saved
    public int InstanceId => throw null!;
    /// <summary>
    /// Compares references only, so two objects with equal names differ, and a non-null reference
    /// never equals null.
    /// </summary>
    public static bool operator ==(VeltObject? a, VeltObject? b) => ReferenceEquals(a, b); public static bool operator !=(VeltObject? a, VeltObject? b) => !ReferenceEquals(a, b);
    /// <summary>
    /// True means only that the reference is not null; no other state is consulted.
    /// </summary>
    public static implicit operator bool(VeltObject? o) => o is not null;
    /// <summary>
    /// The hash comes from identity to agree with Equals, so changing Name does not lose an object
    /// used as a dictionary key.
    /// </summary>
    public override bool Equals(object? o) => ReferenceEquals(this, o); public override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(this);
    public static void Destroy(VeltObject? o, float delay = 0) => throw null!;
    public static void DestroyImmediate(VeltObject? o) => throw null!;
    public static void DontDestroyOnLoad(VeltObject o) => throw null!;
    public static T Instantiate<T>(T original, Transform? parent = null, bool worldStays = false) where T : VeltObject => throw null!;
    public static T Instantiate<T>(T original, Vector3 pos, Quaternion rot, Transform? parent = null) where T : VeltObject => throw null!;
    public static InstantiateOperation InstantiateAsync(Scenode original, Transform? parent, Vector3? pos = null, Quaternion? rot = null) => throw null!;
    public static T? FindFirst<T>() where T : class => throw null!;
    public static T[] FindAll<T>(bool includeInactive = false) where T : class => throw null!;
    /// <summary>
    /// Does nothing at this level; being internal, it is not a hook for ordinary code in other
    /// assemblies.
    /// </summary>
    internal virtual void Release() { }
}
