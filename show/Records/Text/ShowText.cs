/*
 * Builds the binary data of all shows from JSON files. Build gives each file a reader and calls
 * ReadShow, which notes the owner and sends names it doesn't know to ReadRecords; that creates
 * records by reflection, and ReadMember fills their fields with the help of Find and Value. The
 * reader goes down by reference, and each step leaves it on the last token of the value it read,
 * where Next goes on. Once all files are in, ShareData runs and the whole is serialized.
 */
using System.Collections;
using System.Reflection;
using System.Runtime.InteropServices;
using System.Text.Json;
using System.Text.Json.Serialization;
using MemoryPack;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>
/// Reads shows as people write them, a file each: { "skill": 110101, "effects": [{ "start": 0.2, "fxpath": "effect/slash", "scale": [2, 2, 2] }] }.
/// First comes whose show it is, then lists of records. These name only what differs from a new record, wherever it is stored.
/// Numbers that stand for something may be written as such: "ERotModel.World".
/// </summary>
public static class ShowText
{
    /// <summary>
    /// A file can't name these: members of a part are written as if they were the record's own.
    /// </summary>
    static readonly string[] parts_ = ["BaseShare", "Share", "Share2"], numbers_ = ["BaseShareId", "ShareId", "Share2Id"];

    /// <summary>Where kinds of numbers are.</summary>
    static readonly string[] places_ = ["Orvex.ZGame.", "Orvex.ZAnim.", "Orvex.", "Zproto."];

    /// <summary>Lists whose items belong together.</summary>
    static readonly (string, string)[] pairs_ = [("timeParams", "speedParams"), ("WeaponPoint", "WeaponSwitch")];

