/*
 * Makes a converter for each ConfigItem type that the serializer meets, which reads either a plain
 * value or a formula.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Orvex.ZGame;

/// <summary>A setting in records is its plain value, or a formula as a text that begins with "=".</summary>
public sealed class ConfigItemConverter : JsonConverterFactory
{
    public override bool CanConvert(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(ConfigItem<>);

    /// <summary>
    /// For ConfigItem&lt;float&gt; this closes Of&lt;&gt; with float and creates an
    /// Of&lt;float&gt;.
    /// </summary>
    public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
        (JsonConverter)Activator.CreateInstance(typeof(Of<>).MakeGenericType(type.GetGenericArguments()))!;

    sealed class Of<T> : JsonConverter<ConfigItem<T>>
    {
        public override ConfigItem<T> Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.TokenType == JsonTokenType.String && reader.GetString()! is ['=', .. var formula]
                ? new() { IsUse = true, CalculatorExpression = FormulaReader.Read(formula) }
                : new() { IsUse = true, Value = JsonSerializer.Deserialize<T>(ref reader, options) };

        public override void Write(Utf8JsonWriter writer, ConfigItem<T> value, JsonSerializerOptions options) => throw new NotSupportedException();
    }
}
