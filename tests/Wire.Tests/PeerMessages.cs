/*
 * Produces test messages with the server's protobuf classes, whose names collide with ours and are
 * therefore reached through the alias. All finds the message types by reflection, Random creates
 * one and fills it field by field, and Value makes each single value, calling Random again for
 * nested messages. Encode turns the result into bytes, and OurType names the client type that
 * belongs to the same descriptor. The same seed gives the same messages, as every choice comes
 * from the Random passed in.
 */
extern alias server;

using System.Collections;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Wire.Tests;

/// <summary>The server's classes for the same schema, made by the standard compiler, filled with random values.</summary>
static class PeerMessages
{
    /// <summary>
    /// A message with nested types other than map entries is left out, while those nested types
    /// themselves are included. The ordinal sort keeps the order independent of reflection and
    /// culture.
    /// </summary>
    public static readonly MessageDescriptor[] All =
    [
        .. typeof(server::Zproto.Item).Assembly.GetTypes()
            .Where(t => t.Namespace?.StartsWith("Zproto") == true && typeof(IMessage).IsAssignableFrom(t))
            .Select(t => (MessageDescriptor)t.GetProperty("Descriptor")!.GetValue(null)!)
            .Where(d => d.NestedTypes.All(n => n.GetOptions()?.MapEntry == true))
            .OrderBy(d => d.FullName, StringComparer.Ordinal),
    ];

    /// <summary>Our type for the same message.</summary>
    public static Type OurType(MessageDescriptor descriptor) => descriptor.Name is "Vector2" or "Vector3" or "Vector4"
        ? typeof(Vector3).Assembly.GetType("VeltEngine." + descriptor.Name, true)!
        : typeof(Zproto.Item).Assembly.GetType(
            descriptor.ContainingType == null ? "Zproto." + descriptor.Name : $"Zproto.{descriptor.ContainingType.Name}.Types.{descriptor.Name}", true)!;

    public static byte[] Encode(IMessage message) => message.ToByteArray();

    /// <summary>With <paramref name="synced"/>, what deltas do not carry stays empty.</summary>
    public static IMessage Random(MessageDescriptor descriptor, Random random, int depth = 0, bool synced = false)
    {
        var message = (IMessage)Activator.CreateInstance(descriptor.ClrType)!;
        // Structs on our side get every field, apart from those skipped for synced; the chance of
        // leaving one out applies to classes only.
        var inline = OurType(descriptor).IsValueType;
        foreach (var field in descriptor.Fields.InFieldNumberOrder())
        {
            if (synced && field.GetOptions()?.GetExtension(server::Zschema.OptionsExtensions.NotSynced) == true)
                continue;
            // && binds before ||: a field is dropped one time in four, and message fields, maps
            // included, are always dropped below depth 3. That is what ends the recursion for
            // types that contain themselves.
            if (!inline && (random.Next(4) == 0 || depth > 3 && field.FieldType == FieldType.Message))
                continue;
            if (field.IsMap)
            {
                // Protobuf collections have no setter, so the live map or list is fetched and
                // filled in place.
                var map = (IDictionary)field.Accessor.GetValue(message);
                var entry = field.MessageType.Fields.InFieldNumberOrder();
                // Counts down to 0 inclusive, giving one to four tries. The indexer lets a
                // repeated key overwrite, where Add would throw.
                for (var i = random.Next(4); i >= 0; i--)
                    map[Value(entry[0], random, depth, synced)] = Value(entry[1], random, depth, synced);
            }
            else if (field.IsRepeated)
            {
                var list = (IList)field.Accessor.GetValue(message);
                // One to twelve elements, so a list that is chosen is never empty.
                for (var i = random.Next(12); i >= 0; i--)
                    list.Add(Value(field, random, depth, synced));
            }
            else
            {
                // Within a oneof a later field replaces an earlier one.
                field.Accessor.SetValue(message, Value(field, random, depth, synced));
            }
        }
        return message;
    }

    static object Value(FieldDescriptor field, Random random, int depth, bool synced)
    {
        // Every width of a varint occurs, negative numbers too.
        var number = random.NextInt64(1, long.MaxValue) >> random.Next(62) | 1;
        // The number is odd, and its lowest bit survives the casts, so no integer is 0; the other
        // kinds avoid their defaults too. A proto3 field at its default would not be written. 'é'
        // takes two bytes in UTF-8, so 1 to 89 of them make byte lengths that differ from the
        // character count and need one or two bytes as a prefix. Enum values need not be declared
        // ones.
        return field.FieldType switch
        {
            FieldType.Int32 or FieldType.SInt32 or FieldType.SFixed32 => random.Next(5) == 0 ? (int)-number | 1 : (int)number,
            FieldType.Int64 or FieldType.SInt64 or FieldType.SFixed64 => random.Next(5) == 0 ? -number : number,
            FieldType.UInt32 or FieldType.Fixed32 => (uint)number,
            FieldType.UInt64 or FieldType.Fixed64 => (ulong)number,
            FieldType.Bool => true,
            FieldType.Float => random.NextSingle() + 0.5f,
            FieldType.Double => random.NextDouble() + 0.5,
            FieldType.String => new string('é', random.Next(1, 90)) + number,
            FieldType.Bytes => ByteString.CopyFrom(new byte[random.Next(1, 300)]),
            FieldType.Enum => (int)number,
            FieldType.Message => Random(field.MessageType, random, depth + 1, synced),
            _ => throw new NotSupportedException(field.FieldType.ToString()),
        };
    }
}
