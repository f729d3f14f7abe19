using DAraz;

namespace Orvex.ZGame;

/// <summary>Something that a model wears: its name's hash, and where its mesh and the bones of that lie.</summary>
readonly record struct WornPart(EAttrModelType Type, uint Name, uint Mesh, uint Bones)
{
    static readonly List<WornPart> collected = [];

    /// <summary>Empty, for whoever looks at what a model wears: people change their level of detail all the time.</summary>
    public static List<WornPart> Collect()
    {
        collected.Clear();
        return collected;
    }

    /// <summary>The part of that type, or an empty one.</summary>
    public static WornPart Of(List<WornPart> parts, EAttrModelType type)
    {
        foreach (var part in parts)
            if (part.Type == type)
                return part;
        return default;
    }

    /// <summary>Adds what an attribute names, if there is anything under that name.</summary>
    public static void Add(List<WornPart> into, ZModel model, EAttrModelType type, EModelLod lod)
    {
        if (model.GetAttr<string>(type) is { Length: > 0 } name)
            Add(into, type, name, ZModelStringPool.Instance.GetNameRuntimeHash(name), lod);
    }

    /// <param name="hash">that of the name, or of another form of the part</param>
    public static void Add(List<WornPart> into, EAttrModelType type, string name, uint hash, EModelLod lod)
    {
        if (ZModelStringPool.Instance.GetMeshLODAddressAndBoneAddress(hash, lod, out var part, out var bones))
            into.Add(new(type, hash, part, bones));
        else if (ZModelStringPool.Instance.GetTextureConf(hash, false, out _, out _, out _))
            into.Add(new(type, hash, 0, 0));
        else
            ZDebug.LogError("{0}: there is no part {1}", type, name);
    }
}
