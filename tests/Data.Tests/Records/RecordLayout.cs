/*
 * Works out the bytes that a record should be stored as, from the JSON schemas embedded in this
 * assembly, so that tests can hold them against the serializer's output. The static constructor
 * reads the schemas once into records and unions, which all writes share. Write makes a new
 * instance for each call and passes the root to Value, which chooses by the schema's type name and
 * comes back to itself through Entry, Record, Elements and Map. An instance keeps only the numbers
 * of tracked objects, so these start at 0 in each Write. The output must lie on a MemoryStream,
 * because Tracked cuts it back and writes parts again.
 */
using System.Collections;
using System.Runtime.InteropServices;
using System.Text;
using System.Text.Json;
using VeltEngine;

namespace Data.Tests.Records;

/// <summary>Writes records byte by byte as the schemas say, without the serializer.</summary>
sealed class RecordLayout(BinaryWriter output)
{
    const byte Null = 255;
    /// <summary>
    /// Has two uses: before a union tag that needs 16 bits, and before the number of a tracked
    /// object that was already written.
    /// </summary>
    const byte Reference = 250;

    /// <summary>
    /// Keyed by the name without type arguments. Add throws on a second record of the same name, so
    /// names must be unique across all families.
    /// </summary>
    static readonly Dictionary<string, JsonElement> records = [];
    static readonly Dictionary<string, Dictionary<string, int>> unions = [];

    /// <summary>
    /// Compares by reference, so two equal but separate objects get two numbers.
    /// </summary>
    readonly Dictionary<object, int> tracked = new(ReferenceEqualityComparer.Instance);

    static RecordLayout()
    {
        foreach (var family in Families)
        {
            foreach (var record in family.GetProperty("records").EnumerateArray())
                records.Add(Simple(record.GetProperty("name").GetString()!), record);
            // A tag is stored as a pair of number and type name; it is turned round here because
            // Entry looks up the number by the name of the runtime type.
            foreach (var union in family.GetProperty("unions").EnumerateArray())
                unions.Add(union.GetProperty("base").GetString()!, union.GetProperty("tags").EnumerateArray().ToDictionary(t => t[1].GetString()!, t => t[0].GetInt32()));
        }
    }

    /// <summary>
    /// Parses the resources anew each time it is enumerated.
    /// </summary>
    public static IEnumerable<JsonElement> Families
    {
        get
        {
            var assembly = typeof(RecordLayout).Assembly;
            foreach (var name in assembly.GetManifestResourceNames().Where(n => n.StartsWith("records/") && !n.EndsWith("enums")))
                yield return JsonDocument.Parse(assembly.GetManifestResourceStream(name)!).RootElement;
        }
    }

    public static byte[] Write(object? value, string type)
    {
        var bytes = new MemoryStream();
        new RecordLayout(new(bytes)).Value(value, type);
        return bytes.ToArray();
    }

    /// <summary>
    /// The order of the cases matters: an array suffix is cut first, so "List&lt;int&gt;[]" is an
    /// array of lists. "Dictionary&lt;int,List&lt;string&gt;&gt;" splits at its first comma into
    /// "int" and "List&lt;string&gt;", which is why a key type must not contain a comma. A null of
    /// a union type falls through to the later cases and becomes the single byte 255.
    /// </summary>
    void Value(object? value, string type)
    {
        if (type.EndsWith("[]") || type.StartsWith("List<") || type.StartsWith("ArraySegment<"))
            Elements((IEnumerable?)value, type.EndsWith("[]") ? type[..^2] : type[(type.IndexOf('<') + 1)..^1]);
        else if (type.StartsWith("Dictionary<"))
            Map((IDictionary?)value, type[11..type.IndexOf(',')], type[(type.IndexOf(',') + 1)..^1]);
        else if (type is "string" or "Type")
            Text((string?)value);
        else if (unions.TryGetValue(type, out var tags) && value != null)
            Entry(value, tags[value.GetType().Name]);
        else if (records.TryGetValue(Simple(type), out var record))
            Record(value, record, type);
        else if (value is KeyframeCurve curve)
            Curve(curve);
        else if (value is ColorGradient gradient)
            Gradient(gradient);
        else if (value == null)
            output.Write(Null);
        else
            output.Write(Packed(value is Enum ? Convert.ChangeType(value, Enum.GetUnderlyingType(value.GetType())) : value));
    }

    /// <summary>
    /// Tags from 250 on would collide with the marker bytes, so they take three bytes: 300 becomes
    /// 250, 44, 1.
    /// </summary>
    void Entry(object value, int tag)
    {
        if (tag >= Reference)
        {
            output.Write(Reference);
            output.Write((ushort)tag);
        }
        else
        {
            output.Write((byte)tag);
        }
        var name = value.GetType().Name;
        Record(value, records[name], name);
    }

