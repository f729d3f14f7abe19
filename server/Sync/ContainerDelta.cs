/*
 * Encodes the difference between two protobuf messages as little-endian items, each followed by a
 * tag. Between starts at the root; Object frames a message and gives each synced field to Member,
 * which skips what is unchanged and sends the rest to Map, List, Object or Value. Nested messages
 * come back to Object, so the format is recursive. All writes end in Item and go to one stream,
 * whose position Object moves back to fill in sizes.
 */
using System.Buffers.Binary;
using System.Collections;
using System.Text;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Zschema;

namespace VexorServer.Sync;

/// <summary>
/// Writes what changed between two states of a synchronized message, for clients that hold the older one.
/// Objects that are there stay there: a delta can fill a nested message, but not take it away.
/// </summary>
public sealed class ContainerDelta
{
    const int Begin = -2, End = -3;
    const uint Tag = 0xDEADBEEF;

    readonly MemoryStream bytes = new();

    public static byte[] Between(IMessage? before, IMessage after)
    {
        var delta = new ContainerDelta();
        delta.Object(before, after);
        return delta.bytes.ToArray();
    }

    /// <summary>
    /// The size is known only after the fields, so a 0 holds its place. One changed int32 field
    /// gives Begin, 16, number, value, End: the number and the value take 8 bytes each with their
    /// tags. An object without changes is just Begin and End, with End in the place of the size.
    /// </summary>
    void Object(IMessage? before, IMessage after)
    {
        Word(Begin);
        var sizeAt = bytes.Position;
        Word(0);
        var start = bytes.Position;
        foreach (var field in after.Descriptor.Fields.InFieldNumberOrder())
            if (field.GetOptions()?.GetExtension(OptionsExtensions.NotSynced) != true)
                Member(field, before == null ? null : field.Accessor.GetValue(before), field.Accessor.GetValue(after));
        var end = bytes.Position;
        bytes.Position = sizeAt;
        Word(end == start ? End : (int)(end - start));
        bytes.Position = end;
        if (end != start)
            Word(End);
    }

    /// <summary>
    /// Without an older state, default values are skipped; with one, a change from 5 to 0 is
    /// written as 0. A nested message that has become null is compared as an empty one, so its
    /// fields go back to their defaults on the client.
    /// </summary>
    void Member(FieldDescriptor field, object? before, object? after)
    {
        if (Equals(before, after) || before == null && IsEmpty(after))
            return;
        Word(field.FieldNumber);
        if (field.IsMap)
            Map(field, (IDictionary?)before, (IDictionary)after!);
        else if (field.IsRepeated)
            List(field, (IList)after!);
        else if (field.FieldType == FieldType.Message)
            // A value travels whole.
            Object(IsValue(field.MessageType) ? null : (IMessage?)before, (IMessage?)after ?? field.MessageType.Parser.ParseFrom([]));
        else
            Value(field, after!);
    }

    /// <summary>
    /// Three counts come first, then the entries in the same order, removed ones as keys alone.
    /// From {1: a, 2: b} to {2: c, 3: d} it writes 1, 1, 1, then 3 d, then 1, then 2 c.
    /// </summary>
    void Map(FieldDescriptor field, IDictionary? before, IDictionary after)
    {
        var types = field.MessageType.Fields.InFieldNumberOrder();
        var added = Keys(after).Where(key => before?.Contains(key) != true).ToList();
        var removed = Keys(before).Where(key => !after.Contains(key)).ToList();
        var updated = Keys(after).Where(key => before?.Contains(key) == true && !Equals(before[key], after[key])).ToList();
        Word(added.Count);
        Word(removed.Count);
        Word(updated.Count);
        foreach (var key in added)
            Entry(key, null);
        foreach (var key in removed)
            Value(types[0], key);
        foreach (var key in updated)
            Entry(key, before![key]);

        // For an updated message, held is the older value, so only its changes are written; an
        // added one has null and is written against nothing.
        void Entry(object key, object? held)
        {
            Value(types[0], key);
            if (types[1].FieldType == FieldType.Message)
                Object((IMessage?)held, (IMessage)after[key]!);
            else
                Value(types[1], after[key]!);
        }
    }

    /// <summary>
    /// Lists have no delta of their own: one changed element sends all of them again, each message
    /// against nothing.
    /// </summary>
    void List(FieldDescriptor field, IList elements)
    {
        Word(elements.Count);
        foreach (var element in elements)
        {
            if (element is IMessage message)
                Object(null, message);
            else
                Value(field, element!);
        }
    }

    void Value(FieldDescriptor field, object value)
    {
        switch (value)
        {
            case bool flag:
                Item([flag ? (byte)1 : (byte)0]);
                break;
            case uint number:
                Word((int)number);
                break;
            case long number:
                Long(number);
                break;
            case ulong number:
                Long((long)number);
                break;
            case float number:
                Word(BitConverter.SingleToInt32Bits(number));
                break;
            // The length counts UTF-8 bytes, not characters, and is an item with its own tag: "ab"
            // takes 8 + 2 + 4 = 14 bytes.
            case string text:
                var utf8 = Encoding.UTF8.GetBytes(text);
                Word(utf8.Length);
                Item(utf8);
                break;
            // A boxed enumeration does not match int in the pattern, but can be unboxed to it by
            // the cast.
            default:
                // int32 and enumerations
                Word(value is int plain ? plain : (int)value);
                break;
        }
    }

    void Long(long number)
    {
        Span<byte> item = stackalloc byte[8];
        BinaryPrimitives.WriteInt64LittleEndian(item, number);
        Item(item);
    }

    void Word(int number)
    {
        Span<byte> item = stackalloc byte[4];
        BinaryPrimitives.WriteInt32LittleEndian(item, number);
        Item(item);
    }

    void Item(ReadOnlySpan<byte> value)
    {
        Span<byte> tag = stackalloc byte[4];
        BinaryPrimitives.WriteUInt32LittleEndian(tag, Tag);
        bytes.Write(value);
        bytes.Write(tag);
    }

    static IEnumerable<object> Keys(IDictionary? map) => map == null ? [] : map.Keys.Cast<object>();

    static bool IsValue(MessageDescriptor message) => message.GetOptions()?.GetExtension(OptionsExtensions.ValueType) == true;

    /// <summary>
    /// The constants match only boxed numbers of their own type, so enumerations need the arm of
    /// their own.
    /// </summary>
    static bool IsEmpty(object? value) => value switch
    {
        null or 0 or 0u or 0L or 0ul or 0f or false or "" => true,
        ICollection collection => collection.Count == 0,
        Enum number => Convert.ToInt64(number) == 0,
        _ => false,
    };
}
