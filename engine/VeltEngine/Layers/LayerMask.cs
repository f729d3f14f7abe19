namespace VeltEngine;

/// <summary>One bit for each of the 32 layers.</summary>
public record struct LayerMask
{
    public int Value;

    public static implicit operator int(LayerMask m) => m.Value;
    public static implicit operator LayerMask(int v) => new() { Value = v };

    /// <summary>-1 for an unknown name.</summary>
    public static int NameToLayer(string name) => string.IsNullOrEmpty(name) ? -1 : Array.IndexOf(LayerFile.Project.Names, name);

    /// <summary>An empty text for a layer without a name.</summary>
    public static string LayerToName(int layer) => (uint)layer < LayerFile.Layers ? LayerFile.Project.Names[layer] : "";

    public static int GetMask(params string[] names)
    {
        var mask = 0;
        foreach (var name in names)
            if (NameToLayer(name) is var layer and >= 0)
                mask |= 1 << layer;
        return mask;
    }
}