    void Record(object? value, JsonElement record, string type)
    {
        if (value == null)
        {
            output.Write(Null);
            return;
        }
        var members = Members(record).ToArray();
        var kind = record.TryGetProperty("kind", out var k) ? k.GetString() : "class";
        if (record.TryGetProperty("overlay", out var size))
        {
            // An overlay is stored as the first bytes of its memory, as many as the schema says,
            // with no member count.
            output.Write(Packed(value)[..size.GetInt32()]);
            return;
        }
        if (record.TryGetProperty("tracked", out _))
        {
            Tracked(value, members);
            return;
        }
        if (kind != "raw")
            output.Write((byte)members.Length);
        // A member of type "T" takes the argument from the full type name, so "Pair<int>" gives
        // "int". This works for one type argument only.
        foreach (var (name, memberType) in members)
            Value(Member(value, name), memberType == "T" ? type[(type.IndexOf('<') + 1)..^1] : memberType);
    }

    /// <summary>
    /// Writes the member count, the length of each member, the object's number and then the
    /// members. A first object with two members of 4 bytes each starts with 2, 4, 4, 0.
    /// </summary>
    void Tracked(object value, (string Name, string Type)[] members)
    {
        if (tracked.TryGetValue(value, out var id))
        {
            output.Write(Reference);
            Number(id);
            return;
        }
        // The object is entered before its members are written, so a cycle that leads back to it
        // finds its number and ends.
        tracked.Add(value, id = tracked.Count);
        output.Write((byte)members.Length);
        // Lengths come first, but objects inside must count on.
        var start = output.BaseStream.Position;
        var ends = new List<long>();
        foreach (var (name, type) in members)
        {
            Value(Member(value, name), type);
            ends.Add(output.BaseStream.Position);
        }
        // The lengths are known only now, so the members are lifted out, the stream is cut back to
        // where they began, and they follow again after the lengths.
        var content = ((MemoryStream)output.BaseStream).ToArray()[(int)start..];
        output.BaseStream.SetLength(start);
        output.BaseStream.Position = start;
        foreach (var end in ends)
        {
            // Ends are positions in the stream; moving start along turns them into lengths. A
            // start of 10 with ends 14 and 20 gives 4 and 6.
            Number((int)(end - start));
            start = end;
        }
        Number(id);
        output.Write(content);
    }

    /// <summary>
    /// Takes lengths and object numbers, which are not negative. Up to 127 is one byte; 200 becomes
    /// the marker 132 and then 200, 0.
    /// </summary>
    void Number(int value)
    {
        if (value <= sbyte.MaxValue)
        {
            output.Write((byte)value);
        }
        else if (value <= short.MaxValue)
        {
            output.Write((sbyte)-124);
            output.Write((short)value);
        }
        else
        {
            output.Write((sbyte)-126);
            output.Write(value);
        }
    }

    /// <summary>
    /// Null is stored as length -1 and so stays distinct from an empty list, which is 0.
    /// </summary>
    void Elements(IEnumerable? values, string type)
    {
        var elements = values?.Cast<object?>().ToArray();
        output.Write(elements?.Length ?? -1);
        foreach (var element in elements ?? [])
            Value(element, type);
    }

    void Map(IDictionary? map, string key, string value)
    {
        output.Write(map?.Count ?? -1);
        foreach (DictionaryEntry entry in map ?? new Hashtable())
        {
            Value(entry.Key, key);
            Value(entry.Value, value);
        }
    }

    void Text(string? text)
    {
        if (string.IsNullOrEmpty(text))
        {
            output.Write(text == null ? -1 : 0);
            return;
        }
        var bytes = Encoding.UTF8.GetBytes(text);
        // The complement of a length from 1 up is -2 or less, so it cannot be taken for the -1 of
        // null. A text of 2 characters in 3 bytes starts with -4, 2.
        output.Write(~bytes.Length);
        output.Write(text.Length);
        output.Write(bytes);
    }

    void Curve(KeyframeCurve curve)
    {
        output.Write((byte)3);
        output.Write((int)curve.PreWrapMode);
        output.Write((int)curve.PostWrapMode);
        Elements(curve.Keys, "Keyframe");
    }

    void Gradient(ColorGradient gradient)
    {
        output.Write((byte)3);
        Elements(gradient.ColorKeys, "GradientColorKey");
        Elements(gradient.AlphaKeys, "GradientAlphaKey");
        output.Write((int)gradient.Mode);
    }

    /// <summary>
    /// Copies the value's unmanaged layout. A bool goes its own way because marshalling would make
    /// it 4 bytes, and enums must come as their underlying number because Marshal.SizeOf refuses
    /// them.
    /// </summary>
    static byte[] Packed(object value)
    {
        if (value is bool flag)
            return [flag ? (byte)1 : (byte)0];
        var bytes = new byte[Marshal.SizeOf(value)];
        var pin = GCHandle.Alloc(bytes, GCHandleType.Pinned);
        Marshal.StructureToPtr(value, pin.AddrOfPinnedObject(), false);
        pin.Free();
        return bytes;
    }

    /// <summary>
    /// Members of the base come first, through all levels, since members are stored by position and
    /// not by name.
    /// </summary>
    static IEnumerable<(string Name, string Type)> Members(JsonElement record) =>
        (record.TryGetProperty("base", out var parent) ? Members(records[parent.GetString()!]) : [])
            .Concat(record.GetProperty("members").EnumerateArray().Select(m => (m[0].GetString()!, m[1].GetString()!)));

    static object? Member(object value, string name) =>
        value.GetType().GetField(name) is { } field ? field.GetValue(value) : value.GetType().GetProperty(name)!.GetValue(value);

    static string Simple(string type) => type.Split('<')[0];
}
