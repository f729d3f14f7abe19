namespace VeltEngine;

/// <summary>Lets a scene that nobody sees yet get its programs one after the other: things that still need one are left out until it is their turn.</summary>
public static class ProgramTurns
{
    /// <summary>So many may be made now; null where nothing has to wait.</summary>
    public static int? Left { get; set; }

    /// <summary>So many draws were left out since this was set.</summary>
    public static int Waiting { get; set; }

    internal static bool Lets(in DrawItem item) => item.Material is not { } material || Lets(material, item.Pass, item.IsCrowd ? ShaderCompiler.CrowdVariant : 0);

    /// <param name="kind">Added to what the material's keywords ask for.</param>
    internal static bool Lets(Material material, int pass, ulong kind = 0)
    {
        if (Left is not { } left || material.Shader.Passes[pass].Has(material.Variant | kind))
            return true;
        if (left == 0)
        {
            Waiting++;
            return false;
        }
        Left = left - 1;
        return true;
    }
}
