namespace VeltEngine;

public partial class AssetBundle
{
    internal uint Hash => file.Hash;
    internal IEnumerable<BundleEntry> Entries => file.Entries;

    /// <summary>An entry as it was before it was packed.</summary>
    internal byte[] Unpack(in BundleEntry entry) => file.Read(entry);

    internal static IEnumerable<AssetBundle> All => Open.Values;

    internal static AssetBundle? Find(uint hash) => Open.GetValueOrDefault(hash);

    /// <summary>The bundle that holds a scene, if it is open.</summary>
    internal static AssetBundle? WithScene(uint name)
    {
        foreach (var bundle in Open.Values)
            if (bundle.file.TryFind(name, AssetKind.Scene, out _))
                return bundle;
        return null;
    }

    /// <summary>False when a bundle of this hash is open already.</summary>
    internal bool Register() => Open.TryAdd(file.Hash, this);

    internal string AddressOf(AssetKey key) => file.TryFind(key.Name, key.Kind, out var entry) ? entry.Address : key.Name.ToString();

    internal bool IsLoaded(AssetKey key) => Loaded(key) != null;

    internal VeltObject? Loaded(AssetKey key) => loaded.TryGetValue(key, out var asset) && asset ? asset : null;

    /// <summary>
    /// Reads and decodes an asset, once for all who wait for it. Null when it is missing or damaged, which is reported here.
    /// </summary>
    internal PreparedAsset? Prepare(AssetKey key, string? referrer)
    {
        var reading = preparing.GetOrAdd(key, _ => new(() => Read(key, referrer)));
        var asset = reading.Value;
        // The next load tries again.
        if (asset == null)
            preparing.TryRemove(new(key, reading));
        return asset;
    }

    PreparedAsset? Read(AssetKey key, string? referrer)
    {
        if (!file.TryFind(key.Name, key.Kind, out var entry))
        {
            if (referrer != null)
                EngineConsole.LogError($"{referrer} refers to {key.Name} ({key.Kind}), which bundle {key.Bundle} does not hold.");
            return null;
        }
        try
        {
            return AssetDecoder.Read(file, entry);
        }
        catch (Exception e)
        {
            EngineConsole.LogError(e is InvalidDataException ? e.Message : $"{entry.Address} cannot be read: {e.Message}");
            return null;
        }
    }

    /// <summary>Nobody needs the decoded form any more.</summary>
    internal void Forget(AssetKey key) => preparing.TryRemove(key, out _);

    internal void Keep(AssetKey key, VeltObject asset)
    {
        loaded[key] = asset;
        Origins.AddOrUpdate(asset, new(this, key));
    }

    internal static void Drop(VeltObject asset)
    {
        if (Origins.TryGetValue(asset, out var origin))
            origin.Bundle.loaded.TryRemove(new(origin.Key, asset));
        DestroyImmediate(asset);
    }

    /// <summary>Empties all bundles of what was loaded from them; whoever gets it gives back what is still in use.</summary>
    internal static List<(AssetBundle Bundle, AssetKey Key, VeltObject Asset)> LetGoOfAll()
    {
        var all = new List<(AssetBundle, AssetKey, VeltObject)>();
        foreach (var bundle in Open.Values)
        {
            foreach (var (key, asset) in bundle.loaded)
                if (asset)
                    all.Add((bundle, key, asset));
            bundle.loaded.Clear();
        }
        return all;
    }
}
