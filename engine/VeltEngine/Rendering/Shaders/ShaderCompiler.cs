/*
 * Turns the parsed source of a pass or kernel into a linked ShaderProgram for one variant, a bit
 * mask of keywords. ShaderPass masks the variant with KeywordsOf, then calls Compile, which has
 * CompileStage assemble and compile each stage and hands the results to Link. KeywordsOf and
 * Assemble number the keywords alike, by their order through all groups, and must stay in step.
 * All of it calls GL, except for KeywordsOf and the text building. Errors go to the console and
 * come back as null.
 */
using System.Text;
using System.Text.RegularExpressions;
using Silk.NET.OpenGL;

namespace VeltEngine;

/// <summary>Puts the GLSL of a pass or a kernel together and compiles it.</summary>
internal static partial class ShaderCompiler
{
    /// <summary>
    /// Bones move the vertices, and each object has its own values, so that many are drawn in one go. Above the bits of all keywords.
    /// </summary>
    public const ulong CrowdVariant = 1ul << 63;

    /// <summary>What can make a difference to a pass: the keywords that its text knows, and the crowd's variant.</summary>
    public static ulong KeywordsOf(ShaderSource shader, PassSource pass)
    {
        // An include that cannot be found throws here, before anything is compiled.
        string[] texts = [pass.Vertex.Code, pass.Fragment.Code, .. shader.Includes.Select(name => ShaderLibrary.Include(name, shader.File))];
        // The crowd's bit is known from the start, so masking never removes it from a variant.
        var (known, bit) = (CrowdVariant, 0);
        foreach (var keyword in shader.Keywords.SelectMany(group => group))
        {
            // A plain text search: KW_FOG is also found inside KW_FOG_LINEAR. Such a hit only
            // costs programs that are alike, while a missed keyword would lose its effect.
            if (texts.Any(text => text.Contains(DefineOf(keyword), StringComparison.Ordinal)))
                known |= 1ul << bit;
            // Counts unknown keywords too, to keep the positions of Assemble. With three keywords
            // of which the text knows the first and third, the low bits are 101, so variants 5 and
            // 7 share a program.
            bit++;
        }
        return known;
    }

    /// <summary>Null when it failed; the reason is then in the console, with file and line.</summary>
    public static ShaderProgram? Compile(ShaderSource shader, PassSource pass, ulong variant)
    {
        var place = $"{shader.File}, pass '{pass.Name}'";
        // Both stages are compiled before Link runs, so one attempt reports the errors of both.
        return Link(shader, place,
            CompileStage(shader, place, ShaderType.VertexShader, "#define VELT_VERTEX\n", pass.Vertex, variant),
            CompileStage(shader, place, ShaderType.FragmentShader, "#define VELT_FRAGMENT\n", pass.Fragment, variant));
    }

    /// <summary>Null when it failed, as above.</summary>
    public static ShaderProgram? Compile(ShaderSource shader, KernelSource kernel, ulong variant)
    {
        var place = $"{shader.File}, kernel '{kernel.Name}'";
        var group = $"#define VELT_COMPUTE\nlayout(local_size_x = {kernel.X}, local_size_y = {kernel.Y}, local_size_z = {kernel.Z}) in;\n";
        return Link(shader, place, CompileStage(shader, place, ShaderType.ComputeShader, group, kernel.Code, variant));
    }

    /// <summary>
    /// Takes over the stages and deletes them whatever happens. A stage of 0 has failed and was
    /// already reported.
    /// </summary>
    static ShaderProgram? Link(ShaderSource shader, string place, params ReadOnlySpan<uint> stages)
    {
        var gl = GraphicsDevice.Gl;
        var program = gl.CreateProgram();
        // With a failed stage nothing is linked; the link status of the new program is then still
        // 0, which leads to the deletion below.
        if (!stages.Contains(0u))
        {
            foreach (var stage in stages)
                gl.AttachShader(program, stage);
            gl.LinkProgram(program);
            if (gl.GetProgram(program, ProgramPropertyARB.LinkStatus) == 0)
                EngineConsole.LogError($"{place}: {gl.GetProgramInfoLog(program).Trim()}");
        }
        // GL ignores the handle 0, and keeps attached shaders until the program lets go of them.
        foreach (var stage in stages)
            gl.DeleteShader(stage);
        if (gl.GetProgram(program, ProgramPropertyARB.LinkStatus) != 0)
            return new ShaderProgram(program, shader);
        gl.DeleteProgram(program);
        return null;
    }

