/*
 * Gathers nodes, parts, classes and asset keys and turns JSON field values into the bytes of a
 * GraphData. Callers fill Nodes, call AddPart for each component and take the result from Finish.
 * Classes and assets are referred to by their position in lists that only grow, so an index once
 * given stays valid. WriteFields and the Write methods call each other, since a record has fields
 * of its own.
 */
using System.Text.Json;
using VeltEngine;

namespace VeltContent.Graphs;

/// <summary>Collects the objects of a template, scene or data asset in their stored form.</summary>
sealed class GraphBuilder
{
    readonly List<Type> classes = [];
    readonly List<GraphPart> parts = [];
    readonly List<AssetKey> assets = [];

    public List<GraphNode> Nodes { get; } = [];

    public int IndexOf(AssetKey asset)
    {
        if (!assets.Contains(asset))
            assets.Add(asset);
        return assets.IndexOf(asset);
    }

    /// <param name="fields">By stored name, each with who knows the references in it.</param>
    /// <exception cref="FormatException">A field does not exist or its value does not fit; says which.</exception>
    public void AddPart(Type type, int node, IReadOnlyDictionary<string, (JsonElement Value, IReferences Scope)> fields) =>
        parts.Add(new(ClassOf(type), node, WriteFields(type, fields)));

    /// <summary>
    /// Call it after the last AddPart: the lists are copied here, and writing a part can still add
    /// the classes of its records.
    /// </summary>
    public GraphData Finish() => new()
    {
        Classes = [.. classes.Select(type => new GraphClass(type.FullName!, [.. StoredClass.Of(type).Fields.Select(field => new GraphField(field.Name, StoredForms.Of(field.Type)))]))],
        Nodes = [.. Nodes],
        Parts = [.. parts],
        Assets = [.. assets],
    };

    int ClassOf(Type type)
    {
        if (!classes.Contains(type))
            classes.Add(type);
        return classes.IndexOf(type);
    }

    byte[] WriteFields(Type type, IReadOnlyDictionary<string, (JsonElement Value, IReferences Scope)> fields)
    {
        var stored = StoredClass.Of(type);
        // Names are checked first, because the loop below goes by the stored fields and would
        // silently drop a name it does not know.
        foreach (var name in fields.Keys)
            if (stored.Find(name) == null)
                throw new FormatException($"{type.Name} stores no field {name}; it has {string.Join(", ", stored.Fields.Select(f => f.Name))}");
        var bytes = new MemoryStream();
        using var into = new BinaryWriter(bytes);
        foreach (var field in stored.Fields)
        {
            // A field left out has length 0 and no bytes, while a list given as null has length 1
            // and holds a single 0.
            var value = fields.TryGetValue(field.Name, out var given) ? Write(field, given.Value, given.Scope) : [];
            into.Write7BitEncodedInt(value.Length);
            into.Write(value);
        }
        return bytes.ToArray();
    }

    byte[] Write(StoredField field, JsonElement json, IReferences scope)
    {
        try
        {
            var bytes = new MemoryStream();
            using var into = new BinaryWriter(bytes);
            Write(field.Type, json, scope, into);
            return bytes.ToArray();
        }
        catch (FormatException e)
        {
            // Fields inside records come through here as well, so the names pile up to a path such
            // as "outer: inner: message".
            throw new FormatException($"{field.Name}: {e.Message}");
        }
    }

    void Write(StoredType type, JsonElement json, IReferences scope, BinaryWriter into)
    {
        var isNull = json.ValueKind == JsonValueKind.Null;
        switch (type.Kind)
        {
            case StoredKind.Value:
                // Null is kept only for reference types; a value type passes it on to ValueParser,
                // where an int, for instance, fails with a FormatException.
                into.Write(ValueCodec.Of(type.Type).Write(isNull && !type.Type.IsValueType ? null : ValueParser.Parse(type.Type, json)));
                break;
            case StoredKind.Reference:
                var (target, index) = isNull ? default : scope.Find(json.ValueKind == JsonValueKind.String ? json.GetString()! : throw new FormatException($"{json} is no address"), type.Type);
                into.Write((byte)target);
                if (target != GraphTarget.Nothing)
                    into.Write7BitEncodedInt(index);
                break;
            case StoredKind.Parameter:
                Write(type.Element!, json, scope, into);
                break;
            case StoredKind.Record when isNull:
                into.Write7BitEncodedInt(0);
                break;
            case StoredKind.Record:
                Expect(json, JsonValueKind.Object);
                // As 0 already means a null record, the class with index 0 is written as 1.
                into.Write7BitEncodedInt(ClassOf(type.Type) + 1);
                // The fields of a record inherit the scope, so a reference deep inside is looked
                // up by the same object as one at the top.
                var record = WriteFields(type.Type, json.EnumerateObject().ToDictionary(field => field.Name, field => (field.Value, scope)));
                into.Write7BitEncodedInt(record.Length);
                into.Write(record);
                break;
            // Must stay below the kinds that treat null in their own way and above the
            // collections, whose Expect would refuse it.
            case var _ when isNull:
                into.Write7BitEncodedInt(0);
                break;
            case StoredKind.Dictionary:
                Expect(json, JsonValueKind.Object);
                // The count is raised by 1 to tell an empty dictionary, written as 1, from a null
                // one, written as 0; three items give 4. Lists below do the same.
                into.Write7BitEncodedInt(json.EnumerateObject().Count() + 1);
                foreach (var item in json.EnumerateObject())
                {
                    into.Write(ValueCodec.Of(type.Key!.Type).Write(Key(type.Key.Type, item.Name)));
                    Write(type.Element!, item.Value, scope, into);
                }
                break;
            default:
                Expect(json, JsonValueKind.Array);
                into.Write7BitEncodedInt(json.GetArrayLength() + 1);
                foreach (var item in json.EnumerateArray())
                    Write(type.Element!, item, scope, into);
                break;
        }
    }

    /// <summary>
    /// Keys are property names and therefore text. A key that is neither string nor enum must read
    /// as a whole number before it is converted, so "1.5" is refused even where the type could hold
    /// it.
    /// </summary>
    static object Key(Type type, string name) =>
        type == typeof(string) ? name
        : type.IsEnum ? Enum.TryParse(type, name, out var value) ? value : throw new FormatException($"{name} is no {type.Name}")
        : long.TryParse(name, out _) || ulong.TryParse(name, out _) ? Convert.ChangeType(name, type, System.Globalization.CultureInfo.InvariantCulture)
        : throw new FormatException($"{name} is no {type.Name}");

    static void Expect(JsonElement json, JsonValueKind kind)
    {
        if (json.ValueKind != kind)
            throw new FormatException($"{json} is no {(kind == JsonValueKind.Array ? "list" : "object")}");
    }
}
