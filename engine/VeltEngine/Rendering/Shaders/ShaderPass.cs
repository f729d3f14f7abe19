namespace VeltEngine;

/// <summary>One pass of a shader with a program for each set of keywords that was drawn.</summary>
internal sealed class ShaderPass(Shader shader, PassSource source)
{
    readonly Dictionary<ulong, ShaderProgram> programs = [];
    ulong? known;

    public string Name => source.Name;
    public string Tag => source.Tag;
    public PassStateSource State => source.State;

    /// <summary>The program of a variant; one that cannot be compiled is reported once and drawn in magenta.</summary>
    public ShaderProgram ProgramOf(ulong variant)
    {
        variant &= Known;
        if (!programs.TryGetValue(variant, out var program))
            programs[variant] = program = ShaderCompiler.Compile(shader.Source, source, variant) ?? ErrorProgram;
        return program;
    }

    /// <summary>There is a program for it already.</summary>
    public bool Has(ulong variant) => programs.ContainsKey(variant & Known);

    ulong Known => known ??= ShaderCompiler.KeywordsOf(shader.Source, source);

    public bool Compiles(ulong variant) => !GraphicsDevice.HasGl || !ReferenceEquals(ProgramOf(variant), ErrorProgram);

    static ShaderProgram ErrorProgram => Shader.Find("Velt/Error")!.Passes[0].ProgramOf(0);
}
