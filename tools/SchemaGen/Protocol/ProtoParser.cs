/*
 * Turns one .proto file into ProtoEnum, ProtoMessage and ProtoService objects by recursive
 * descent. The constructor splits the whole text into tokens with their lines and drops blanks and
 * comments; ParseInto then walks them with one cursor, position, which the reading methods share
 * and which only moves forward. An instance therefore serves a single pass. Names of types stay
 * plain text here; ProtoSchema.Read resolves those of its own files once all of them are parsed.
 */
using System.Text.RegularExpressions;

namespace SchemaGen;

/// <summary>Reads the constructs of the protobuf language that the schema uses; anything else is an error with its line.</summary>
sealed partial class ProtoParser
{
    readonly string file;
    readonly List<(string Text, int Line)> tokens = [];
    int position;
    string package = "";

    public ProtoParser(string path)
    {
        file = Path.GetFileName(path);
        var line = 1;
        foreach (Match match in Token().Matches(File.ReadAllText(path)))
        {
            if (match.Value[0] == '\n')
                line++;
            else if (!char.IsWhiteSpace(match.Value[0]) && !match.Value.StartsWith("//"))
                tokens.Add((match.Value, line));
        }
    }

    /// <summary>
    /// The order of the alternatives matters: a comment must be tried before the single character,
    /// which would split it into slashes, and a quoted text is taken whole, so // inside it starts
    /// no comment. Dots and minus signs belong to words, so .Zproto.Item and -1 are one token each.
    /// </summary>
    [GeneratedRegex("""\n|[^\S\n]+|//[^\n]*|"[^"]*"|[\w.\-]+|.""")]
    private static partial Regex Token();

    public void ParseInto(ProtoSchema schema)
    {
        while (position < tokens.Count)
        {
            switch (Next())
            {
                case "syntax":
                case "import":
                    // Imports are not followed, because ProtoSchema.Read goes through the folder
                    // itself.
                    SkipPast(";");
                    break;
                // Definitions take the package that is current when they are read, so this
                // statement has to stand before them.
                case "package":
                    package = Next();
                    Expect(";");
                    break;
                case "enum":
                    schema.Enums.Add(Enum());
                    break;
                case "message":
                    schema.Messages.Add(Message(null));
                    break;
                case "service":
                    schema.Services.Add(Service());
                    break;
                case var other:
                    throw Error($"unexpected '{other}'");
            }
        }
    }

    ProtoEnum Enum()
    {
        var result = new ProtoEnum(package, Next(), []);
        Expect("{");
        while (!Accept("}"))
        {
            var name = Next();
            Expect("=");
            result.Values.Add(new(name, Number(), FieldOptions()));
            Expect(";");
        }
        return result;
    }

    ProtoMessage Message(ProtoMessage? outer)
    {
        var result = new ProtoMessage(package, Next(), outer);
        Expect("{");
        while (!Accept("}"))
        {
            if (Accept("message"))
                result.Nested.Add(Message(result));
            else if (Accept("option"))
                Option(result.Options, ";");
            else
                result.Fields.Add(Field());
        }
        // Field numbers, not the order in the schema, decide the order of the parameters that
        // ServiceFamily generates, so renumbering a field can move its parameter.
        result.Fields.Sort((a, b) => a.Number.CompareTo(b.Number));
        return result;
    }

    ProtoField Field()
    {
        var repeated = Accept("repeated");
        string type = Next(), key = "";
        if (type == "map")
        {
            Expect("<");
            key = Next();
            Expect(",");
            type = Next();
            Expect(">");
        }
        var name = Next();
        Expect("=");
        var number = (int)Number();
        var options = FieldOptions();
        Expect(";");
        return new(name, number, type, key, repeated, options);
    }

    ProtoService Service()
    {
        var result = new ProtoService(Next(), [], []);
        Expect("{");
        while (!Accept("}"))
        {
            if (Accept("option"))
            {
                Option(result.Options, ";");
                continue;
            }
            Expect("rpc");
            var name = Next();
            Expect("(");
            var request = Next();
            Expect(")");
            Expect("returns");
            Expect("(");
            var reply = Next();
            Expect(")");
            var options = new ProtoOptions();
            Expect("{");
            while (!Accept("}"))
            {
                Expect("option");
                Option(options, ";");
            }
            result.Methods.Add(new(name, request, reply, options));
        }
        return result;
    }

    ProtoOptions FieldOptions()
    {
        var options = new ProtoOptions();
        // Without a bracket the options stay empty. Option returns false after a comma and true
        // after the closing bracket, which ends the loop.
        if (Accept("["))
            while (!Option(options, ",", "]")) { }
        return options;
    }

    /// <summary>Reads "(zschema.name) = value" and one of the ends; true when it was the last.</summary>
    bool Option(ProtoOptions options, params string[] ends)
    {
        Expect("(");
        var name = Next();
        Expect(")");
        Expect("=");
        var value = "";
        // Neighbouring texts are joined with nothing between them: "1-3 " "a" becomes 1-3 a, so
        // the blank must stand inside the quotes.
        do
            value += Next().Trim('"');
        while (tokens[position].Text[0] == '"');
        // The prefix up to the first dot is dropped, zschema.uuid becoming uuid. Add throws when
        // an option is given twice.
        options.Add(name[(name.IndexOf('.') + 1)..], value);
        var end = Next();
        return ends.Contains(end) ? end == ends[^1] : throw Error($"expected '{ends[^1]}', found '{end}'");
    }

    long Number()
    {
        var text = Next();
        return text.StartsWith("0x") ? Convert.ToInt64(text, 16) : long.TryParse(text, out var value) ? value : throw Error($"'{text}' is not a number");
    }

    string Next() => position < tokens.Count ? tokens[position++].Text : throw Error("the file ends too early");

    bool Accept(string text)
    {
        if (position >= tokens.Count || tokens[position].Text != text)
            return false;
        position++;
        return true;
    }

    void Expect(string text)
    {
        // Next() runs before Error does and moves the cursor past the wrong token, so the message
        // carries that token's line.
        if (!Accept(text))
            throw Error($"expected '{text}', found '{Next()}'");
    }

    void SkipPast(string text)
    {
        while (Next() != text) { }
    }

    InvalidOperationException Error(string message) =>
        new($"{file}({(tokens.Count == 0 ? 0 : tokens[Math.Clamp(position - 1, 0, tokens.Count - 1)].Line)}): {message}");
}
