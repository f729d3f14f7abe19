namespace VeltEngine;

/// <summary>One calculation of a compute shader, with the textures and buffers that only it uses.</summary>
internal sealed class ComputeKernel(ShaderSource shader, KernelSource source)
{
    readonly Dictionary<ulong, ShaderProgram?> programs = [];

    public string Name => source.Name;
    public MaterialPropertyBlock Values { get; } = new();

    /// <summary>Null when it cannot be compiled, which is reported once.</summary>
    public ShaderProgram? ProgramOf(ulong variant)
    {
        if (!programs.TryGetValue(variant, out var program))
            programs[variant] = program = ShaderCompiler.Compile(shader, source, variant);
        return program;
    }
}
