/*
 * Generates the C# of the protocol messages: a pooled class for each of the schema's Classes, a
 * processor with extension methods for each of its Values, and a registry of Rent methods by type.
 * Class and Value put their sources together from the same helpers, which return lines of code for
 * one field. The owner prefix, empty in a class and "value." in a processor, tells the helpers
 * where the field lives. Size and WriteField must agree on presence, tags and encoding, because a
 * nested message is preceded by its computed length.
 */
namespace SchemaGen;

/// <summary>Protocol messages: pooled classes, values held inline with their processors, and the registry.</summary>
static class MessageFamily
{
    /// <summary>
    /// The global prefix makes the name resolve alike in whatever namespace a message is generated.
    /// </summary>
    const string Extension = "global::Zproto.PbContextExtension";

    public static void Write(string schema, string[] arguments, OutputFolder output)
    {
        var proto = ProtoSchema.Read(schema);
        foreach (var message in proto.Classes)
            output.Write($"Messages/{message.Namespace}.{message.Name}.cs", Class(message));
        foreach (var message in proto.Values)
            output.Write($"Messages/{message.Namespace}.{message.Name}.cs", Value(message));
        output.Write("Messages/MessageCreator.Registry.cs", Registry(proto));
    }

    static string Class(ProtoMessage message)
    {
        var name = message.Name;
        // Lists and maps are treated apart from single fields: each has a static codec, and they
        // are filled in by OnRent and emptied by OnRecycle.
        var containers = message.Fields.Where(f => !f.IsSingle).ToList();
        var source = new Source()
            .Line("using DAraz.Pool;").Line("using Zproto;").Line()
            .Line($"namespace {message.Namespace};").Line()
            .Line($"public sealed partial class {name} : IMessage<{name}>").Line("{");

        foreach (var field in containers)
            source.Line(Codec(field));
        source.Line($"static readonly ZObjectPool<{name}> _pool = new(static () => new {name}(), 0, 0);").Line();

        foreach (var field in message.Fields)
            source.Line(Declaration(field));
        if (message.Fields.Count > 0)
            source.Line();

        // The generated constructor is private and leaves lists and maps null. Outside code gets
        // its instances from Rent, and OnRent is what fills those fields.
        source.Line($"{name}() {{ }}").Line()
            .Line($"public static MessageParser<{name}> Parser {{ get; }} = new();").Line()
            .Line($"public static {name} Rent() => _pool.Rent();").Line()
            .Line($"public static void Return(ref {name}? value)").Line("{")
            .Line("if (value != null)").Line("    _pool.Return(ref value);")
            .Line("}").Line()
            .Line("public void Recycle() => _pool.Recycle(this);").Line();

        // The containers survive recycling, where they are only cleared, so "??=" rents them just
        // for an object that has none yet.
        Method(source, "public void OnRent()", containers.Select(f => $"{f.Name} ??= {f.Member}.Rent();"));
        Method(source, "public void OnRecycle()", message.Fields.Select(Reset));

        source.Line($"public {name} Clone()").Line("{").Line("var copy = Rent();");
        foreach (var field in message.Fields)
            source.Line(Copy(field));
        source.Line("return copy;").Line("}").Line();

        // Size and write statements come from the same fields in the same order; the "" says that
        // the members belong to the message itself.
        Method(source, "public int CalculateSize()", ["var size = 0;", .. message.Fields.SelectMany(f => Size(f, "")), "return size;"]);
        Method(source, "public void InternalWriteTo(ref WriteContext output)", message.Fields.SelectMany(f => WriteField(f, "")));
        Merge(source, "public void InternalMergeFrom(ref ParseContext input)", message, "");
        return source.Line("}").ToString();
    }

