namespace ZResource;

/// <summary>A loaded atlas and the sprites that it has handed out. Each name has one sprite, which lives as long as the atlas.</summary>
sealed class Atlas(Asset asset, SpriteAtlas atlas)
{
    // Also remembers names that the atlas does not have.
    readonly Dictionary<FixedString64, Sprite?> cache_ = new(8);

    public SpriteAtlas Engine => atlas;

    public Sprite? Get(in FixedString64 name)
    {
        if (cache_.TryGetValue(name, out var sprite))
            return sprite;
        cache_[name] = sprite = atlas.GetSprite(name.ToString());
        if (sprite)
            ResourceManager.AssetRefToAsset.Add(sprite!.InstanceId, asset);
        return sprite;
    }

    public void Release()
    {
        foreach (var sprite in cache_.Values)
            if (sprite is not null)
            {
                ResourceManager.AssetRefToAsset.Remove(sprite.InstanceId);
                VeltObject.Destroy(sprite);
            }
        if (ResourceManager.PlayMode != ResourcePlayMode.EEditor)
            VeltEngine.Assets.Unload(atlas);
    }
}
