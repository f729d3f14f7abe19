namespace ZResource;

/// <summary>Under what an asset is registered: a picture, a material and a template may share an address.</summary>
readonly record struct AssetKey
{
    readonly uint hash;
    readonly Type kind;

    public AssetKey(uint hash, Type type)
    {
        this.hash = hash;
        kind = type;
        while (kind.BaseType is { } general && general != typeof(VeltObject) && general != typeof(object))
            kind = general;
    }
}