    static string Value(ProtoMessage message)
    {
        string name = message.Name, type = message.Type;
        var source = new Source().Line("using Zproto;").Line().Line($"namespace {message.Namespace};").Line();
        // If a native type stands for the message, no struct is declared, and the Equals and
        // MergeFrom helpers are left out as well. The processor and the other helpers are still
        // written, against that type.
        if (message.NativeType == null)
        {
            source.Line($"public struct {name} : System.IEquatable<{name}>").Line("{");
            foreach (var field in message.Fields)
                source.Line($"public {field.Member} {Source.Name(field.Name)};");
            source.Line().Line($"public readonly bool Equals({name} other) => PbContextExtension.Equals(in this, in other);").Line("}").Line();
        }

        // The processor has no fields of its own, so the single Default instance serves all calls.
        source.Line($"public sealed class {name}Processor : IMergeWriteProcessor<{type}>").Line("{")
            .Line($"public static readonly {name}Processor Default = new();").Line()
            .Line($"{name}Processor() {{ }}").Line();
        Merge(source, $"public void InternalMergeFrom(ref ParseContext input, ref {type} value)", message, "value.");
        source.Line();
        Method(source, $"public void InternalWriteTo(ref WriteContext output, ref readonly {type} value)", message.Fields.SelectMany(f => WriteField(f, "value.")));
        Method(source, $"public int CalculateSize(ref readonly {type} value)", ["var size = 0;", .. message.Fields.SelectMany(f => Size(f, "value.")), "return size;"]);
        source.Line("}").Line();

        // The class is partial because each value message adds its overloads to it; they differ by
        // the type of their parameter.
        source.Line("public static partial class PbContextExtension").Line("{");
        if (message.NativeType == null)
            source.Line($"public static bool Equals(ref readonly {type} a, ref readonly {type} b) =>")
                .Line("    " + string.Join(" && ", message.Fields.Select(SameField)) + ";").Line()
                .Line($"/// <summary>Merges the fields in the bytes into the value.</summary>")
                .Line($"public static void MergeFrom(this ref {type} val, System.Buffers.ReadOnlySequence<byte> buffer) => Merge({name}Processor.Default, ref val, buffer);").Line()
                .Line($"public static void MergeFrom(this ref {type} val, System.ReadOnlySpan<byte> buffer) => Merge({name}Processor.Default, ref val, buffer);").Line();
        // A value is default when all its fields are absent, and IsPresent uses this to leave such
        // a value out of its owner. The message needs at least one field, or the expression would
        // be empty.
        source.Line($"public static bool IsDefault(this ref readonly {type} val) =>")
            .Line("    " + string.Join(" && ", message.Fields.Select(f => IsAbsent(f, "val."))) + ";").Line()
            .Line($"public static void ReadMessage(ref ParseContext input, ref {type} ret) => input.ReadMessage({name}Processor.Default, ref ret);").Line()
            .Line($"public static void WriteMessage(ref WriteContext output, ref readonly {type} val) => output.WriteMessage({name}Processor.Default, in val);").Line()
            .Line($"public static int ComputeMessageSize(ref readonly {type} val) => WireSize.Delimited({name}Processor.Default.CalculateSize(in val));");
        return source.Line("}").ToString();
    }

    static string Registry(ProtoSchema proto)
    {
        var source = new Source().Line("namespace Zproto;").Line()
            .Line("static partial class MessageCreator").Line("{")
            .Line("static readonly System.Collections.Generic.Dictionary<System.Type, System.Func<IBufferMessage>> rentDict_ = new()").Line("{");
        // Sorting by name makes the place of an entry independent of the order in the schema.
        foreach (var message in proto.Classes.Where(m => m.IsRegistered).OrderBy(m => m.Name, StringComparer.OrdinalIgnoreCase))
            source.Line($"[typeof({message.Type})] = {message.Type}.Rent,");
        return source.Line("};").Line("}").ToString();
    }

    /// <summary>
    /// A map codec is built of a key codec and a value codec, each with its own tag inside the
    /// entry, and the tag of the field itself. A list has only the element codec, which carries the
    /// field's tag.
    /// </summary>
    static string Codec(ProtoField field) => field.IsMap
        ? $"static readonly {field.Member}.Codec {CodecName(field)} = new(FieldCodec.For{field.KeyCodec}({field.KeyTag}), {ElementCodec(field, field.ValueTag)}, {field.Tag});"
        : $"static readonly FieldCodec<{field.Element}> {CodecName(field)} = {ElementCodec(field, field.Tag)};";

    /// <summary>
    /// Declaration and uses both take the name from here: a list "Items_" gives
    /// "_repeated_items_codec", a map "units" gives "_map_units_codec".
    /// </summary>
    static string CodecName(ProtoField field) =>
        $"{(field.IsMap ? "_map_" : "_repeated_")}{char.ToLowerInvariant(field.Name[0])}{field.Name[1..].TrimEnd('_')}_codec";

