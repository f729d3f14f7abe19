using System.Text;
using System.Text.RegularExpressions;
using Silk.NET.OpenGL;

namespace VeltEngine;

/// <summary>Puts the GLSL of a pass together and compiles it.</summary>
internal static partial class ShaderCompiler
{
    /// <summary>Null when it failed; the reason is then in the console, with file and line.</summary>
    public static ShaderProgram? Compile(ShaderSource shader, PassSource pass, ulong variant)
    {
        var gl = GraphicsDevice.Gl;
        var program = gl.CreateProgram();
        var vertex = CompileStage(shader, pass, pass.Vertex, ShaderType.VertexShader, variant);
        var fragment = CompileStage(shader, pass, pass.Fragment, ShaderType.FragmentShader, variant);
        if (vertex != 0 && fragment != 0)
        {
            gl.AttachShader(program, vertex);
            gl.AttachShader(program, fragment);
            gl.LinkProgram(program);
            if (gl.GetProgram(program, ProgramPropertyARB.LinkStatus) == 0)
                EngineConsole.LogError($"{shader.File}, pass '{pass.Name}': {gl.GetProgramInfoLog(program).Trim()}");
        }
        gl.DeleteShader(vertex);
        gl.DeleteShader(fragment);
        if (gl.GetProgram(program, ProgramPropertyARB.LinkStatus) != 0)
            return new ShaderProgram(program, shader);
        gl.DeleteProgram(program);
        return null;
    }

    static uint CompileStage(ShaderSource shader, PassSource pass, StageSource stage, ShaderType type, ulong variant)
    {
        var gl = GraphicsDevice.Gl;
        var handle = gl.CreateShader(type);
        gl.ShaderSource(handle, Assemble(shader, stage, type == ShaderType.VertexShader, variant));
        gl.CompileShader(handle);
        if (gl.GetShader(handle, ShaderParameterName.CompileStatus) != 0)
            return handle;
        var log = SourcePlace().Replace(gl.GetShaderInfoLog(handle).Trim(), m =>
        {
            var part = int.Parse(m.Groups[1].Value);
            return $"{(part == 0 ? shader.File : shader.Includes[part - 1])}({m.Groups[2].Value})";
        });
        EngineConsole.LogError($"{shader.File}, pass '{pass.Name}': {log}");
        gl.DeleteShader(handle);
        return 0;
    }

    static string Assemble(ShaderSource shader, StageSource stage, bool isVertex, ulong variant)
    {
        var text = new StringBuilder("#version 450 core\n").Append(isVertex ? "#define VELT_VERTEX\n" : "#define VELT_FRAGMENT\n");
        var bit = 0;
        foreach (var keyword in shader.Keywords.SelectMany(group => group))
            if ((variant >> bit++ & 1) != 0)
                text.Append("#define ").Append(DefineOf(keyword)).Append('\n');
        foreach (var property in shader.Properties)
            Declare(text, property);
        for (var i = 0; i < shader.Includes.Count; i++)
            text.Append("#line 1 ").Append(i + 1).Append('\n').Append(ShaderLibrary.Include(shader.Includes[i], shader.File)).Append('\n');
        return text.Append("#line ").Append(stage.Line).Append(" 0\n").Append(stage.Code).ToString();
    }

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
        if (property.Kind == PropertyKind.Texture2D)
            text.Append("uniform vec4 ").Append(property.Name).Append("_ST, ").Append(property.Name).Append("_TexelSize;\n");
    }

    /// <summary>Number of the source text and line, as drivers write them at the start of a message.</summary>
    [GeneratedRegex(@"^(\d+)[:(](\d+)\)?", RegexOptions.Multiline)]
    private static partial Regex SourcePlace();
}
