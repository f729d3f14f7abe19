using System.Text.RegularExpressions;

namespace SchemaGen;

/// <summary>
/// For each record of camera settings the class that mixes what several templates want and writes it into the rig
/// (records/camera.json). A setting is blended, switched or set by the type of its member.
/// </summary>
static partial class CameraControlFamily
{
    /// <summary>Blocks inside a component that are objects of their own: they forget with it.</summary>
    static readonly string[] ownObjects = ["m_OnCameraLive"];

    /// <summary>Lists that are stored with a record and never reach the rig.</summary>
    static readonly string[] storedOnly = ["m_ExcludedPropertiesInInspector", "m_LockStageInInspector"];

    public static void Write(string schema, string[] arguments, OutputFolder output)
    {
        var all = new RecordSchema(schema);
        foreach (var record in all.Families["camera"].Records)
            if (Kind().Match(record.SimpleName) is { Success: true } kind)
                output.Write($"{kind.Groups[1]}_Field.cs", Control(kind.Groups[1].Value, record, all));
    }

    static string Control(string name, StoredRecord record, RecordSchema all)
    {
        var target = TargetOf(name);
        var members = record.Members.Where(m => !storedOnly.Contains(m.Name)).ToArray();
        var source = new Source().Line("using VeltEngine;").Line("using VeltEngine.Camrig;").Line().Line("namespace Orvex.ZGame;").Line()
            .Line($"public sealed class {name}_Field : CameraControlField<{record.SimpleName}, {target}>").Line("{");
        foreach (var (member, type) in members)
            source.Line(Field(member, type, all));
        source.Line();
        Each("protected override void Add", "int id, int priority", record, target, members, source, (member, type) => Call("Add", member, type));
        Each("protected override void Remove", "int id, int priority", record, target, members, source, (member, type) => Call("Remove", member, type));
        source.Line("public override void RemoveAll()").Line("{");
        foreach (var (member, type) in members)
            if (!IsNested(type) || type.EndsWith("[]") || ownObjects.Contains(member))
                source.Line($"{member}.RemoveAll();");
        source.Line("}").Line();
        source.Line($"public override void ControlCamrig(ref {target} target, Dictionary<int, RuntimeTemplate> templateDict)").Line("{");
        foreach (var (member, type) in members)
            source.Line($"{member}.ControlCamrig(ref target.{member}, templateDict);");
        return source.Line("}").Line("}").ToString();
    }

    static void Each(string head, string parameters, StoredRecord record, string target, (string Name, string Type)[] members, Source source, Func<string, string, string> call)
    {
        source.Line($"{head}({record.SimpleName} config, {parameters}, ref {target} target, Dictionary<int, RuntimeTemplate> templateDict)").Line("{");
        foreach (var (member, type) in members)
            source.Line(call(member, type));
        source.Line("}").Line();
    }

    static string Call(string what, string member, string type) =>
        $"{member}.{what}{(IsNested(type) ? "ByConfig" : "")}(config.{member}, id, priority, ref target.{member}, templateDict);";

    static string Field(string member, string type, RecordSchema all)
    {
        if (type.EndsWith("[]"))
            return $"readonly CameraControlList<{FieldOf(type[..^2])}, {TargetOf(FieldOf(type[..^2])[..^6])}> {member} = new();";
        if (IsNested(type))
            return $"readonly {FieldOf(type)} {member} = new();";
        var value = type["ConfigItem<".Length..^1];
        return value switch
        {
            "float" => $"BlendedControl {member};",
            "bool" => $"SwitchedControl {member};",
            _ => $"StoredControl<{all.FullName(value)}> {member};",
        };
    }

    static bool IsNested(string type) => type.StartsWith("Control_");

    static string FieldOf(string config) => config[..^"_Config".Length] + "_Field";

    /// <summary>The last part of the name is the type that it controls.</summary>
    static string TargetOf(string name) => "VeltEngine.Camrig." + name[(name.LastIndexOf('_') + 1)..];

    [GeneratedRegex(@"^(Control_\w+)_Config$")]
    private static partial Regex Kind();
}
