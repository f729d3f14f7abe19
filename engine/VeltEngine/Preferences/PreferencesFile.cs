using System.Buffers;
using System.Globalization;
using System.Text.Json;

namespace VeltEngine;

/// <summary>One JSON object of integers, floats (always with a point or an exponent) and texts.</summary>
static class PreferencesFile
{
    static readonly JsonWriterOptions Readable = new() { Indented = true, Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>Stands among the values that follow a damaged file.</summary>
    public const string Lost = "LOST";

    /// <summary>A damaged file is copied, so that the next save does not destroy what is left of it.</summary>
    /// <returns>null when there is a file that cannot be read now</returns>
    public static Dictionary<string, object?>? Read(string path)
    {
        try
        {
            return Parse(File.ReadAllBytes(path));
        }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException)
        {
            return [];
        }
        catch (Exception e) when (e is JsonException or FormatException or OverflowException or InvalidOperationException)
        {
            EngineConsole.LogError($"The settings in {path} are damaged and start anew: {e.Message}");
            CopyAside(path);
            return new() { [Lost] = 1 };
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineConsole.LogError($"The settings in {path} cannot be read: {e.Message}");
            return null;
        }
    }

    /// <summary>Whoever reads the file sees all of the old settings or all of the new ones, however the program ends.</summary>
    public static bool Write(string path, Dictionary<string, object?> values)
    {
        var next = path + ".new";
        try
        {
            using (var file = new FileStream(next, FileMode.Create, FileAccess.Write, FileShare.None))
            {
                file.Write(Format(values));
                file.Flush(flushToDisk: true);
            }
            File.Move(next, path, overwrite: true);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineConsole.LogError($"The settings cannot be written to {path}: {e.Message}");
            return false;
        }
    }

    static Dictionary<string, object?> Parse(byte[] json)
    {
        var values = new Dictionary<string, object?>();
        var reader = new Utf8JsonReader(json);
        Expect(ref reader, JsonTokenType.StartObject);
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            var key = reader.GetString()!;
            reader.Read();
            values[key] = reader.TokenType == JsonTokenType.String ? reader.GetString()!
                : reader.ValueSpan.IndexOfAny(".eE"u8) < 0 ? (object)reader.GetInt32()
                : reader.GetSingle();
        }
        if (reader.TokenType != JsonTokenType.EndObject || reader.Read())
            throw new JsonException("it does not end where it should");
        return values;
    }

    static void Expect(ref Utf8JsonReader reader, JsonTokenType type)
    {
        if (!reader.Read() || reader.TokenType != type)
            throw new JsonException("it does not begin as it should");
    }

    static ReadOnlySpan<byte> Format(Dictionary<string, object?> values)
    {
        var bytes = new ArrayBufferWriter<byte>();
        using var writer = new Utf8JsonWriter(bytes, Readable);
        writer.WriteStartObject();
        foreach (var (key, value) in values)
        {
            writer.WritePropertyName(key);
            if (value is string text)
                writer.WriteStringValue(text);
            else if (value is int number)
                writer.WriteNumberValue(number);
            else
                writer.WriteRawValue(Format((float)value!));
        }
        writer.WriteEndObject();
        writer.Flush();
        return bytes.WrittenSpan;
    }

    static string Format(float value)
    {
        var digits = value.ToString(CultureInfo.InvariantCulture);
        return digits.AsSpan().IndexOfAny('.', 'E') < 0 ? digits + ".0" : digits;
    }

    static void CopyAside(string path)
    {
        try
        {
            // Without a file the next start would take the player for a new one.
            File.Copy(path, path + ".damaged", overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineConsole.LogError($"{path} cannot be copied: {e.Message}");
        }
    }
}
