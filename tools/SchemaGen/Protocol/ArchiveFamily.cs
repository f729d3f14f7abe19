/*
 * Generates a ContainerArchive class for each message that has one, covering its synced fields.
 * The generated class holds the message and one inner archive for each field with a message type;
 * its Init walks the fields for the watchers, and its MergeData applies a delta from bytes.
 * Archive composes the class and asks Init and Merge for the statements of each field. Both choose
 * by the first pattern that fits, special cases before general ones, so the order of their cases
 * matters.
 */
namespace SchemaGen;

/// <summary>Archives: they walk a synchronized message to tell its watchers, and apply the servers' deltas to it.</summary>
static class ArchiveFamily
{
    public static void Write(string schema, string[] arguments, OutputFolder output)
    {
        foreach (var message in ProtoSchema.Read(schema).Messages.Where(m => m.HasArchive))
            output.Write($"Archives/{message.Name}ContainerArchive.cs", Archive(message));
    }

    static string Archive(ProtoMessage message)
    {
        var members = message.Fields.Where(f => f.IsSynced).ToList();
        var source = new Source().Line("using DAraz.ZWatcher;").Line("using Orvex.Utility;").Line()
            .Line("namespace Zproto;").Line()
            .Line($"public sealed class {message.Name}ContainerArchive : ZContainer<{message.Type}>").Line("{")
            .Line($"{message.Type} Data__Original = default!;").Line();
        // The type named here exists only if the field's message gets an archive too.
        foreach (var field in members.Where(f => f.Message != null))
            source.Line($"public global::Zproto.{field.Message!.Name}ContainerArchive {Nested(field)} {{ get; }} = new();").Line();
        // The reference lets the caller put the message in place, which has to happen before Init
        // or MergeData touches its fields.
        source.Line($"public ref {message.Type} GetDataRef() => ref Data__Original;").Line();

        // Without a node there is nobody to tell and Init stops. MergeData gets the same nullable
        // node but goes on, because the data must be applied in either case.
        source.Line("public void Init(WatcherTree.Node? node, WatcherCommandBuffer commands)").Line("{")
            .Line("if (node == null)").Line("    return;").Line("ref var data = ref Data__Original;");
        foreach (var field in members)
            source.Line($"ZContainerReader.{Init(field)};");
        source.Line("}").Line();

        // Each member starts with its number, and a number of zero or less ends the loop and goes
        // to EndObject. A number without a case gives up the remaining members: they are skipped
        // by the bounds, and the closing number is read after them.
        source.Line("public void MergeData(ref ZBlobReader br, WatcherTree.Node? node, WatcherCommandBuffer commands)").Line("{")
            .Line("if (!ZContainerReader.BeginObject(ref br, out var bounds))").Line("    return;")
            .Line("ref var data = ref Data__Original;")
            .Line("int index;").Line("while ((index = br.ReadInt32()) > 0)").Line("{").Line("switch (index)").Line("{");
        foreach (var field in members)
        {
            source.Line($"case {field.Number}:");
            foreach (var line in Merge(field))
                source.Line("    " + line);
            source.Line("    break;");
        }
        return source.Line("default:").Line("    ZContainerReader.SkipMembers(ref br, bounds);")
            .Line("    ZContainerReader.EndObject(ref br, bounds, br.ReadInt32());").Line("    return;").Line("}").Line("}")
            .Line("ZContainerReader.EndObject(ref br, bounds, index);").Line("}").Line("}").ToString();
    }

    /// <summary>
    /// For a list or map the archive serves the elements, hence the other name: "units_" gives
    /// "units__Value".
    /// </summary>
    static string Nested(ProtoField field) => field.IsSingle ? field.Name : field.Name.TrimEnd('_') + "__Value";

    static string Init(ProtoField field)
    {
        // A map of strings must be caught before the general map, and lists and strings share
        // InitObject. What is left, such as numbers and enumerations, is a plain value.
        var operation = field switch
        {
            { IsMap: true, Message: not null } => "InitMap",
            { IsMap: true, Kind: ProtoKind.Text } => "MapInitObject",
            { IsMap: true } => "MapInitValue",
            { IsSingle: false } or { Kind: ProtoKind.Text } => "InitObject",
            { Kind: ProtoKind.Message } => "InitMessage",
            { Kind: ProtoKind.Value } => "InitRecord",
            _ => "InitValue",
        };
        // A list of messages is initialised as one object and takes no archive, while a map
        // "units" of messages gives InitMap(node, commands, "units", data.units, units__Value).
        var archive = field.Message != null && !field.IsRepeated ? ", " + Nested(field) : "";
        return $"{operation}(node, commands, \"{field.Name}\", data.{field.Name}{archive})";
    }

    static string[] Merge(ProtoField field)
    {
        string name = field.Name, member = "data." + name, place = $"node, commands, \"{name}\"";
        // Messages that are held inline need nobody to make them.
        var renter = field.Kind == ProtoKind.Message ? $", {field.Element}.Rent" : "";
        // Where a case returns two statements, the first stores the new value and the second
        // reports it, so the watchers are given the value after the change.
        return field switch
        {
            { IsMap: true, Message: not null } =>
                [$"ZContainerReader.MergeMapData(ref br, {place}, {member}, {Nested(field)}, {Reader(field.Key)}{renter});"],
            { IsMap: true } =>
                [$"ZContainerReader.MapChange{(field.Kind == ProtoKind.Text ? "Object" : "Value")}(ref br, {place}, {member}, {Reader(field.Key)}, {Reader(field.Type)});"],
            { IsRepeated: true, Message: not null } =>
                [$"ZContainerReader.MergeRepeatData(ref br, {place}, {member}, {Nested(field)}{renter});"],
            { IsRepeated: true } =>
                [$"ZContainerReader.ReadArray(ref br, {member}, {Reader(field.Type)});", $"ZContainerReader.ChangeObject({place}, {member});"],
            { Kind: ProtoKind.Message } => [$"ZContainerReader.MergeMessage(ref br, {place}, ref {member}, {Nested(field)});"],
            { Kind: ProtoKind.Value } => [$"ZContainerReader.MergeRecord(ref br, {place}, ref {member}, {Nested(field)});"],
            { Kind: ProtoKind.Enum } => [$"{member} = ({field.Element})br.ReadInt32();", $"ZContainerReader.ChangeValue({place}, {member});"],
            { Kind: ProtoKind.Text } => [$"{member} = br.ReadString();", $"ZContainerReader.ChangeObject({place}, {member});"],
            _ => [$"{member} = br.{Read(field.Type)}();", $"ZContainerReader.ChangeValue({place}, {member});"],
        };
    }

    /// <summary>
    /// Names the static method to be passed along as a reader of keys or elements; single fields
    /// call the method of the same name on br instead.
    /// </summary>
    static string Reader(string type) => "ZContainerReader." + Read(type);

    /// <summary>
    /// The reader's names differ from the codec names for two types: "bool" gives ReadBoolean and
    /// "float" gives ReadSingle.
    /// </summary>
    static string Read(string type) => "Read" + type switch
    {
        "bool" => "Boolean",
        "float" => "Single",
        _ => ProtoField.CodecOf(type),
    };
}
