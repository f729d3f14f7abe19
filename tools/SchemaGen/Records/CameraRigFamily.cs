namespace SchemaGen;

/// <summary>
/// Parts of the camera rig that only hold settings: one class for each control record that no behaviour was written for
/// (records/camera.json). Arguments are the parts that have one.
/// </summary>
static class CameraRigFamily
{
    /// <summary>Blocks inside a component.</summary>
    static readonly string[] blocks = ["AutoDolly", "BlendListInstruction", "StateDrivenInstruction", "ImpulseReaction"];

    public static void Write(string schema, string[] arguments, OutputFolder output)
    {
        var all = new RecordSchema(schema);
        foreach (var record in all.Families["camera"].Records.Where(record => record.IsPlain))
            if (CameraControlFamily.PartOf(record.Name) is var part && !arguments.Contains(part))
                output.Write($"VeltEngine.Camrig.{part}.cs", Settings(part, record, all));
    }

    static string Settings(string part, StoredRecord record, RecordSchema all)
    {
        var source = new Source().Line("namespace VeltEngine.Camrig;").Line();
        if (blocks.Contains(part))
            source.Line("[System.Serializable]").Line($"public struct {part}");
        else
            source.Line($"public sealed class {part} : VeltBehaviour");
        source.Line("{");
        foreach (var (name, type) in CameraControlFamily.Applied(record))
            source.Line($"public {Field(type, all)} {name}{Default(type)};");
        return source.Line("}").ToString();
    }

    static string Field(string type, RecordSchema all) =>
        type.EndsWith("[]") ? Field(type[..^2], all) + "[]"
        : type.StartsWith("Control_") ? CameraControlFamily.PartOf(type)
        : all.FullName(type["ConfigItem<".Length..^1]);

    static string Default(string type) => type switch
    {
        "ConfigItem<string>" => " = \"\"",
        "Control_C_CamrigBlenderSettings_Config" => " = new()",
        _ => type.EndsWith("[]") ? " = []" : "",
    };
}
