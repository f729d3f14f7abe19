/*
 * Writes animated values to targets of different types through one form, a Vector4. Find picks
 * either the node's own switch or a public property of a component; for the latter, Maker checks
 * the property by reflection and caches a factory that binds a Member to its owner. Construction
 * records the current value as Rest, so an instance has to be made before clips write to the
 * target. From then on Write unpacks the value and applies it, and does nothing once the target
 * tests false.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace VeltEngine;

/// <summary>A member of a component that clips change: a number, a vector, a colour, a switch. "active" without a component is the object's own switch.</summary>
abstract class AnimatedMember
{
    public const string Active = "active";

    /// <summary>
    /// Null results are kept as well, so a name that can't be animated is not looked up by
    /// reflection again.
    /// </summary>
    static readonly ConcurrentDictionary<(Type, string), Func<VeltObject, AnimatedMember>?> makers = new();

    /// <summary>The value that was there before any clip.</summary>
    public Vector4 Rest { get; protected init; }

    public abstract void Write(in Vector4 value);

    public static AnimatedMember? Find(Scenode node, string component, string member)
    {
        if (component == "")
            return member == Active ? new NodeSwitch(node) : null;
        // Null when the node lacks the component or the property is missing, lacks an accessor or
        // has an unsupported type.
        return node.GetComponent(component) is { } owner ? Maker(owner.GetType(), member)?.Invoke(owner) : null;
    }

    /// <summary>Whether clips can change a member of a class.</summary>
    public static bool Exists(Type component, string member) => Maker(component, member) != null;

    static Func<VeltObject, AnimatedMember>? Maker(Type component, string member) => makers.GetOrAdd((component, member), static key =>
    {
        var property = key.Item1.GetProperty(key.Item2, BindingFlags.Instance | BindingFlags.Public);
        if (property is not { CanRead: true, CanWrite: true } || !IsSupported(property.PropertyType))
            return null;
        // Closed over the class that declares the property, not the component's own, so the setter
        // delegate matches an inherited property too. That class must derive from VeltObject.
        var type = typeof(Member<,>).MakeGenericType(property.DeclaringType!, property.PropertyType);
        return owner => (AnimatedMember)Activator.CreateInstance(type, owner, property)!;
    });

    static bool IsSupported(Type type) =>
        type == typeof(float) || type == typeof(int) || type == typeof(bool) || type == typeof(Vector2) || type == typeof(Vector3) || type == typeof(Vector4) || type == typeof(Color);

    sealed class NodeSwitch : AnimatedMember
    {
        readonly Scenode node;

        public NodeSwitch(Scenode node) => (this.node, Rest) = (node, new(node.ActiveSelf ? 1 : 0, 0, 0, 0));

        public override void Write(in Vector4 value)
        {
            // From 0.5 up counts as on, so a blend of 0.3 switches off. SetActive is called just
            // when the state would change.
            if (node && node.ActiveSelf != value.X >= 0.5f)
                node.SetActive(value.X >= 0.5f);
        }
    }

    sealed class Member<TOwner, T> : AnimatedMember where TOwner : VeltObject where T : unmanaged
    {
        readonly TOwner owner;
        /// <summary>
        /// Open on its instance: the owner is passed at the call, which spares Write the boxing and
        /// reflection of PropertyInfo.SetValue.
        /// </summary>
        readonly Action<TOwner, T> set;

        public Member(TOwner owner, PropertyInfo property)
        {
            this.owner = owner;
            set = property.SetMethod!.CreateDelegate<Action<TOwner, T>>();
            Rest = Pack((T)property.GetValue(owner)!);
        }

        public override void Write(in Vector4 value)
        {
            // The owner may be destroyed while a clip still runs.
            if (owner)
                set(owner, Unpack(value));
        }

        // Vectors and colours are their floats from the first one on.
        static Vector4 Pack(T value)
        {
            // Parts that the type does not fill stay 0: Vector2(3, 4) packs to (3, 4, 0, 0).
            var packed = Vector4.Zero;
            if (typeof(T) == typeof(bool))
                packed.X = Unsafe.As<T, bool>(ref value) ? 1 : 0;
            else if (typeof(T) == typeof(int))
                packed.X = Unsafe.As<T, int>(ref value);
            else
                Unsafe.As<Vector4, T>(ref packed) = value;
            return packed;
        }

        static T Unpack(Vector4 packed)
        {
            if (typeof(T) == typeof(bool))
            {
                var on = packed.X >= 0.5f;
                return Unsafe.As<bool, T>(ref on);
            }
            if (typeof(T) == typeof(int))
            {
                // Blended values are rounded to the nearest whole number, halves to the even one:
                // 2.5 gives 2, 3.5 gives 4.
                var whole = (int)MathF.Round(packed.X);
                return Unsafe.As<int, T>(ref whole);
            }
            // Reads the leading floats as T, which must not be larger than a Vector4; IsSupported
            // limits the types that get here.
            return Unsafe.As<Vector4, T>(ref packed);
        }
    }
}
