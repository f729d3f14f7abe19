/*
 * Turns the text of a shader file into a ShaderSource in one walk from front to back, without
 * building a list of words first. ReadFile takes a word from Next and hands over to the method for
 * that part, which reads on until its part ends. The methods share the position in the text, so
 * the order in which they call each other is the grammar itself. Optional parts are tried by
 * reading a word and setting the position back if it does not fit. Text that breaks the grammar
 * ends the reading with a FormatException that names file and line.
 */
using System.Globalization;

namespace VeltEngine;

/// <summary>
/// Reads shader files:
/// <code>
/// shader "Group/Name"  queue Geometry+10  fallback "Velt/Error"
/// properties { _Map texture2D white  _Tint color 1 1 1 1 }
/// keywords { _FOG | _LOW _HIGH }
/// include "velt/core.glsl"
/// pass "Name" tag "Forward" { state { cull Back  stencil ref=[_StencilRef] pass=Replace }  vertex { ... }  fragment { ... } }
/// </code>
/// and those that calculate:
/// <code>
/// compute "Group/Name"
/// kernel "Name" 8 8 1 { ... }
/// </code>
/// </summary>
internal ref struct ShaderReader
{
    /// <summary>
    /// ShaderSource.VariantOf gives each keyword one bit of a ulong, so a 65th would have no bit of
    /// its own.
    /// </summary>
    const int MaxKeywords = 64;

    readonly string text;
    readonly ShaderSource shader;
    /// <summary>
    /// Index of the next unread character. Whoever reads ahead must save it first and restore it to
    /// give the word back.
    /// </summary>
    int at;

    ShaderReader(string file, string text)
    {
        this.text = text;
        shader = new ShaderSource { File = file };
    }

    public static ShaderSource Read(string file, string text)
    {
        var reader = new ShaderReader(file, text);
        reader.ReadFile();
        return reader.shader;
    }

    void ReadFile()
    {
        // Next returns an empty word only at the end of the text; an empty quoted name still has
        // its two quotes and does not stop the loop.
        while (Next() is { Length: > 0 } word)
            switch (word)
            {
                case "shader" or "compute": shader.Name = Quoted(); break;
                case "queue": shader.Queue = ReadQueue(); break;
                case "fallback": shader.Fallback = Quoted(); break;
                case "properties": ReadProperties(); break;
                case "keywords": ReadKeywords(); break;
                case "include": shader.Includes.Add(Quoted()); break;
                case "pass": ReadPass(); break;
                // Arguments are evaluated from left to right, which is the order in the file:
                // name, three sides, body. Reordering the parameters of KernelSource would change
                // the grammar.
                case "kernel": shader.Kernels.Add(new KernelSource(Quoted(), GroupSide(), GroupSide(), GroupSide(), ReadStage())); break;
                default: throw Error($"'{word}' is not a part of a shader");
            }
        // Checked only after the whole text is read, because the parts may come in any order.
        if (shader.Name.Length == 0)
            throw Error("the shader has no name");
        if (shader.Passes.Count + shader.Kernels.Count == 0)
            throw Error("the shader has no pass and no kernel");
        if (shader.Keywords.Sum(group => group.Length) > MaxKeywords)
            throw Error($"a shader has at most {MaxKeywords} keywords");
    }

    int ReadQueue()
    {
        var word = Next();
        // The search starts at the second character, so that a leading sign stays part of a plain
        // number such as -5. Geometry+10 splits into 2000 and +10 and gives 2010; the offset must
        // follow without a space, since Next ends a word there.
        var plus = word.IndexOfAny(['+', '-'], 1);
        var name = plus < 0 ? word : word[..plus];
        var queue = name switch
        {
            "Background" => 1000,
            "Geometry" => 2000,
            "AlphaTest" => 2450,
            "Transparent" => 3000,
            "Overlay" => 4000,
            _ => int.TryParse(name, out var number) ? number : throw Error($"'{name}' is not a queue"),
        };
        return plus < 0 ? queue : queue + int.Parse(word[plus..], CultureInfo.InvariantCulture);
    }

    void ReadProperties()
    {
        Expect("{");
        while (Next() is var name && name != "}")
        {
            if (name.Length == 0)
                throw Error("the properties do not end");
            var type = Next();
            // Each arm reads its own default, so the type decides how many words are consumed
            // before the next name.
            shader.Properties.Add(type switch
            {
                "float" => new ShaderProperty(name, PropertyKind.Float, new Vector4(Number(), 0, 0, 0)),
                "int" => new ShaderProperty(name, PropertyKind.Int, new Vector4(Number(), 0, 0, 0)),
                "vector" => new ShaderProperty(name, PropertyKind.Vector, Numbers()),
                "color" => new ShaderProperty(name, Skip("hdr") ? PropertyKind.HdrColor : PropertyKind.Color, Numbers()),
                "texture2D" => new ShaderProperty(name, PropertyKind.Texture2D, default, Next()),
                "texture2DArray" => new ShaderProperty(name, PropertyKind.Texture2DArray, default, Next()),
                "texture3D" => new ShaderProperty(name, PropertyKind.Texture3D, default, Next()),
                "cube" => new ShaderProperty(name, PropertyKind.Cube, default, Next()),
                _ => throw Error($"'{type}' is not a type of property"),
            });
        }
    }

    void ReadKeywords()
    {
        Expect("{");
        var group = new List<string>();
        while (true)
        {
            var word = Next();
            if (word.Length == 0)
                throw Error("the keywords do not end");
            // Both words close the current group. The example _FOG | _LOW _HIGH gives two groups,
            // whose keywords take bits 0, 1 and 2 in VariantOf.
            if (word is not ("|" or "}"))
            {
                group.Add(word);
                continue;
            }
            // Empty groups are dropped. The spread copies the words into a new array, so clearing
            // the list afterwards leaves the stored group intact.
            if (group.Count > 0)
                shader.Keywords.Add([.. group]);
            group.Clear();
            if (word == "}")
                return;
        }
    }

    void ReadPass()
    {
        var name = Quoted();
        var tag = Skip("tag") ? Quoted() : "";
        var state = new PassStateSource();
        // A default StageSource has null as its Code, which marks a stage that was not declared.
        // An empty body gives an empty string and counts as declared.
        StageSource vertex = default, fragment = default;
        Expect("{");
        while (Next() is var word && word != "}")
            switch (word)
            {
                case "state": ReadState(state); break;
                case "vertex": vertex = ReadStage(); break;
                case "fragment": fragment = ReadStage(); break;
                default: throw Error(word.Length == 0 ? $"pass '{name}' does not end" : $"'{word}' is not a part of a pass");
            }
        if (vertex.Code == null || fragment.Code == null)
            throw Error($"pass '{name}' needs a vertex and a fragment stage");
        shader.Passes.Add(new PassSource(name, tag, state, vertex, fragment));
    }

    void ReadState(PassStateSource s)
    {
        Expect("{");
        while (Next() is var word && word != "}")
            switch (word)
            {
                case "cull": s.Cull = Value<CullMode>(); break;
                case "ztest": s.DepthTest = Value<CompareFunction>(); break;
                case "zwrite": s.DepthWrite = Value<Switch>(); break;
                case "colormask": s.ColorMask = ReadMask(); break;
                // The two are read from left to right, depth bias first. They are plain floats, so
                // a property in brackets is refused here.
                case "bias": (s.DepthBias, s.SlopeBias) = (Number(), Number()); break;
                case "blend": ReadBlend(s); break;
                case "stencil": ReadStencil(s); break;
                default: throw Error(word.Length == 0 ? "the state does not end" : $"'{word}' is not a state");
            }
    }

    /// <summary>
    /// Gives Value the words off and on for 0 and 1. The stencil reference and masks use it too,
    /// where usually a number or a property is written.
    /// </summary>
    enum Switch { Off = 0, On = 1 }

    void ReadBlend(PassStateSource s)
    {
        if (Skip("off"))
        {
            s.Blend = 0;
            return;
        }
        s.Blend = 1;
        // Alpha follows colour unless a comma brings a second pair: "blend One Zero, Zero One"
        // sets colour to One and Zero, alpha to Zero and One.
        s.BlendSource = s.BlendSourceAlpha = Value<BlendFactor>();
        s.BlendTarget = s.BlendTargetAlpha = Value<BlendFactor>();
        if (!Skip(","))
            return;
        s.BlendSourceAlpha = Value<BlendFactor>();
        s.BlendTargetAlpha = Value<BlendFactor>();
    }

    void ReadStencil(PassStateSource s)
    {
        s.Stencil = 1;
        while (true)
        {
            // The list has no braces of its own and ends at the first word without an equals sign
            // after it. That word, perhaps the closing brace or the next state, is given back for
            // ReadState.
            var start = at;
            var key = Next();
            if (!Skip("="))
            {
                at = start;
                return;
            }
            switch (key)
            {
                case "ref": s.StencilRef = Value<Switch>(); break;
                case "read": s.StencilReadMask = Value<Switch>(); break;
                case "write": s.StencilWriteMask = Value<Switch>(); break;
                case "comp": s.StencilCompare = Value<CompareFunction>(); break;
                case "pass": s.StencilPass = Value<StencilOp>(); break;
                case "fail": s.StencilFail = Value<StencilOp>(); break;
                case "zfail": s.StencilDepthFail = Value<StencilOp>(); break;
                default: throw Error($"'{key}' is not a part of the stencil state");
            }
        }
    }

    /// <summary>A name of T, a number, or a property in brackets.</summary>
    StateValue Value<T>() where T : struct, Enum
    {
        var word = Next();
        if (word == "[")
        {
            // Only the id is kept, with 0 as the constant. PassStateSource.Ids takes a nonzero id
            // as the sign that a property decides.
            var id = PropertyNames.IdOf(Next());
            Expect("]");
            return new StateValue(0, id);
        }
        if (int.TryParse(word, out var number))
            return number;
        return Enum.TryParse<T>(word, ignoreCase: true, out var value) ? Convert.ToInt32(value, CultureInfo.InvariantCulture) : throw Error($"'{word}' is no {typeof(T).Name}");
    }

    StateValue ReadMask()
    {
        var word = Next();
        if (word == "0")
            return 0;
        var mask = 0;
        // The place in "RGBA" is the bit: R is 1, G 2, B 4, A 8, so RGB gives 7 and RA gives 9.
        // Order and repeats do not matter; small letters are refused.
        foreach (var channel in word)
            mask |= "RGBA".IndexOf(channel) is >= 0 and var bit ? 1 << bit : throw Error($"'{word}' are not channels");
        return mask;
    }

    /// <summary>Everything up to the closing brace, which is found without regard to GLSL but for its comments.</summary>
    StageSource ReadStage()
    {
        Expect("{");
        // Depth starts at 1 for the brace that Expect consumed. Comments are stepped over so that
        // braces in them do not count, yet they stay in the code. Lines with # are not skipped as
        // in Next, because GLSL uses them for directives.
        var (start, depth) = (at, 1);
        while (depth > 0)
        {
            if (at >= text.Length)
                throw Error("a stage does not end");
            if (SkipComment())
                continue;
            depth += text[at++] switch { '{' => 1, '}' => -1, _ => 0 };
        }
        return new StageSource(text[start..(at - 1)], LineOf(start));
    }

    Vector4 Numbers()
    {
        // Only the first number is required; missing ones stay 0, and w stays 1. "color 1 0.5"
        // gives (1, 0.5, 0, 1), and the word that is no number is given back as the next
        // property's name.
        var v = new Vector4(Number(), 0, 0, 1);
        for (var i = 1; i < 4; i++)
        {
            var start = at;
            if (!float.TryParse(Next(), NumberStyles.Float, CultureInfo.InvariantCulture, out var f))
            {
                at = start;
                break;
            }
            v[i] = f;
        }
        return v;
    }

    float Number() => Next() is var word && float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var f) ? f : throw Error($"'{word}' is not a number");

    /// <summary>
    /// Read as a float and then compared with its whole part: 8 and 8.0 pass, 8.5, 0 and 1025 do
    /// not.
    /// </summary>
    int GroupSide() => Number() is >= 1 and <= 1024 and var side && side == (int)side ? (int)side : throw Error("a group has 1 to 1024 threads a side");

    /// <summary>
    /// Next leaves the quotes on, which is how a name is told from a bare word here.
    /// </summary>
    string Quoted() => Next() is ['"', .., '"'] word ? word[1..^1] : throw Error("a name in quotes is missing");

    void Expect(string word)
    {
        if (Next() is var found && found != word)
            throw Error($"'{word}' is missing before '{found}'");
    }

    /// <summary>
    /// Consumes the word only if it matches; otherwise the position is as before, so callers can
    /// test for optional parts.
    /// </summary>
    bool Skip(string word)
    {
        var start = at;
        if (Next() == word)
            return true;
        at = start;
        return false;
    }

    /// <summary>
    /// Returns a quoted text with its quotes, a single punctuation mark, or a run up to white
    /// space, punctuation or a quote: ref=[_A] comes out as ref, =, [, _A and ]. Comments are
    /// recognised only where a word would begin.
    /// </summary>
    string Next()
    {
        while (at < text.Length)
            if (char.IsWhiteSpace(text[at]))
                at++;
            else if (text[at] == '#')
                SkipLine();
            else if (!SkipComment())
                break;
        if (at >= text.Length)
            return "";
        var start = at;
        if (text[at] == '"')
        {
            var end = text.IndexOf('"', at + 1);
            if (end < 0)
                throw Error("a quote does not end");
            at = end + 1;
        }
        else if ("{}[]=|,".Contains(text[at]))
            at++;
        else
            while (at < text.Length && !char.IsWhiteSpace(text[at]) && !"{}[]=|,\"".Contains(text[at]))
                at++;
        return text[start..at];
    }

    /// <summary>Passes over a comment of either kind.</summary>
    bool SkipComment()
    {
        var rest = text.AsSpan(at);
        if (rest.StartsWith("//"))
        {
            SkipLine();
            return true;
        }
        if (rest.StartsWith("/*"))
        {
            var end = rest.IndexOf("*/");
            // The index counts from the start of the comment, hence the sum. A comment without an
            // end consumes the rest of the text.
            at = end < 0 ? text.Length : at + end + 2;
            return true;
        }
        return false;
    }

    void SkipLine()
    {
        var end = text.IndexOf('\n', at);
        // Stops on the line break, not after it; the callers pass over it as white space or as
        // code.
        at = end < 0 ? text.Length : end;
    }

    /// <summary>
    /// Counted afresh from the start, so no line counter has to be restored when the position is
    /// set back.
    /// </summary>
    readonly int LineOf(int position) => text.AsSpan(0, position).Count('\n') + 1;

    /// <summary>
    /// Returns the exception instead of throwing it, so that callers can write throw inside an
    /// expression. The line is that of the current position, normally just after the offending
    /// word.
    /// </summary>
    readonly FormatException Error(string what) => new($"{shader.File}({LineOf(Math.Min(at, text.Length))}): {what}.");
}
