/*
 * Rebuilds a material from its record in two steps. Create finds the shader by name and sets
 * everything that needs no other asset; Fill adds the textures, which are loaded as references.
 */
using MemoryPack;

namespace VeltEngine;

sealed class PreparedMaterial : PreparedAsset
{
    const string ErrorShader = "Velt/Error";

    readonly MaterialData data;
    readonly string address;

    public PreparedMaterial(ReadOnlySpan<byte> content, string address)
    {
        this.address = address;
        data = MemoryPackSerializer.Deserialize<MaterialData>(content)!;
        // Duplicates stay in: Fill counts through this array in step with the dictionary, and
        // leaving one out would shift the textures after it.
        References = [.. data.Textures.Values.Select(texture => texture.Texture)];
    }

    public override VeltObject Create()
    {
        var shader = Shader.Find(data.Shader);
        if (!shader)
        {
            EngineConsole.LogError($"{address}: there is no shader {data.Shader}.");
            // A material without its shader is still made, so that what refers to it gets an
            // object.
            shader = Shader.Find(ErrorShader);
        }
        var material = new Material(shader!) { RenderQueue = data.Queue, Instancing = data.Instancing };
        foreach (var keyword in data.Keywords)
            material.EnableKeyword(keyword);
        foreach (var tag in data.DisabledPasses)
            material.SetPassEnabled(tag, false);
        foreach (var (name, value) in data.Values)
            material.SetVector(Shader.PropertyId(name), value);
        return material;
    }

    public override void Fill(VeltObject created, VeltObject?[] references)
    {
        var material = (Material)created;
        var next = 0;
        foreach (var (name, texture) in data.Textures)
        {
            var id = Shader.PropertyId(name);
            // A texture that did not load sets null, but still uses up its position.
            material.SetTexture(id, references[next++] as Texture);
            material.SetTextureTransform(id, texture.Scale, texture.Offset);
        }
    }
}