    static string ElementCodec(ProtoField field, uint tag) => field.Kind switch
    {
        ProtoKind.Message => $"FieldCodec.ForMessage<{field.Element}>({tag})",
        ProtoKind.Value => $"FieldCodec.ForMessage({tag}, {field.Message!.Processor})",
        _ => $"FieldCodec.For{field.Codec}({tag})",
    };

    static string Declaration(ProtoField field)
    {
        var name = Source.Name(field.Name);
        // Containers are declared non-null on the strength of OnRent. A message field is nullable
        // because null means absent, while a string starts out empty.
        return !field.IsSingle ? $"public {field.Member} {name} = null!;"
            : field.Kind == ProtoKind.Message ? $"public {field.Member}? {name};"
            : field.Kind == ProtoKind.Text ? $"public string {name} = \"\";"
            : $"public {field.Member} {name};";
    }

    static string Reset(ProtoField field)
    {
        var name = Source.Name(field.Name);
        // Nested messages and bytes are given back together with their owner, so nobody may keep
        // using them after the owner is recycled. The "?." covers an object whose containers were
        // never rented.
        return !field.IsSingle ? $"{name}?.Clear();" : field.Kind switch
        {
            ProtoKind.Message => $"{field.Element}.Return(ref {name});",
            ProtoKind.Text => $"{name} = \"\";",
            ProtoKind.Bytes => $"ByteString.Recycle(ref {name});",
            _ => $"{name} = default;",
        };
    }

    static string Copy(ProtoField field)
    {
        var name = Source.Name(field.Name);
        // Messages and bytes are cloned, since Reset gives them back: if two owners shared one, it
        // would be returned twice. Strings cannot change, and values are copied by assignment.
        return !field.IsSingle ? $"{name}.CloneTo(copy.{name});" : field.Kind switch
        {
            ProtoKind.Message => $"copy.{name} = {name}?.Clone();",
            ProtoKind.Bytes => $"copy.{name} = {name}.Clone();",
            _ => $"copy.{name} = {name};",
        };
    }

    /// <summary>Condition under which a single field is written.</summary>
    static string IsPresent(ProtoField field, string owner)
    {
        var member = owner + Source.Name(field.Name);
        // Fields at their default are not written. IsAbsent works on this text, cutting the
        // leading "!" for values and turning "!=" into "==" for numbers, so "val.x != 0" becomes
        // "val.x == 0"; a change of form here has to be followed there.
        return field.Kind switch
        {
            ProtoKind.Message => $"{member} != null",
            ProtoKind.Text => $"!string.IsNullOrEmpty({member})",
            ProtoKind.Bytes => $"!{member}.IsEmpty",
            ProtoKind.Value => $"!{Extension}.IsDefault(in {member})",
            _ when field.Type == "bool" => member,
            _ => $"{member} != 0",
        };
    }

    /// <summary>Condition under which a field of a value is not written.</summary>
    static string IsAbsent(ProtoField field, string owner) =>
        field.Kind == ProtoKind.Value ? IsPresent(field, owner)[1..]
        : field.Type == "bool" ? "!" + IsPresent(field, owner)
        : IsPresent(field, owner).Replace("!=", "==");

    static string SameField(ProtoField field)
    {
        var name = Source.Name(field.Name);
        // A native type has no generated Equals, so its members are compared one by one, under the
        // names of the message's fields.
        return field.Kind != ProtoKind.Value ? $"a.{name} == b.{name}"
            : field.Message!.NativeType == null ? $"Equals(in a.{name}, in b.{name})"
            : string.Join(" && ", field.Message.Fields.Select(f => $"a.{name}.{f.Name} == b.{name}.{f.Name}"));
    }

    static IEnumerable<string> Size(ProtoField field, string owner)
    {
        var member = owner + Source.Name(field.Name);
        if (!field.IsSingle)
            return [$"size += {member}.CalculateSize({CodecName(field)});"];
        // For a fixed size the sum is done while generating: a tag of 1 byte and a payload of 4
        // give "size += 5;". That case must precede the general one, which calls WireSize at run
        // time.
        var size = field.Kind switch
        {
            ProtoKind.Enum => $"{field.TagSize} + WireSize.Int32((int){member})",
            ProtoKind.Message => $"{field.TagSize} + WireSize.Message({member})",
            ProtoKind.Value => $"{field.TagSize} + {Extension}.ComputeMessageSize(in {member})",
            _ when field.FixedSize > 0 => $"{field.TagSize + field.FixedSize}",
            _ => $"{field.TagSize} + WireSize.{field.Codec}({member})",
        };
        // The condition is the one that WriteField uses. If they differed, the length written
        // before a nested message would not match its bytes.
        return [$"if ({IsPresent(field, owner)})", $"    size += {size};"];
    }

