using System.Text.RegularExpressions;

namespace SchemaGen;

/// <summary>
/// For each record of camera settings the class that mixes what several templates want and writes it into the rig
/// (records/camera.json). A setting is blended, switched or set by the type of its member.
/// </summary>
static partial class CameraControlFamily
{
    /// <summary>Blocks inside a component that are objects of their own: they forget with it.</summary>
    static readonly string[] ownObjects = ["m_OnCameraLive", "m_CustomBlends"];

    /// <summary>Lists that are stored with a record and never reach the rig.</summary>
    static readonly string[] storedOnly = ["m_ExcludedPropertiesInInspector", "m_LockStageInInspector"];

    /// <summary>What two records call alike.</summary>
    static readonly Dictionary<string, string> names = new() { ["CBLC_Instruction"] = "BlendListInstruction", ["CSDC_Instruction"] = "StateDrivenInstruction" };

    public static void Write(string schema, string[] arguments, OutputFolder output)
    {
        var all = new RecordSchema(schema);
        foreach (var record in all.Families["camera"].Records)
            if (Kind().Match(record.SimpleName) is { Success: true } kind)
                output.Write($"{kind.Groups[1]}_Field.cs", Control(kind.Groups[1].Value, record, all));
    }

    static string Control(string name, StoredRecord record, RecordSchema all)
    {
        var target = TargetOf(record.SimpleName);
        var members = Applied(record);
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
            source.Line($"{member}.ControlCamrig(ref target.{member}{MayLack(type)}, templateDict);");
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
        $"{member}.{what}{(IsNested(type) ? "ByConfig" : "")}(config.{member}, id, priority, ref target.{member}{MayLack(type)}, templateDict);";

    /// <summary>A curve of its own has only who needs one.</summary>
    static string MayLack(string type) => type == "ConfigItem<KeyframeCurve>" ? "!" : "";

    static string Field(string member, string type, RecordSchema all)
    {
        if (type.EndsWith("[]"))
            return $"readonly CameraControlList<{FieldOf(type[..^2])}, {TargetOf(type[..^2])}> {member} = new();";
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

    /// <summary>Members that reach the rig.</summary>
    public static (string Name, string Type)[] Applied(StoredRecord record) => [.. record.Members.Where(m => !storedOnly.Contains(m.Name))];

    /// <summary>The last word of a record's name says which part of the rig it controls.</summary>
    public static string PartOf(string config)
    {
        var words = config[..^"_Config".Length].Split('_');
        return names.GetValueOrDefault(string.Join('_', words[^2..]), words[^1]);
    }

    static string TargetOf(string config) => PartOf(config) is var part && part == "LookAtOffset" ? part : "VeltEngine.Camrig." + part;

    [GeneratedRegex(@"^(Control_\w+)_Config$")]
    private static partial Regex Kind();
}
