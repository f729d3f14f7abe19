namespace VeltEngine;

/// <summary>A shader with the keywords that are on while it draws or calculates.</summary>
[Serializable]
public sealed class ShaderVariant
{
    public string Shader = "";

    /// <summary>In place of a shader that draws.</summary>
    public ComputeShader? Calculation;

    /// <summary>A pass or a kernel; empty for all.</summary>
    public string Pass = "";

    public string[] Keywords = [];

    internal void Compile()
    {
        var shader = Calculation is null ? VeltEngine.Shader.Find(Shader) : null;
        var source = Calculation?.Source ?? shader?.Source;
        var isThere = false;
        if (source is not null && Keywords.All(keyword => source.Keywords.Exists(group => group.Contains(keyword))))
        {
            var on = new KeywordSet();
            foreach (var keyword in Keywords)
                on.Set(keyword, true);
            var variant = source.VariantOf(on);
            foreach (var pass in shader?.Passes ?? [])
                if (IsMeant(pass.Name))
                    (_, isThere) = (pass.ProgramOf(variant), true);
            foreach (var kernel in Calculation?.Kernels ?? [])
                if (IsMeant(kernel.Name))
                    (_, isThere) = (kernel.ProgramOf(variant), true);
        }
        if (!isThere)
            EngineConsole.LogError($"There is no shader {source?.Name ?? Shader} with pass '{Pass}' and keywords '{string.Join(' ', Keywords)}' to be compiled.");
    }

    bool IsMeant(string pass) => Pass.Length == 0 || pass == Pass;
}