    /// <summary>
    /// Gives 0 on failure, after logging the driver's message and deleting the shader.
    /// </summary>
    static uint CompileStage(ShaderSource shader, string place, ShaderType type, string head, StageSource stage, ulong variant)
    {
        var gl = GraphicsDevice.Gl;
        var handle = gl.CreateShader(type);
        gl.ShaderSource(handle, Assemble(shader, head, stage, variant));
        gl.CompileShader(handle);
        if (gl.GetShader(handle, ShaderParameterName.CompileStatus) != 0)
            return handle;
        var log = SourcePlace().Replace(gl.GetShaderInfoLog(handle).Trim(), m =>
        {
            var part = int.Parse(m.Groups[1].Value);
            return $"{(part == 0 ? shader.File : shader.Includes[part - 1])}({m.Groups[2].Value})";
        });
        EngineConsole.LogError($"{place}: {log}");
        gl.DeleteShader(handle);
        return 0;
    }

    static string Assemble(ShaderSource shader, string head, StageSource stage, ulong variant)
    {
        // GLSL wants #version before all other code. Defines come next, since includes and the
        // stage's code test them.
        var text = new StringBuilder("#version 450 core\n").Append(head);
        var bit = 0;
        // The bit moves on for each keyword, whether it is on or not, as in KeywordsOf.
        foreach (var keyword in shader.Keywords.SelectMany(group => group))
            if ((variant >> bit++ & 1) != 0)
                text.Append("#define ").Append(DefineOf(keyword)).Append('\n');
        var isCrowd = (variant & CrowdVariant) != 0;
        if (isCrowd)
            text.Append("#define VELT_CROWD\n");
        if (isCrowd && GraphicsDevice.DrawsWithProcessor)
            text.Append("#define VELT_IMAGES\n");
        // In a crowd, numbers are no uniforms but macros that read a row of the object's values.
        // Only numbers count: for a float, a texture and a colour, the rows are 0 and 1, the order
        // of Shader.Numbers. Textures stay uniforms.
        var place = 0;
        foreach (var property in shader.Properties)
            if (isCrowd && property.IsNumber)
                DefineAt(text, property, place++);
            else
                Declare(text, property);
        for (var i = 0; i < shader.Includes.Count; i++)
            text.Append("#line 1 ").Append(i + 1).Append('\n').Append(ShaderLibrary.Include(shader.Includes[i], shader.File)).Append('\n');
        if (!isCrowd || !head.Contains("VELT_VERTEX"))
            return text.Append("#line ").Append(stage.Line).Append(" 0\n").Append(stage.Code).ToString();
        // The pass's main is renamed, so that the added one can call velt_Begin before it. The
        // #undef is needed, or the new main would be renamed as well.
        return text.Append("#define main velt_Main\n#line ").Append(stage.Line).Append(" 0\n").Append(stage.Code)
            .Append("\n#undef main\nvoid main() { velt_Begin(); velt_Main(); }\n").ToString();
    }

    /// <summary>Its row has a name too: properties of a kind can be chosen by a number.</summary>
    static void DefineAt(StringBuilder text, ShaderProperty property, int place) =>
        text.Append("#define ").Append(property.Name).Append("_Row (velt_ValuesAt + ").Append(place).Append("u)\n")
            .Append("#define ").Append(property.Name).Append(property.Kind == PropertyKind.Int ? " int" : " ").Append("(velt_Row(").Append(property.Name)
            .Append(property.Kind is PropertyKind.Float or PropertyKind.Int ? "_Row).x)\n" : "_Row))\n");

    /// <summary>A value may have the keyword's plain name, so that stays free.</summary>
    static string DefineOf(string keyword) => keyword.StartsWith('_') ? "KW" + keyword : "KW_" + keyword;

    static void Declare(StringBuilder text, ShaderProperty property)
    {
        var type = property.Kind switch
        {
            PropertyKind.Float => "float",
            PropertyKind.Int => "int",
            PropertyKind.Texture2D => "sampler2D",
            PropertyKind.Texture2DArray => "sampler2DArray",
            PropertyKind.Texture3D => "sampler3D",
            PropertyKind.Cube => "samplerCube",
            _ => "vec4",
        };
        text.Append("uniform ").Append(type).Append(' ').Append(property.Name).Append(";\n");
        // ShaderProgram knows these two by their endings and fills them in when no value is set.
        if (property.Kind == PropertyKind.Texture2D)
            text.Append("uniform vec4 ").Append(property.Name).Append("_ST, ").Append(property.Name).Append("_TexelSize;\n");
    }

    /// <summary>Number of the source text and line, as drivers write them at the start of a message.</summary>
    [GeneratedRegex(@"^(\d+)[:(](\d+)\)?", RegexOptions.Multiline)]
    private static partial Regex SourcePlace();
}
