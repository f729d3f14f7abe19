namespace VeltEngine;

/// <summary>A shader with the keywords that some material switches on.</summary>
[Serializable]
public sealed class ShaderVariant
{
    public string Shader = "";
    public string[] Keywords = [];

    internal void Compile()
    {
        if (VeltEngine.Shader.Find(Shader) is not { } shader)
        {
            EngineConsole.LogError($"There is no shader {Shader} to be compiled.");
            return;
        }
        var on = new KeywordSet();
        foreach (var keyword in Keywords)
            on.Set(keyword, true);
        foreach (var pass in shader.Passes)
            pass.ProgramOf(shader.Source.VariantOf(on));
    }
}
