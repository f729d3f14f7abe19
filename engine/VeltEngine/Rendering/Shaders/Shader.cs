namespace VeltEngine;

/// <summary>A shader file: passes with their state, and the values and keywords it declares. Programs are compiled at first use.</summary>
public sealed partial class Shader : VeltObject
{
    internal Shader(ShaderSource source)
    {
        Name = source.Name;
        Source = source;
        foreach (var property in source.Properties)
        {
            var id = PropertyId(property.Name);
            if (property.Kind < PropertyKind.Texture2D)
                Defaults.SetVector(id, property.Value);
            else
                Defaults.SetTexture(id, DefaultTexture(property));
        }
        Passes = [.. source.Passes.Select(pass => new ShaderPass(this, pass))];
    }

    /// <summary>Tells content which pipeline draws it.</summary>
    public static string PipelineTags { get; set; } = "";

    internal ShaderSource Source { get; }
    internal ShaderPass[] Passes { get; }

    /// <summary>What materials have that say nothing else.</summary>
    internal MaterialPropertyBlock Defaults { get; } = new();

    public static Shader? Find(string name) => ShaderLibrary.Find(name);

    public static int PropertyId(string name) => PropertyNames.IdOf(name);

    static Texture DefaultTexture(ShaderProperty property) => property.Kind switch
    {
        PropertyKind.Cube => Cubemap.Default,
        PropertyKind.Texture2DArray => DefaultTextures.Array,
        PropertyKind.Texture3D => DefaultTextures.Volume,
        _ => property.Texture switch
        {
            "black" => Texture2D.Black,
            "normal" => Texture2D.FlatNormal,
            "gray" => DefaultTextures.Gray,
            _ => Texture2D.White,
        },
    };
}
