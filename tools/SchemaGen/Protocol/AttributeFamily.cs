/*
 * Generates the table part of AttrCreator: codecs by element type, and a switch that makes the
 * holder for an attribute id. Write goes through the values of EAttrType, whose attr_type option
 * is a list of words such as "repeated int32". Holder turns the words into a constructor call, and
 * Type and Codec translate the element names. The sorted collections order holders and elements by
 * name, not by their place in the schema.
 */
namespace SchemaGen;

/// <summary>Which class holds the value of each attribute id, and how elements of lists and maps are encoded.</summary>
static class AttributeFamily
{
    public static void Write(string schema, string[] arguments, OutputFolder output)
    {
        var proto = ProtoSchema.Read(schema);
        var holders = new SortedDictionary<string, List<uint>>(StringComparer.Ordinal);
        var elements = new SortedSet<string>(StringComparer.Ordinal);
        foreach (var attribute in proto.Enums.Single(e => e.Name == "EAttrType").Values)
        {
            var type = attribute.Options.GetValueOrDefault("attr_type", "int32").Split(' ');
            // Maps get no holder, but their key and value types still need codecs, so this comes
            // before the holder check.
            if (type[0] is "repeated" or "map")
                elements.UnionWith(type[1..]);
            if (Holder(type, proto) is not { } holder)
                continue;
            // Attributes with the same holder are gathered into one arm of the switch.
            if (!holders.TryGetValue(holder, out var ids))
                holders.Add(holder, ids = []);
            ids.Add((uint)attribute.Number);
        }

        var source = new Source().Line("namespace Zproto;").Line().Line("static partial class AttrCreator").Line("{")
            .Line("static readonly System.Collections.Generic.Dictionary<System.Type, object> elementCodecs = new()").Line("{");
        foreach (var element in elements)
            source.Line($"[typeof({Type(element, proto)})] = {Codec(element, proto)},");
        source.Line("};").Line()
            .Line("/// <summary>A new holder for the attribute, or null when it has no value of its own or nobody knows it.</summary>")
            .Line("public static IAttr? CreateAttr(EAttrType attrType) => (int)attrType switch").Line("{");
        foreach (var (holder, ids) in holders)
            source.Line($"{ServiceFamily.AnyOf(ids)} => new {holder},");
        output.Write("Attributes/AttrCreator.Table.cs", source.Line("_ => null,").Line("};").Line("}").ToString());
    }

    /// <summary>
    /// Null leaves the attribute to the default arm. The scalar and vector names must stand before
    /// the last case, which looks up the name as a message; "bool" gives "BoolAttr()".
    /// </summary>
    static string? Holder(string[] type, ProtoSchema proto) => type[0] switch
    {
        "none" or "map" => null,
        "repeated" => $"RepeatedAttr<{Type(type[1], proto)}>()",
        "int32" => "IntAttr()",
        "uint32" => "UintAttr()",
        "int64" => "LongAttr()",
        "bool" or "float" or "string" or "Vector2" or "Vector3" => char.ToUpperInvariant(type[0][0]) + type[0][1..] + "Attr()",
        var name => proto.Message("Zproto." + name) is { IsValue: true } value
            ? $"StructMessageAttr<{value.Type}>({value.Processor})"
            : $"MessageAttr<{Type(name, proto)}>()",
    };

    /// <summary>
    /// An upper-case first letter is what tells a message from a scalar.
    /// </summary>
    static string Type(string name, ProtoSchema proto) =>
        char.IsUpper(name[0]) ? proto.Message("Zproto." + name).Type : ProtoField.Scalar(name);

    static string Codec(string name, ProtoSchema proto)
    {
        // The tag is the one that the data brings.
        if (!char.IsUpper(name[0]))
            return $"FieldCodec.For{ProtoField.CodecOf(name)}(8)";
        var message = proto.Message("Zproto." + name);
        // A value message is read through its processor, which the codec must therefore be given;
        // a class needs only its type.
        return message.IsValue ? $"FieldCodec.ForMessage(10, {message.Processor})" : $"FieldCodec.ForMessage<{message.Type}>(10)";
    }
}
