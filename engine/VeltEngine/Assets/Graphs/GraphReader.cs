/*
 * Turns the packed bytes of a graph back into field values on objects that already exist. Set
 * walks the fields of a stored class in order and cuts out one length-prefixed value for each;
 * Read decodes it by kind and calls itself for elements, keys and values, while a record leads
 * back into Set. The reading methods share one span by reference and move it behind what they
 * took, so the order of the reads is the format itself.
 */
using System.Collections;

namespace VeltEngine;

/// <summary>Sets stored fields of the objects of one graph.</summary>
sealed class GraphReader(GraphData graph, Scenode[] nodes, object?[] parts, VeltObject?[] assets, string address)
{
    /// <summary>
    /// Set fills a slot when its class index first comes up, so a missing field is warned about
    /// once per reader. Later objects under that index reuse the binding, which was made for the
    /// type of the first.
    /// </summary>
    readonly StoredField?[]?[] bound = new StoredField?[graph.Classes.Length][];

    public void Set(object target, int classIndex, ReadOnlySpan<byte> values)
    {
        foreach (var field in bound[classIndex] ??= Bind(graph.Classes[classIndex], target.GetType()))
        {
            // Length moves the span before Take cuts from it. The bytes are taken even when the
            // field is gone; otherwise the next field would read them.
            var value = Take(ref values, Length(ref values));
            // An empty value leaves the field as the object already has it.
            if (field == null || value.IsEmpty)
                continue;
            // The field keeps its VolumeParameter, which must exist by now, and the value goes in
            // through Override.
            if (field.Type.Kind == StoredKind.Parameter)
                ((VolumeParameter)field.Info.GetValue(target)!).Override(Read(field.Type.Element!, ref value));
            else
                field.Info.SetValue(target, Read(field.Type, ref value));
        }
    }

    /// <summary>Fields that the class has no more, or with another type, are left out: old content still loads.</summary>
    StoredField?[] Bind(GraphClass stored, Type type) => Array.ConvertAll(stored.Fields, field =>
    {
        var found = StoredClass.Of(type).Find(field.Name);
        // An int that became a float differs, Int32 against Single. An enumeration counts as its
        // underlying number, and an array has the same form as a list of the same elements.
        if (found != null && StoredForms.Of(found.Type) == field.Form)
            return found;
        EngineConsole.LogWarning($"{address}: {stored.Name} has no field {field.Name} of the form {field.Form} any more; its value is left out.");
        return null;
    });

    object? Read(StoredType type, ref ReadOnlySpan<byte> from)
    {
        switch (type.Kind)
        {
            case StoredKind.Value:
                return ValueCodec.Of(type.Type).Read(ref from);
            case StoredKind.Reference:
                return AssetDecoder.Fit(Follow(ref from), type.Type);
            case StoredKind.Record:
                return ReadRecord((StoredRecord)type, ref from);
            case StoredKind.Dictionary:
                return ReadDictionary(type, ref from);
            default:
                return ReadSequence(type, ref from);
        }
    }

    /// <summary>
    /// Gives null for a part that could not be made or is no VeltObject, so one lost object does
    /// not stop the rest.
    /// </summary>
    VeltObject? Follow(ref ReadOnlySpan<byte> from)
    {
        var target = (GraphTarget)Take(ref from, 1)[0];
        if (target == GraphTarget.Nothing)
            return null;
        var index = Length(ref from);
        return target switch
        {
            GraphTarget.Node => nodes[index],
            GraphTarget.Part => parts[index] as VeltObject,
            _ => assets[index],
        };
    }

    // A class index, one more than it is; 0 for null.
    object? ReadRecord(StoredRecord type, ref ReadOnlySpan<byte> from)
    {
        var classIndex = Length(ref from) - 1;
        if (classIndex < 0)
            return null;
        var record = type.Create();
        // The fields of a record have a total length of their own, so the span ends up behind the
        // record whatever Set skips inside it.
        Set(record, classIndex, Take(ref from, Length(ref from)));
        (record as IStoredCallbacks)?.AfterLoad();
        return record;
    }

    // A count, one more than it is; 0 for null.
    IList? ReadSequence(StoredType type, ref ReadOnlySpan<byte> from)
    {
        var count = Length(ref from) - 1;
        if (count < 0)
            return null;
        // Comes before the array is made: at one byte an element or more, a count of 1000 with 10
        // bytes left is refused without the memory being asked for.
        CheckCount(count, from);
        var items = Array.CreateInstance(type.Element!.Type, count);
        for (var i = 0; i < count; i++)
            items.SetValue(Read(type.Element, ref from), i);
        // The variable is typed as Array, so it is passed as one constructor argument and not
        // spread into many.
        return type.Kind == StoredKind.Array ? items : (IList)Activator.CreateInstance(type.Type, items)!;
    }

    IDictionary? ReadDictionary(StoredType type, ref ReadOnlySpan<byte> from)
    {
        var count = Length(ref from) - 1;
        if (count < 0)
            return null;
        CheckCount(count, from);
        var items = (IDictionary)Activator.CreateInstance(type.Type)!;
        // The key is read before its value, as C# evaluates the index first.
        for (var i = 0; i < count; i++)
            items[Read(type.Key!, ref from)!] = Read(type.Element!, ref from);
        return items;
    }

    static void CheckCount(int count, ReadOnlySpan<byte> left)
    {
        if (count > left.Length)
            throw new InvalidDataException("A stored list is longer than its data.");
    }

    /// <summary>
    /// Seven bits a byte, lowest first; a set top bit says that more follow. 0xAC 0x02 gives 44 +
    /// (2 &lt;&lt; 7) = 300. After five bytes without an end it throws.
    /// </summary>
    static int Length(ref ReadOnlySpan<byte> from)
    {
        var length = 0;
        for (var shift = 0; shift < 32; shift += 7)
        {
            var next = Take(ref from, 1)[0];
            length |= (next & 0x7F) << shift;
            if (next < 0x80)
                return length;
        }
        throw new InvalidDataException("A stored length is damaged.");
    }

    static ReadOnlySpan<byte> Take(ref ReadOnlySpan<byte> from, int count)
    {
        // The cast turns a negative count, which a fifth length byte can produce, into a huge one,
        // so one comparison refuses both.
        if ((uint)count > (uint)from.Length)
            throw new InvalidDataException("Stored values are cut short.");
        var taken = from[..count];
        from = from[count..];
        return taken;
    }
}
