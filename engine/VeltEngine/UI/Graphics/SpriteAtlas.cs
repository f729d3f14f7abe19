namespace VeltEngine;

/// <summary>Sprites that share a texture.</summary>
public sealed class SpriteAtlas : VeltObject
{
    readonly Dictionary<string, Sprite> sprites = [];

    internal SpriteAtlas() { }

    /// <summary>Null for an empty atlas.</summary>
    public Texture2D? Texture { get; private set; }

    /// <summary>An atlas was loaded.</summary>
    public static event Action<SpriteAtlas>? Registered;

    /// <summary>Makes a new sprite at each call, which belongs to the caller. Null for an unknown name.</summary>
    public Sprite? GetSprite(string name)
    {
        if (!sprites.TryGetValue(name, out var sprite))
            return null;
        var copy = (Sprite)sprite.Duplicate();
        copy.Name = name;
        return copy;
    }

    internal void Fill(IEnumerable<Sprite> content)
    {
        foreach (var sprite in content)
            sprites[sprite.Name] = sprite;
        Texture = sprites.Values.FirstOrDefault()?.Texture;
        Registered?.Invoke(this);
    }
}
