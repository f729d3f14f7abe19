/*
 * Names the wire types of the protobuf encoding and maps a schema's field type to the one its
 * values are written with. The numbers are the low three bits of a field's tag and must stay as
 * they are.
 */
using Google.Protobuf.Reflection;

namespace VeltEngine.Lua.Modules;

enum WireKind
{
    Varint = 0,
    Fixed64 = 1,
    Length = 2,
    Fixed32 = 5,
}

static class WireKinds
{
    public static WireKind Of(FieldType type) => type switch
    {
        FieldType.Double or FieldType.Fixed64 or FieldType.SFixed64 => WireKind.Fixed64,
        FieldType.Float or FieldType.Fixed32 or FieldType.SFixed32 => WireKind.Fixed32,
        FieldType.String or FieldType.Bytes or FieldType.Message => WireKind.Length,
        FieldType.Group => throw new NotSupportedException("groups are not supported"),
        _ => WireKind.Varint,
    };
}
