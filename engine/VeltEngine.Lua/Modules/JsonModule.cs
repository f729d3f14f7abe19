/*
 * Converts between JSON text and script tables. Open and OpenSafe fill the same module table, the
 * latter with functions wrapped by Guard. Decode walks the tokens of a Utf8JsonReader and
 * ReadValue builds the tables on the stack by calling itself; Encode does the reverse with
 * WriteValue and WriteTable, which call each other for nested tables. All of them hand values over
 * on the stack, so each push must be matched by a store or a pop.
 */
using System.Buffers;
using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Unicode;

namespace VeltEngine.Lua.Modules;

/// <summary>"cjson": texts to tables and back. A null inside a table is the module's value "null".</summary>
public static class JsonModule
{
    const int DeepestLevel = 1000, SparseLimit = 10;

    /// <summary>
    /// The reader would otherwise stop at its own limit of 64 levels.
    /// </summary>
    static readonly JsonReaderOptions reading = new() { MaxDepth = DeepestLevel };
    static readonly JsonWriterOptions writing = new() { MaxDepth = DeepestLevel, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static int Open(LuaStack stack) => Open(stack, Encode, Decode);

    /// <summary>The functions return nil and the message in place of an error.</summary>
    public static int OpenSafe(LuaStack stack) => Open(stack, Guard(Encode), Guard(Decode));

    /// <summary>
    /// Each SetField takes the value on top into the table below it, so the table alone is left as
    /// the one result.
    /// </summary>
    static int Open(LuaStack stack, LuaCode encode, LuaCode decode)
    {
        stack.NewTable();
        stack.PushFunction(encode, "encode");
        stack.SetField(-2, "encode");
        stack.PushFunction(decode, "decode");
        stack.SetField(-2, "decode");
        stack.PushNull();
        stack.SetField(-2, "null");
        return 1;
    }

    static LuaCode Guard(LuaCode code) => stack =>
    {
        try
        {
            return code(stack);
        }
        catch (Exception e)
        {
            // Drops the arguments and half-built tables, so that exactly nil and the message are
            // returned.
            stack.SetTop(0);
            stack.PushNil();
            stack.PushString(e.Message);
            return 2;
        }
    };

    static int Decode(LuaStack stack)
    {
        var reader = new Utf8JsonReader(stack.ReadBytes(1), reading);
        // Moves to the first token, where ReadValue expects the reader to be; empty text throws
        // here.
        reader.Read();
        ReadValue(stack, ref reader);
        if (reader.Read())
            throw new JsonException("more text after the value");
        return 1;
    }

    /// <summary>
    /// Starts on the first token of a value, pushes exactly one value and leaves the reader on the
    /// value's last token. The loops for objects and arrays rely on this.
    /// </summary>
    static void ReadValue(LuaStack stack, ref Utf8JsonReader reader)
    {
        // Each nested level keeps its table and key on the stack, so room is reserved anew at
        // each.
        stack.Reserve(4);
        switch (reader.TokenType)
        {
            case JsonTokenType.StartObject:
                stack.NewTable();
                while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
                {
                    ReadText(stack, ref reader);
                    reader.Read();
                    ReadValue(stack, ref reader);
                    stack.SetPair(-3);
                }
                break;
            case JsonTokenType.StartArray:
                stack.NewTable();
                // A null item is pushed as the module's "null" and not as nil, so [1,null,3] keeps
                // its three places.
                for (var i = 1; reader.Read() && reader.TokenType != JsonTokenType.EndArray; i++)
                {
                    ReadValue(stack, ref reader);
                    stack.SetItem(-2, i);
                }
                break;
            case JsonTokenType.String:
                ReadText(stack, ref reader);
                break;
            // Whole numbers stay integers. 1.5, 1.0 and 9223372036854775808, which is too large
            // for a long, go on to the next case as doubles.
            case JsonTokenType.Number when reader.TryGetInt64(out var integer):
                stack.Push(integer);
                break;
            case JsonTokenType.Number:
                stack.Push(reader.GetDouble());
                break;
            case JsonTokenType.True or JsonTokenType.False:
                stack.Push(reader.TokenType == JsonTokenType.True);
                break;
            default:
                stack.PushNull();
                break;
        }
    }

    static void ReadText(LuaStack stack, ref Utf8JsonReader reader)
    {
        // Only text with escapes has to be decoded into a string; other text is already the UTF-8
        // bytes to push.
        if (reader.ValueIsEscaped)
            stack.PushString(reader.GetString());
        else
            stack.PushBytes(reader.ValueSpan);
    }

    static int Encode(LuaStack stack)
    {
        var text = new ArrayBufferWriter<byte>();
        // The writer is disposed before the text is used, because that flushes its last bytes into
        // the buffer.
        using (var writer = new Utf8JsonWriter(text, writing))
            WriteValue(stack, 1, writer, 0);
        stack.PushBytes(text.WrittenSpan);
        return 1;
    }

    static void WriteValue(LuaStack stack, int index, Utf8JsonWriter writer, int depth)
    {
        if (depth > DeepestLevel)
            throw new JsonException("the table is too deep, or contains itself");
        switch (stack.KindOf(index))
        {
            case LuaKind.Nil or LuaKind.Pointer: writer.WriteNullValue(); break;
            case LuaKind.Boolean: writer.WriteBooleanValue(stack.Read<bool>(index)); break;
            // Integers are written apart so that those beyond 2^53 keep all their digits.
            case LuaKind.Number when stack.IsInteger(index): writer.WriteNumberValue(stack.Read<long>(index)); break;
            // Infinity and NaN have no JSON form, and the writer throws for them.
            case LuaKind.Number: writer.WriteNumberValue(stack.Read<double>(index)); break;
            case LuaKind.String: writer.WriteStringValue(Text(stack, index)); break;
            // The index is made absolute because WriteTable pushes values, which would shift an
            // index such as -1.
            case LuaKind.Table: WriteTable(stack, stack.Absolute(index), writer, depth); break;
            case var kind: throw new JsonException($"a {kind.ToString().ToLowerInvariant()} has no text form");
        }
    }

    static ReadOnlySpan<byte> Text(LuaStack stack, int index) =>
        stack.ReadBytes(index) is var bytes && Utf8.IsValid(bytes) ? bytes : throw new JsonException("a string is not UTF-8");

    static void WriteTable(LuaStack stack, int table, Utf8JsonWriter writer, int depth)
    {
        stack.Reserve(8);
        // An empty table has length 0 and is therefore written as {}, not [].
        if (ArrayLength(stack, table) is var length and > 0)
        {
            writer.WriteStartArray();
            // Holes are read as nil and written as null: the keys 1 and 4 give an array of four
            // items, two of them null.
            for (var i = 1; i <= length; i++)
            {
                stack.GetItem(table, i);
                WriteValue(stack, -1, writer, depth + 1);
                stack.Pop();
            }
            writer.WriteEndArray();
            return;
        }
        writer.WriteStartObject();
        // Next replaces the key on top with the next key and its value; the Pop removes only the
        // value, as the key is needed to go on.
        for (stack.PushNil(); stack.Next(table); stack.Pop())
        {
            // Reading a number as text would change the key that the walk goes on from.
            if (stack.KindOf(-2) == LuaKind.Number)
                writer.WritePropertyName(stack.IsInteger(-2) ? stack.Read<long>(-2).ToString(CultureInfo.InvariantCulture) : stack.Read<double>(-2).ToString(CultureInfo.InvariantCulture));
            else
                writer.WritePropertyName(Text(stack, -2));
            WriteValue(stack, -1, writer, depth + 1);
        }
        writer.WriteEndObject();
    }

    /// <summary>0 for a table with other keys than the numbers from 1 on.</summary>
    static long ArrayLength(LuaStack stack, int table)
    {
        long count = 0, last = 0;
        for (stack.PushNil(); stack.Next(table); stack.Pop())
        {
            if (stack.KindOf(-2) != LuaKind.Number || !stack.IsInteger(-2) || stack.Read<long>(-2) is var key && key < 1)
            {
                // Leaving the walk early must remove both the key and the value.
                stack.Pop(2);
                return 0;
            }
            count++;
            last = Math.Max(last, key);
        }
        // Up to 10 any holes are accepted; beyond that, at least half of the places must be
        // filled. The keys 1 to 6 and 12 pass, as 12 <= 7 * 2, but 1 and 12 alone throw.
        return last <= SparseLimit || last <= count * 2 ? last : throw new JsonException("excessively sparse array");
    }
}