    /// <param name="check">is told the owner, or a record's member, and what text or number stands there; throws if there is no such thing</param>
    /// <exception cref="JsonException">Has the file as its path, and the line.</exception>
    public static byte[] Build(IEnumerable<(string File, byte[] Text)> files, JsonSerializerOptions settings, Action<string, object> check)
    {
        var all = new ZShowDataSourceTotal();
        // A copy, since settings that have been used refuse new converters. Those added go to the
        // front, as the first that fits a type wins.
        settings = new(settings);
        foreach (var converter in new JsonConverter[] { new Numbers<Vector2>(), new Numbers<Vector3>(), new Numbers<Vector4>(), new Numbers<Color>() })
            settings.Converters.Insert(0, converter);
        foreach (var (file, text) in files)
        {
            var reader = new Utf8JsonReader(text, new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
            try
            {
                ReadShow(ref reader, all, settings, check);
            }
            catch (Exception e) when (e is JsonException or FormatException or ArgumentException or InvalidOperationException)
            {
                // The reader stands where it failed, and the line breaks before its token give the
                // line, counted from 0: a mistake in the third line gives 2.
                throw new JsonException(e.Message, file, text.AsSpan(0, (int)reader.TokenStartIndex).Count((byte)'\n'), null, e);
            }
        }
        // Comes after the last file, so that the records of all files are there.
        all.ShareData();
        return MemoryPackSerializer.Serialize(all);
    }

    static void ReadShow(ref Utf8JsonReader reader, ZShowDataSourceTotal all, JsonSerializerOptions settings, Action<string, object> check)
    {
        var source = new ZShowDataSource();
        // Runs only after the last member: by then source has its records, and a template may also
        // stand after its state.
        Action? file = null;
        var template = "";
        reader.Read();
        while (Next(ref reader, out var name))
            switch (name)
            {
                // name is a new variable on each turn of the loop, so the actions below keep the
                // one they were made with.
                case "skill" or "buff" or "bullet":
                    var id = reader.GetInt64();
                    check(name, id);
                    file = () => (name == "skill" ? all.SkillDict! : name == "buff" ? all.BuffDict! : all.BulletDict!).Add(id, source.ToRuntime());
                    break;
                case "clip":
                    var clip = reader.GetString()!;
                    check(name, clip);
                    file = () => all.ClipDict!.Add(clip, source.ToRuntime());
                    break;
                case "template":
                    template = reader.GetString()!;
                    check(name, template);
                    break;
                case "state" or "upperState":
                    var numbers = ReadStates(ref reader, settings);
                    file = () =>
                    {
                        var templates = name == "state" ? all.BaseStateDict! : all.UpperStateDict!;
                        if (!templates.TryGetValue(template, out var states))
                            templates.Add(template, states = []);
                        // All the numbers get one and the same show object.
                        var show = source.ToRuntime();
                        numbers.ForEach(number => states.Add(number, show));
                    };
                    break;
                // Any other name must be a public field of ZShowDataSource that holds a list.
                default:
                    ReadRecords(ref reader, ListOf(source, name), settings, check);
                    break;
            }
        (file ?? throw new JsonException("it needs a skill, buff, bullet, clip or state whose show it is"))();
    }

    /// <summary>One, or a list of those that show the same.</summary>
    static List<ushort> ReadStates(ref Utf8JsonReader reader, JsonSerializerOptions settings)
    {
        // The casts below unbox, so the type asked of Value must be ushort itself.
        List<ushort> states = [];
        if (reader.TokenType != JsonTokenType.StartArray)
            states.Add((ushort)Value(ref reader, typeof(ushort), settings));
        else
            while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
                states.Add((ushort)Value(ref reader, typeof(ushort), settings));
        return states;
    }

    static IList ListOf(ZShowDataSource source, string name) =>
        typeof(ZShowDataSource).GetField(name)?.GetValue(source) as IList ?? throw new JsonException($"there is no list {name}");

    static void ReadRecords(ref Utf8JsonReader reader, IList records, JsonSerializerOptions settings, Action<string, object> check)
    {
        if (reader.TokenType != JsonTokenType.StartArray)
            throw new JsonException("a list of records is needed");
        var type = records.GetType().GetGenericArguments()[0];
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
        {
            var record = Activator.CreateInstance(type)!;
            // The record stands before its parts, so its own field wins over one of the same name
            // in a part. Parts that are null are left out.
            object[] owners = [record, .. parts_.Select(part => type.GetField(part)?.GetValue(record)).OfType<object>()];
            while (Next(ref reader, out var name))
                ReadMember(ref reader, name, owners, settings, check);
            // A list that is missing or null counts as 0, so both may be absent, but 3 items
            // beside 2 fail.
            foreach (var (first, second) in pairs_)
                if (LengthOf(owners, first) != LengthOf(owners, second))
                    throw new JsonException($"{first} and {second} need the same length");
            if (record is AudioData { Share.isPostOnStop: true, BaseShare.IsLoop: true })
                throw new JsonException("nobody would end a sound that begins at the end and goes round");
            records.Add(record);
        }
    }

    static void ReadMember(ref Utf8JsonReader reader, string name, object[] owners, JsonSerializerOptions settings, Action<string, object> check)
    {
        var (owner, field) = Find(owners, name) ?? throw new JsonException($"{owners[0].GetType().Name} has no {name}");
        var value = Value(ref reader, field.FieldType, settings);
        // What has a fixed number of entries has them from the beginning.
        if (field.GetValue(owner) is Array { Length: > 0 } usual && ((Array)value).Length != usual.Length)
            throw new JsonException($"{name} needs {usual.Length} numbers");
        if (value is KeyframeCurve { Length: 0 })
            throw new JsonException($"{name} needs a key");
        if (value is string)
            check(name, value);
        // Comes last, so that a refused value is never stored. The owner may be a part, which the
        // record already holds.
        field.SetValue(owner, value);
    }

    static (object Owner, FieldInfo Field)? Find(object[] owners, string name)
    {
        if (!parts_.Contains(name) && !numbers_.Contains(name))
            foreach (var owner in owners)
                if (owner.GetType().GetField(name) is { } field)
                    return (owner, field);
        return null;
    }

    static int LengthOf(object[] owners, string name) => Find(owners, name) is var (owner, field) && field.GetValue(owner) is ICollection items ? items.Count : 0;

    static object Value(ref Utf8JsonReader reader, Type type, JsonSerializerOptions settings)
    {
        // Takes a text with exactly one dot, for a primitive field: "ERotModel.World" finds
        // ERotModel, parses World and converts it to the field's type. Enum fields aren't
        // primitive and go to the serializer.
        if (type.IsPrimitive && reader.TokenType == JsonTokenType.String && reader.GetString()!.Split('.') is [var kind, var name])
            return Convert.ChangeType(Enum.Parse(EnumOf(kind), name), type);
        // A null in the file is refused, so callers can count on a value.
        return JsonSerializer.Deserialize(ref reader, type, settings) ?? throw new JsonException("a value is needed");
    }

    /// <summary>
    /// Goes through the loaded assemblies, trying the prefixes of places_ in their order in each,
    /// and passes over types of that name that are no enum.
    /// </summary>
    static Type EnumOf(string name) =>
        AppDomain.CurrentDomain.GetAssemblies().SelectMany(assembly => places_.Select(place => assembly.GetType(place + name)))
            .FirstOrDefault(type => type?.IsEnum == true) ?? throw new JsonException($"there is no kind of number {name}");

    /// <summary>Goes to the value of the next member of an object.</summary>
    static bool Next(ref Utf8JsonReader reader, out string name)
    {
        // Expects the reader on the opening brace, or on the last token of the value before. At
        // the end it stays on the closing brace, from where the loop over an array can read on.
        reader.Read();
        if (reader.TokenType == JsonTokenType.EndObject)
        {
            name = "";
            return false;
        }
        name = reader.GetString()!;
        return reader.Read();
    }

    /// <summary>
    /// Reads a vector or color from a list of floats, taken as the fields of T in their order in
    /// memory.
    /// </summary>
    sealed class Numbers<T> : JsonConverter<T> where T : unmanaged
    {
        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            var numbers = JsonSerializer.Deserialize<float[]>(ref reader, options)!;
            // A Vector3 has 12 bytes, so [2, 2, 2] fits with 3 * 4, and [2, 2] is refused.
            return numbers.Length * sizeof(float) == Marshal.SizeOf<T>() ? MemoryMarshal.Cast<float, T>(numbers)[0]
                : throw new JsonException($"{Marshal.SizeOf<T>() / sizeof(float)} numbers are needed");
        }

        /// <summary>
        /// The settings serve for reading only; the result is written by MemoryPack.
        /// </summary>
        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => throw new NotSupportedException();
    }
}
