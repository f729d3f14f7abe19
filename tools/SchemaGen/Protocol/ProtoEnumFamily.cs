/*
 * Writes one C# file per enumeration of the schema, each member cast from its number there, with
 * the name taken from the code_name option where it is set and else from the schema.
 */
namespace SchemaGen;

/// <summary>Enumerations shared with the servers.</summary>
static class ProtoEnumFamily
{
    public static void Write(string schema, string[] arguments, OutputFolder output)
    {
        foreach (var type in ProtoSchema.Read(schema).Enums)
        {
            var source = new Source().Line($"namespace {type.Package};").Line().Line($"public enum {type.Name}").Line("{");
            foreach (var value in type.Values)
                source.Line($"{Source.Name(value.Options.GetValueOrDefault("code_name", value.Name))} = {value.Number},");
            output.Write($"{type.Package}.{type.Name}.cs", source.Line("}").ToString());
        }
    }
}
