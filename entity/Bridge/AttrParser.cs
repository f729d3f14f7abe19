/*
 * Finds the decoding function for a value type: AttrParser<T> asks the table of the plain class
 * once for each T and keeps the typed delegate, so later records need no lookup.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Decodes the value of a record, for each type of value that has a component.</summary>
public static class AttrParser<T>
{
    /// <summary>
    /// A type that is not in the table fails here, on the first use of AttrParser&lt;T&gt;.
    /// </summary>
    public static readonly Func<Attr, T> Parse = (Func<Attr, T>)AttrParser.OfType(typeof(T));
}

static class AttrParser
{
    /// <summary>
    /// The key is the return type of each function, so no two may return the same type.
    /// </summary>
    static readonly Dictionary<Type, Delegate> parsers = new Delegate[]
    {
        AttrCreator.ParseBool, AttrCreator.ParseInt32, AttrCreator.ParseUint32, AttrCreator.ParseInt64, AttrCreator.ParseUint64,
        AttrCreator.ParseFloat, AttrCreator.ParseDouble, AttrCreator.ParseString,
        static Vector2 (Attr attr) => AttrCreator.ParseMessage(attr, Vector2Processor.Default),
        static Vector3 (Attr attr) => AttrCreator.ParseMessage(attr, Vector3Processor.Default),
        static Vector4 (Attr attr) => AttrCreator.ParseMessage(attr, Vector4Processor.Default),
        static Quaternion (Attr attr) => AttrCreator.ParseMessage(attr, Vector4Processor.Default) is var v ? new(v.X, v.Y, v.Z, v.W) : default,
    }.ToDictionary(parser => parser.Method.ReturnType);

    public static Delegate OfType(Type type) => parsers[type];
}
