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
        operation.Completed += _ =>
        {
            // What was wrong has been reported; the present scenes stay.
            if (operation.Asset is Scenode holder)
                source.TrySetResult(Release(holder));
            else
                source.TrySetCanceled();
        };
        LoadQueue.Start(new AssetJob(operation, new(bundle.Hash, hash, AssetKind.Scene), typeof(Scenode)), operation);
        return source.Task;
    }

    static Scenode[] Release(Scenode holder)
    {
        var roots = holder.Transform.Select(root => root.Scenode).ToArray();
        foreach (var root in roots)
            root.Transform.Unlink();
        VeltObject.DestroyImmediate(holder);
        return roots;
    }
}
