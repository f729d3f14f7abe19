using System.Text;

namespace SchemaGen;

/// <summary>Indented C# text; a line that ends in an opening brace indents what follows.</summary>
sealed class Source
{
    readonly StringBuilder text = new();
    int depth;

    public Source Line(string line = "")
    {
        if (line.StartsWith('}'))
            depth--;
        if (line.Length > 0)
            text.Append(' ', depth * 4).Append(line);
        text.Append('\n');
        if (line.EndsWith('{'))
            depth++;
        return this;
    }

    public override string ToString() => text.ToString();

    static readonly HashSet<string> keywords =
    [
        "abstract", "as", "base", "bool", "break", "byte", "case", "catch", "char", "checked", "class", "const", "continue", "decimal", "default",
        "delegate", "do", "double", "else", "enum", "event", "explicit", "extern", "false", "finally", "fixed", "float", "for", "foreach", "goto",
        "if", "implicit", "in", "int", "interface", "internal", "is", "lock", "long", "namespace", "new", "null", "object", "operator", "out",
        "override", "params", "private", "protected", "public", "readonly", "ref", "return", "sbyte", "sealed", "short", "sizeof", "stackalloc",
        "static", "string", "struct", "switch", "this", "throw", "true", "try", "typeof", "uint", "ulong", "unchecked", "unsafe", "ushort",
        "using", "virtual", "void", "volatile", "while",
    ];

    public static string Name(string name) => keywords.Contains(name) ? "@" + name : name;
}
