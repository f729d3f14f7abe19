/*
 * Turns one JSON value into the fixed bytes of its column. Write puts 64-bit numbers, floats,
 * booleans and vectors straight into the record; other types go through Cell, which gives four
 * bytes: a number, a text id or the reference that the TableFileWriter returns for pooled content.
 * Nested types call Cell again for their elements, so inner entries enter the pool before the
 * outer one. JSON of the wrong kind makes the JsonElement getters throw, which TextTable reports
 * with the column.
 */
using System.Runtime.InteropServices;
using System.Text.Json;
using DAraz;
using SchemaGen;

namespace Halvor.Table.Compiler;

/// <summary>
/// Writes the values of a text table: numbers, texts and booleans as they are, arrays and vectors as arrays, maps as objects.
/// A localized text is given by its id or by its key.
/// </summary>
/// <param name="texts">those that there are; null when nobody knows</param>
sealed class ValueWriter(TableFileWriter file, TextPool? texts)
{
    /// <summary>
    /// The span has to start at the row's first byte, since column offsets count from there; bytes
    /// outside the column stay untouched.
    /// </summary>
    public void Write(TableColumn column, JsonElement value, Span<byte> record)
    {
        var field = record.Slice(column.Offset, column.Width);
        switch (column.Type)
        {
            case "int64": Put(field, value.GetInt64()); break;
            case "float": Put(field, value.GetSingle()); break;
            case "bool": field[0] = value.GetBoolean() ? (byte)1 : (byte)0; break;
            case "Vector2" or "Vector3": MemoryMarshal.AsBytes<float>(Vector(value, column.Width / sizeof(float))).CopyTo(field); break;
            case "IntNumber":
                // [1001, 2.5] gives the integer in bytes 0 to 3 and the float in bytes 4 to 7.
                Put(field, value[0].GetInt32());
                Put(field[sizeof(int)..], value[1].GetSingle());
                break;
            default: Put(field, Cell(column.Type, value)); break;
        }
    }

    static void Put<T>(Span<byte> field, T value) where T : unmanaged => MemoryMarshal.Write(field, in value);

    /// <summary>What stands in a cell of four bytes: a number, the id of a text or a reference.</summary>
    int Cell(string type, JsonElement value) => type switch
    {
        "int32" => value.GetInt32(),
        "MLString" => Text(value.ValueKind == JsonValueKind.String ? TextId(value.GetString()!) : value.GetInt32()),
        "string" => file.Add(value.GetString()!),
        "Int32Array" => Array(PoolKind.IntArrayPool, value, v => v.GetInt32()),
        "Int64Array" => Array(PoolKind.Int64ArrayPool, value, v => v.GetInt64()),
        "NumberArray" => Array(PoolKind.NumberArrayPool, value, v => v.GetSingle()),
        "Vector2Array" => Array(PoolKind.Vector2ArrayPool, value, v => Vector(v, 2) is var f ? new Vector2(f[0], f[1]) : default),
        "Vector3Array" => Array(PoolKind.Vector3ArrayPool, value, v => Vector(v, 3) is var f ? new Vector3(f[0], f[1], f[2]) : default),
        "StringArray" => Cells("string", value),
        "MLStringArray" => Cells("MLString", value),
        "Int32Table" => Cells("Int32Array", value),
        "NumberTable" => Cells("NumberArray", value),
        "StringTable" => Cells("StringArray", value),
        "MLStringTable" => Cells("MLStringArray", value),
        "StringTripleArray" => Cells("StringTable", value),
        "KVIntInt" => Map(PoolKind.MapIntIntPool, value, v => v.GetInt32()),
        "KVIntNumber" => Map(PoolKind.MapIntNumberPool, value, v => v.GetSingle()),
        "KVIntString" => Map(PoolKind.MapIntIntPool, value, v => Cell("string", v)),
        "KVIntMLString" => Map(PoolKind.MapIntIntPool, value, v => Cell("MLString", v)),
        "KVIntNumberArray" => Map(PoolKind.MapIntIntPool, value, v => Cell("NumberArray", v)),
        "KVIntVector2" => Map(PoolKind.MapIntVector2Pool, value, v => Vector(v, 2) is var f ? new Vector2(f[0], f[1]) : default),
        "KVIntVector3" => Map(PoolKind.MapIntVector3Pool, value, v => Vector(v, 3) is var f ? new Vector3(f[0], f[1], f[2]) : default),
        _ => throw new InvalidDataException($"unknown column type {type}"),
    };

    /// <summary>The id under which the text pools keep the text of a key.</summary>
    public static int TextId(string key) => key.Length == 0 ? 0 : (int)(ZMisc.Hash33(key) & int.MaxValue);

    /// <summary>
    /// Id 0 means no text and passes unchecked, as does any id when texts is null.
    /// </summary>
    int Text(int id) => id == 0 || texts == null || texts.Has(id) ? id : throw new InvalidDataException("there is no such text");

    /// <summary>
    /// In an unused pool, [[1001, 5], [1002, 1]] as Int32Table first stores the empty entry at 0,
    /// then the inner arrays at 2 and 12, each two bytes of count and eight of numbers. The outer
    /// array [2, 12] follows at 22, and 22 goes into the cell.
    /// </summary>
    int Cells(string type, JsonElement value) => Array(PoolKind.IntArrayPool, value, v => Cell(type, v));

    int Array<T>(PoolKind pool, JsonElement value, Func<JsonElement, T> element) where T : unmanaged =>
        file.Add<T>(pool, value.EnumerateArray().Select(element).ToArray());

    /// <summary>
    /// Property names have to be whole numbers, and the pairs keep the order of the text. Where the
    /// values are texts or arrays, a pair holds an id or a reference.
    /// </summary>
    int Map<T>(PoolKind pool, JsonElement value, Func<JsonElement, T> element) where T : unmanaged =>
        file.Add<Pair<T>>(pool, value.EnumerateObject().Select(p => new Pair<T>(int.Parse(p.Name), element(p.Value))).ToArray());

    static float[] Vector(JsonElement value, int length) =>
        value.GetArrayLength() == length ? [.. value.EnumerateArray().Select(v => v.GetSingle())] : throw new InvalidDataException($"a vector of {length} numbers was expected");

    /// <summary>
    /// Pairs are copied to the pool as raw bytes, so this layout is the file's: key, then value
    /// with no gap. A pair of two integers takes eight bytes.
    /// </summary>
    [StructLayout(LayoutKind.Sequential, Pack = 4)]
    readonly record struct Pair<T>(int Key, T Value) where T : unmanaged;
}
