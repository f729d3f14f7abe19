/*
 * Turns a JSON file that names a type of the program and gives its value into the bytes that
 * MemoryPack makes of that value, offered as one text asset. Build hands the file to Read, which
 * finds the type by its name in the assemblies of CodeFolder, deserializes the value with the
 * shared settings and serializes it again. Those settings are built on first use and then kept,
 * and other code reaches them through Settings.
 */
using System.IO.Compression;
using System.Text.Json;
using System.Text.Json.Serialization;
using MemoryPack;
using VeltContent.Bundles;
using VeltEngine;

namespace VeltContent.Sources;

/// <summary>
/// A record of the program in its stored form: { "record": "Game.Shape[]", "value": [ ... ] }. Fields have their own names;
/// converters that the program has for its records count here too. "compressed": true packs the whole.
/// </summary>
sealed class RecordSource(string file, string address) : ContentSource(file, address)
{
    public const string Suffix = ".record.json";

    static readonly Lazy<JsonSerializerOptions> settings = new(() =>
    {
        var settings = new JsonSerializerOptions { IncludeFields = true, ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true, UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow };
        // The type that Records gives for an assembly serves merely as a way back to that
        // assembly. A converter found here needs a public constructor without parameters, as
        // CreateInstance passes none.
        foreach (var converter in Records().SelectMany(type => type.Assembly.GetTypes()).Where(type => type.IsSubclassOf(typeof(JsonConverter)) && !type.IsNested).Distinct())
            settings.Converters.Add((JsonConverter)Activator.CreateInstance(converter)!);
        // The serializer takes the first converter in the list that fits, so this general one
        // comes last and a converter of the program for a certain enum wins over it.
        settings.Converters.Add(new JsonStringEnumConverter(allowIntegerValues: false));
        return settings;
    });

    /// <summary>One class of each assembly that has records or knows them.</summary>
    static IEnumerable<Type> Records() => CodeFolder.Assemblies
        .Where(assembly => assembly.GetReferencedAssemblies().Any(used => used.Name == "Orvex.ZShowData"))
        .Select(assembly => assembly.GetTypes()[0]);

    /// <summary>How the program's records are written as text.</summary>
    public static JsonSerializerOptions Settings => settings.Value;

    public override IEnumerable<(string, AssetKind)> Assets => [(Address, AssetKind.Text)];

    public override IEnumerable<BuiltAsset> Build(SourceView build) => [new(Address, AssetKind.Text, Read(File))];

    public static byte[] Read(string file)
    {
        var json = ContentJson.Parse(file);
        var name = json.GetProperty("record").GetString()!;
        // Game.Shape[] is looked up as Game.Shape, and the array type is made from the found
        // element type below.
        var element = name.Replace("[]", "");
        var type = CodeFolder.Assemblies.Select(assembly => assembly.GetType(element)).FirstOrDefault(found => found != null)
            ?? throw new ContentException(file, $"there is no record {element}");
        try
        {
            type = name == element ? type : type.MakeArrayType();
            var bytes = MemoryPackSerializer.Serialize(type, json.GetProperty("value").Deserialize(type, settings.Value));
            return json.TryGetProperty("compressed", out var isCompressed) && isCompressed.GetBoolean() ? Compress(bytes) : bytes;
        }
        catch (Exception e) when (e is JsonException or FormatException or MemoryPackSerializationException)
        {
            throw new ContentException(file, e.Message);
        }
    }

    static byte[] Compress(byte[] bytes)
    {
        // The buffer has the largest size that Brotli can need for this input; the unused end is
        // cut off afterwards.
        var packed = new byte[BrotliEncoder.GetMaxCompressedLength(bytes.Length)];
        return BrotliEncoder.TryCompress(bytes, packed, out var length) ? packed[..length] : throw new InvalidOperationException("the record is too large");
    }
}
