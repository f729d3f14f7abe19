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
        numbers = [.. source.Properties.Where(property => property.IsNumber).Select(property => (PropertyId(property.Name), property.Kind == PropertyKind.Color))];
        textureIds = [.. source.Properties.Where(property => !property.IsNumber).Select(property => (PropertyId(property.Name), PropertyId(property.Name + "_ST")))];
        stateIds = [.. source.Passes.SelectMany(pass => pass.State.Ids).Distinct()];
    }

    /// <summary>Tells content which pipeline draws it.</summary>
    public static string PipelineTags { get; set; } = "";

    internal ShaderSource Source { get; }
    internal ShaderPass[] Passes { get; }

    /// <summary>How many of its properties are no textures.</summary>
    internal int NumberCount => numbers.Length;

    /// <summary>By id, those that are no textures, in the order of the file; then what passes look up for their state.</summary>
    internal ReadOnlySpan<(int Id, bool IsColor)> Numbers => numbers;
    internal ReadOnlySpan<int> StateIds => stateIds;

    /// <summary>Its textures, with what says how they lie.</summary>
    internal ReadOnlySpan<(int Texture, int Transform)> TextureIds => textureIds;

    readonly (int Id, bool IsColor)[] numbers;
    readonly int[] stateIds;
    readonly (int Texture, int Transform)[] textureIds;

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