    static IEnumerable<string> WriteField(ProtoField field, string owner)
    {
        var member = owner + Source.Name(field.Name);
        // Lists and maps have no presence test here; the collection writes its tags and elements
        // by way of the codec.
        if (!field.IsSingle)
            return [$"{member}.WriteTo(ref output, {CodecName(field)});"];
        return
        [
            $"if ({IsPresent(field, owner)})", "{", $"output.WriteTag({field.Tag});",
            field.Kind switch
            {
                ProtoKind.Enum => $"output.WriteInt32((int){member});",
                ProtoKind.Value => $"{Extension}.WriteMessage(ref output, in {member});",
                ProtoKind.Message => $"output.WriteMessage({member});",
                _ => $"output.Write{field.Codec}({member});",
            },
            "}",
        ];
    }

    static void Merge(Source source, string signature, ProtoMessage message, string owner)
    {
        // A tag of 0 ends the loop. Nothing is reset beforehand, so fields that the input lacks
        // keep their values, and the elements of lists are added to those already there.
        source.Line(signature).Line("{").Line("uint tag;").Line("while ((tag = input.ReadTag()) != 0)").Line("{");
        // A message without fields gets no switch, only the skipping of whatever arrives. The same
        // test below decides on the closing brace, so the two must stay alike.
        if (message.Fields.Count > 0)
            source.Line("switch (tag)").Line("{");
        foreach (var field in message.Fields)
        {
            var member = owner + Source.Name(field.Name);
            source.Line($"case {field.Tag}:");
            // A packed list can also arrive unpacked, under another tag: for field 1 of int32
            // these are 10 and 8. When both tags are equal, a second label would not compile.
            if (field.IsRepeated && field.PlainTag != field.Tag)
                source.Line($"case {field.PlainTag}:");
            // The cases of a switch share one scope, and several of them may declare "outer"; the
            // braces keep these locals apart.
            source.Line("{");
            // For a nested message, Enter and Leave bracket the inner merge, and what Enter
            // returns must go back to Leave. A single message that is already there is merged into
            // rather than replaced, and a list of messages goes on as long as the same tag
            // follows.
            foreach (var line in Read(field, member))
                source.Line(line);
            source.Line("break;").Line("}");
        }
        if (message.Fields.Count > 0)
            source.Line("default:").Line("    input.SkipLastField();").Line("    break;").Line("}");
        else
            source.Line("input.SkipLastField();");
        source.Line("}").Line("}");
    }

    /// <summary>Messages read each other by direct calls: most of the time of a large delta goes into its small messages.</summary>
    static string[] Read(ProtoField field, string member) => field.Kind switch
    {
        ProtoKind.Message when field.IsRepeated =>
        [
            "do", "{", $"var element = {field.Element}.Rent();", $"{member}.Add(element);", "var outer = input.Enter();",
            "element.InternalMergeFrom(ref input);", "input.Leave(outer);", "}", $"while (input.TryReadTag({field.Tag}));",
        ],
        _ when !field.IsSingle => [$"{member}.AddEntriesFrom(ref input, {CodecName(field)});"],
        ProtoKind.Message =>
        [
            "var outer = input.Enter();", $"({member} ??= {field.Element}.Rent()).InternalMergeFrom(ref input);", "input.Leave(outer);",
        ],
        ProtoKind.Enum => [$"{member} = ({field.Element})input.ReadInt32();"],
        ProtoKind.Value => [$"{Extension}.ReadMessage(ref input, ref {member});"],
        ProtoKind.Bytes => [$"ByteString.Recycle(ref {member});", $"{member} = input.ReadBytes();"],
        _ => [$"{member} = input.Read{field.Codec}();"],
    };

    /// <summary>
    /// An empty body still gives the method: a message without lists or maps gets an OnRent that
    /// does nothing.
    /// </summary>
    static void Method(Source source, string signature, IEnumerable<string> body)
    {
        source.Line(signature).Line("{");
        foreach (var line in body)
            source.Line(line);
        source.Line("}").Line();
    }
}
