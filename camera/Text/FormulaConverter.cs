/*
 * Turns a JSON string into the items of a formula in suffix order, as Calculator evaluates them,
 * by way of FormulaReader.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Orvex.ZGame;

/// <summary>Conditions in records are written as formulas.</summary>
public sealed class FormulaConverter : JsonConverter<List<CalculatorItem>>
{
    /// <summary>
    /// JSON null does not get here: by default the serializer sets it itself.
    /// </summary>
    public override List<CalculatorItem> Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => FormulaReader.Read(reader.GetString()!);

    public override void Write(Utf8JsonWriter writer, List<CalculatorItem> value, JsonSerializerOptions options) => throw new NotSupportedException();
}
