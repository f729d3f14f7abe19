using System.Text.Json;

namespace VeltContent.Sources;

/// <summary>A "name.mat.json".</summary>
sealed class MaterialSettings
{
    public string Shader = "";
    public int Queue = -1;
    public bool Instancing;
    public string[] Keywords = [], DisabledPasses = [];

    /// <summary>
    /// A number, an array of up to four, a colour as "#RRGGBBAA" or the address of a texture. "_Name_ST" places the texture "_Name":
    /// two numbers scale, two move it.
    /// </summary>
    public Dictionary<string, JsonElement> Properties = [];
}
