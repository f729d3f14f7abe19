namespace SchemaGen;

/// <summary>All definitions of schema/proto, with the names of types resolved.</summary>
sealed class ProtoSchema
{
    public List<ProtoEnum> Enums { get; } = [];

    /// <summary>Top-level messages in the order of the files; messages that only group others are here too.</summary>
    public List<ProtoMessage> Messages { get; } = [];

    public List<ProtoService> Services { get; } = [];

    readonly Dictionary<string, object> types = [];

    public static ProtoSchema Read(string schema)
    {
        var result = new ProtoSchema();
        foreach (var file in Directory.GetFiles(Path.Combine(schema, "proto"), "*.proto").Order(StringComparer.Ordinal))
            if (Path.GetFileName(file) != "options.proto")
                new ProtoParser(file).ParseInto(result);
        foreach (var type in result.Enums)
            result.types.Add($"{type.Package}.{type.Name}", type);
        foreach (var message in result.AllMessages)
            result.types.Add(message.FullName, message);
        foreach (var message in result.AllMessages)
            foreach (var field in message.Fields)
                field.Resolve(result);
        return result;
    }

    public IEnumerable<ProtoMessage> AllMessages => Messages.SelectMany(m => m.Nested.Prepend(m));

    /// <summary>Messages with a pooled class of their own.</summary>
    public IEnumerable<ProtoMessage> Classes => AllMessages.Where(m => !m.IsValue && !m.IsGroup && m.Package == "Zproto");

    /// <summary>Messages held inline, the platform's vectors included.</summary>
    public IEnumerable<ProtoMessage> Values => Messages.Where(m => m.IsValue);

    public object Find(string name) =>
        types.GetValueOrDefault(name.TrimStart('.')) ?? throw new InvalidOperationException($"schema/proto defines no type {name}");

    public ProtoMessage Message(string name) => (ProtoMessage)Find(name);
}

sealed record ProtoEnum(string Package, string Name, List<ProtoEnumValue> Values);

sealed record ProtoEnumValue(string Name, long Number, ProtoOptions Options);

sealed record ProtoService(string Name, ProtoOptions Options, List<ProtoMethod> Methods)
{
    public ulong Uuid => Options.Number("uuid");
}

sealed record ProtoMethod(string Name, string Request, string Reply, ProtoOptions Options)
{
    public uint Id => (uint)Options.Number("id");
    public bool OneWay => Options.Flag("one_way");
    public bool Unpacked => Options.Flag("unpacked");
    public bool Kept => Options.Flag("kept");
}

/// <summary>Options by their name without the package; values as they are written, texts without quotes.</summary>
sealed class ProtoOptions : Dictionary<string, string>
{
    public bool Flag(string name) => TryGetValue(name, out var value) && value == "true";

    public ulong Number(string name) =>
        !TryGetValue(name, out var value) ? 0
        : value.StartsWith("0x") ? Convert.ToUInt64(value, 16)
        : ulong.Parse(value);
}
