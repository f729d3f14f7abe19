/*
 * Reads and writes a vector or rotation whose parts are separate float attributes. sPackDic_
 * names, for each pack, the value type and the attributes that make it up; TryFind looks the pack
 * up and checks the type before GetAttr or SetAttr touches the collection. Rotations pass through
 * Euler degrees in both directions.
 */
using System.Diagnostics.CodeAnalysis;
using DAraz;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Attributes that are the parts of one value: of a vector, or of a rotation as degrees about x, y and z.</summary>
public static class AttrPack
{
    /// <summary>
    /// The order of PackAttrs matters: the member at index 0 holds x, 1 holds y and 2 holds z.
    /// </summary>
    internal readonly record struct AttrPackStruct(Type ValueType, params EAttrType[] PackAttrs);

    internal static readonly Dictionary<EAttrPackType, AttrPackStruct> sPackDic_ = [];

    public static T GetAttr<T>(ZAttrCollection? attrs, EAttrPackType attrPackType)
    {
        if (!TryFind<T>(attrs, attrPackType, out var members))
            return default!;
        var parts = default(Vector3);
        // With a wrong number of members nothing is read and the parts stay 0, which yields a zero
        // vector or Euler(0, 0, 0). Unlike SetAttr, this logs nothing.
        if (members.Length == CountOf<T>())
            for (var i = 0; i < members.Length; i++)
                parts[i] = attrs!.GetAttr<float>(ZAttrCreator.ToIndex(members[i]));
        // The detour through object is needed because a generic T cannot be cast from a concrete
        // struct directly.
        if (typeof(T) == typeof(Vector2))
            return (T)(object)new Vector2(parts.X, parts.Y);
        return typeof(T) == typeof(Quaternion) ? (T)(object)Quaternion.Euler(parts) : (T)(object)parts;
    }

    /// <param name="ignoreCompare">writes the parts that are the same already, too</param>
    public static void SetAttr<T>(ZAttrCollection? attrs, EAttrPackType attrPackType, T value, bool ignoreCompare = false)
    {
        if (!TryFind<T>(attrs, attrPackType, out var members))
            return;
        if (members.Length != CountOf<T>())
        {
            ZDebug.LogError("AttrPack value type:{0} is not define or AttrType array invalid!!", typeof(T));
            return;
        }
        var parts = value switch
        {
            Vector2 plane => new(plane.X, plane.Y),
            Quaternion rotation => rotation.EulerAngles,
            _ => (Vector3)(object)value!,
        };
        // A rotation of 90 degrees about y is written as 0, 90, 0 to its three members; a Vector2
        // has two members, so its padded z is not written.
        for (var i = 0; i < members.Length; i++)
            attrs!.SetAttr(ZAttrCreator.ToIndex(members[i]), parts[i], ignoreCompare);
    }

    /// <summary>
    /// A quaternion counts 3, not 4, because it is stored as degrees.
    /// </summary>
    static int CountOf<T>() => typeof(T) == typeof(Vector2) ? 2 : 3;

    /// <summary>
    /// Fails with a logged error and null members if the collection is null, the pack is unknown or
    /// T is not exactly the registered type.
    /// </summary>
    static bool TryFind<T>(ZAttrCollection? attrs, EAttrPackType attrPackType, [NotNullWhen(true)] out EAttrType[]? members)
    {
        members = null;
        if (attrs == null)
            ZDebug.LogError("attrs_ is null, should not be here!!");
        else if (!sPackDic_.TryGetValue(attrPackType, out var pack))
            ZDebug.LogError("attrPackType:{0} is not define!!", attrPackType);
        else if (pack.ValueType != typeof(T))
            ZDebug.LogError("attrPackType:{0}(type:{1} is not type:{2})", attrPackType, pack.ValueType, typeof(T));
        else
            members = pack.PackAttrs;
        return members != null;
    }
}
