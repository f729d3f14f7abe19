namespace VeltEngine;

/// <summary>Makes the objects of scenes that open bundles hold. Each load makes them anew.</summary>
static class SceneLoading
{
    public static VeltTask<Scenode[]>? Load(string name)
    {
        if (!uint.TryParse(name, out var hash) || AssetBundle.WithScene(hash) is not { } bundle)
            return null;
        var operation = new AssetOperation();
        var source = new VeltTaskSource<Scenode[]>();
        operation.Completed += _ => source.TrySetResult(Release((Scenode?)operation.Asset));
        LoadQueue.Start(new AssetJob(operation, new(bundle.Hash, hash, AssetKind.Scene), typeof(Scenode)), operation);
        return source.Task;
    }

    static Scenode[] Release(Scenode? holder)
    {
        if (holder is null)
            return [];
        var roots = holder.Transform.Select(root => root.Scenode).ToArray();
        foreach (var root in roots)
            root.Transform.Unlink();
        VeltObject.DestroyImmediate(holder);
        return roots;
    }
}
