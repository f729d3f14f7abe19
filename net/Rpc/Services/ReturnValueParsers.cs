/*
 * Maps each supported value type to the delegate that reads it from a ParseContext.
 * ReturnValueWrapper asks For once per T, in a static initializer, and casts the result to its own
 * ParseDelegate.
 */
using Zproto;

namespace Quilmet.ZRpc;

/// <summary>How the values of replies are read.</summary>
static class ReturnValueParsers
{
    /// <summary>
    /// Key and delegate must name the same T, or the wrapper's cast fails at run time; the value
    /// type Delegate hides a mismatch from the compiler.
    /// </summary>
    static readonly Dictionary<Type, Delegate> All = new()
    {
        [typeof(int)] = new ReturnValueWrapper<int>.ParseDelegate(static (ref ParseContext input) => input.ReadInt32()),
        [typeof(uint)] = new ReturnValueWrapper<uint>.ParseDelegate(static (ref ParseContext input) => input.ReadUInt32()),
        [typeof(long)] = new ReturnValueWrapper<long>.ParseDelegate(static (ref ParseContext input) => input.ReadInt64()),
        [typeof(ulong)] = new ReturnValueWrapper<ulong>.ParseDelegate(static (ref ParseContext input) => input.ReadUInt64()),
        [typeof(float)] = new ReturnValueWrapper<float>.ParseDelegate(static (ref ParseContext input) => input.ReadFloat()),
        [typeof(double)] = new ReturnValueWrapper<double>.ParseDelegate(static (ref ParseContext input) => input.ReadDouble()),
        [typeof(bool)] = new ReturnValueWrapper<bool>.ParseDelegate(static (ref ParseContext input) => input.ReadBool()),
        [typeof(string)] = new ReturnValueWrapper<string>.ParseDelegate(static (ref ParseContext input) => input.ReadString()),
    };

    /// <summary>
    /// Throws KeyNotFoundException for an unlisted type, which the wrapper's user sees inside a
    /// TypeInitializationException.
    /// </summary>
    public static Delegate For(Type type) => All[type];
}
