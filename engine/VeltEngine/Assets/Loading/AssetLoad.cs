namespace VeltEngine;

/// <summary>Loads one asset with everything it refers to, as far as that is not there yet.</summary>
sealed class AssetLoad(AssetKey wanted)
{
    readonly List<(AssetKey Key, AssetBundle Bundle, PreparedAsset Asset)> prepared = [];
    readonly List<(AssetKey Key, AssetBundle Bundle, PreparedAsset Asset, VeltObject Object)> created = [];
    // Found loaded: it must not count as unused before this load is done.
    readonly List<VeltObject> found = [];
    int next;

    /// <summary>Null after a failure.</summary>
    public VeltObject? Result { get; private set; }

    /// <summary>On any thread: reads and decodes.</summary>
    public void Prepare()
    {
        // Not recursive: chains of references may be long, and may lead back.
        var seen = new HashSet<AssetKey> { wanted };
        for (List<(AssetKey Key, string? Referrer)> open = [(wanted, null)]; open.Count > 0;)
        {
            var missing = open.FindAll(MustBeRead);
            var read = new PreparedAsset?[missing.Count];
            if (missing.Count == 1)
                Read(0);
            else
                Parallel.For(0, missing.Count, Read);
            open.Clear();
            for (var i = 0; i < read.Length; i++)
                if (read[i] is { } asset && missing[i].Key is var key && AssetBundle.Find(key.Bundle) is { } bundle)
                {
                    prepared.Add((key, bundle, asset));
                    foreach (var reference in asset.References)
                        if (seen.Add(reference))
                            open.Add((reference, bundle.AddressOf(key)));
                }

            void Read(int i) => read[i] = AssetBundle.Find(missing[i].Key.Bundle)?.Prepare(missing[i].Key, missing[i].Referrer);
        }
    }

    bool MustBeRead((AssetKey Key, string? Referrer) at)
    {
        if (AssetBundle.Find(at.Key.Bundle) is not { } bundle)
        {
            if (at.Referrer != null)
                EngineConsole.LogError($"{at.Referrer} refers to {at.Key.Name} ({at.Key.Kind}) in bundle {at.Key.Bundle}, which is not open.");
            return false;
        }
        if (bundle.Loaded(at.Key) is { } present)
        {
            found.Add(present);
            return false;
        }
        return true;
    }

    /// <summary>On the main thread: creates or fills one object. True when nothing is left.</summary>
    public bool Step()
    {
        if (next < prepared.Count)
        {
            Create(next++);
            return false;
        }
        if (next - prepared.Count < created.Count)
        {
            Fill(next++ - prepared.Count);
            return false;
        }
        Result ??= AssetBundle.Find(wanted.Bundle)?.Loaded(wanted);
        return true;
    }

    void Create(int index)
    {
        var (key, bundle, asset) = prepared[index];
        bundle.Forget(key);
        // What a closed bundle got now, nobody would ever destroy.
        if (!bundle || bundle.IsLoaded(key))
            return;
        try
        {
            var made = asset.Create();
            // A shader is known by the name that stands in its file.
            if (made is not Shader)
                made.Name = NameIn(bundle.AddressOf(key));
            if (made is AnimationClip clip)
                clip.Address = bundle.AddressOf(key);
            if (key.Kind == AssetKind.Scene)
                Result = made;
            else
                bundle.Keep(key, made);
            created.Add((key, bundle, asset, made));
        }
        catch (Exception e)
        {
            EngineConsole.LogError($"{bundle.AddressOf(key)} cannot be made: {e.Message}");
        }
    }

    /// <summary>What a file owns has a name of its own behind the file's.</summary>
    static string NameIn(string address) => address.IndexOf('#') is >= 0 and var own ? address[(own + 1)..] : Path.GetFileName(address);

    void Fill(int index)
    {
        var (key, bundle, asset, made) = created[index];
        try
        {
            asset.Fill(made, Array.ConvertAll(asset.References, static key => AssetBundle.Find(key.Bundle)?.Loaded(key)));
        }
        catch (Exception e)
        {
            EngineConsole.LogError($"{bundle.AddressOf(key)} is incomplete: {e.Message}");
        }
    }
}
