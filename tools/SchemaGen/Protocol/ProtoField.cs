namespace SchemaGen;

enum ProtoKind
{
    /// <summary>All numbers and bool.</summary>
    Number,
    Enum,
    Text,
    Bytes,

    /// <summary>A message with a pooled class.</summary>
    Message,

    /// <summary>A message held inline.</summary>
    Value,
}

sealed class ProtoField(string name, int number, string type, string key, bool repeated, ProtoOptions options)
{
    public string Name => name;
    public int Number => number;

    /// <summary>Type as it stands in the schema; of a map, the type of its values.</summary>
    public string Type => type;

    /// <summary>Key type of a map, else empty.</summary>
    public string Key => key;

    public bool IsMap => key.Length > 0;
    public bool IsRepeated => repeated;
    public bool IsSingle => !repeated && !IsMap;
    public bool IsSynced => !options.Flag("not_synced");
    public ProtoKind Kind { get; private set; }

    /// <summary>The message type of the field, of its elements or of its values.</summary>
    public ProtoMessage? Message { get; private set; }

    /// <summary>C# type of the field, of its elements or of its values.</summary>
    public string Element { get; private set; } = "";

    public string KeyType => Scalar(key);

    public string Member => IsMap ? $"MapField<{KeyType}, {Element}>" : repeated ? $"RepeatedField<{Element}>" : Element;

    /// <summary>Tag under which the field is written: lists, maps and whatever has a length use wire type 2.</summary>
    public uint Tag => (uint)number << 3 | (!IsSingle ? 2 : WireType(type));

    /// <summary>Tag of one value, for lists of numbers that are read in both forms.</summary>
    public uint PlainTag => (uint)number << 3 | WireType(type);

    public int TagSize => number < 16 ? 1 : 2;

    /// <summary>Name of the field in the runtime's readers, writers, sizes and codecs: ReadInt32, ForInt32 and so on.</summary>
    public string Codec => CodecOf(type);

    /// <summary>Encoded size of a number, 0 when it varies.</summary>
    public int FixedSize => type == "bool" ? 1 : WireType(type) switch { 5 => 4, 1 => 8, _ => 0 };

    public string KeyCodec => CodecOf(key);
    public uint KeyTag => 8 | WireType(key);
    public uint ValueTag => 16 | WireType(type);

    public void Resolve(ProtoSchema schema)
    {
        if (type.Contains('.'))
        {
            if (schema.Find(type) is ProtoMessage message)
            {
                Message = message;
                Element = message.Type;
                Kind = message.IsValue ? ProtoKind.Value : ProtoKind.Message;
                return;
            }
            if (!IsSingle)
                throw new InvalidOperationException($"{name}: lists and maps of enumerations have no codec");
            Element = "global::" + type.TrimStart('.');
            Kind = ProtoKind.Enum;
            return;
        }
        Element = Scalar(type);
        Kind = type switch { "string" => ProtoKind.Text, "bytes" => ProtoKind.Bytes, _ => ProtoKind.Number };
    }

    public static string Scalar(string type) => type switch
    {
        "int32" or "sint32" or "sfixed32" => "int",
        "int64" or "sint64" or "sfixed64" => "long",
        "uint32" or "fixed32" => "uint",
        "uint64" or "fixed64" => "ulong",
        "bytes" => "ByteString",
        "bool" or "float" or "string" or "double" => type,
        _ => throw new InvalidOperationException($"unknown protobuf type '{type}'"),
    };

    public static string CodecOf(string type) => type switch
    {
        "int32" => "Int32",
        "int64" => "Int64",
        "uint32" => "UInt32",
        "uint64" => "UInt64",
        "sint32" => "SInt32",
        "sint64" => "SInt64",
        "sfixed32" => "SFixed32",
        "sfixed64" => "SFixed64",
        _ => type.Contains('.') ? "Enum" : char.ToUpperInvariant(type[0]) + type[1..],
    };

    uint WireType(string of) => of switch
    {
        "float" or "fixed32" or "sfixed32" => 5,
        "double" or "fixed64" or "sfixed64" => 1,
        "string" or "bytes" => 2,
        _ => of.Contains('.') && Kind != ProtoKind.Enum ? 2u : 0,
    };
}
