using DAraz;
using VeltEngine;
using ZResource;

namespace Orvex;

/// <summary>The maps of one kind by their layers. Of a map that is cut into sectors only those round the player are loaded.</summary>
/// <param name="prefix">of the layer's number in the names of the files</param>
sealed class PixelMapSet(string prefix, int valuesPerByte)
{
    public const int Sectors = 16;
    const int Layers = 8, Reach = 1, RowKey = 100;

    readonly Dictionary<int, PixelMap> whole = [];

    /// <summary>Null while a sector is on its way.</summary>
    readonly Dictionary<int, Dictionary<int, PixelMap?>> split = [];

    readonly List<int> wanted = new(9), gone = new(9);

    public bool IsSplit => split.Count > 0;

    public static int Key(int x, int z) => x + RowKey * z;

    /// <summary>Loads the whole maps, and notes which layers are cut.</summary>
    public async VeltTask Load(int sceneId, ZCancelSource source)
    {
        for (var layer = 0; layer < Layers; layer++)
        {
            if (Exists(Address(sceneId, layer, 0, 0)))
                split[layer] = [];
            if (await Read(Address(sceneId, layer), source, PixelMap.Whole) is { } map)
                whole[layer] = map;
        }
    }

    /// <summary>Layers may turn out to be needed later than the scene: their sectors come with the next step into another one.</summary>
    public void Add(int layer) => split.TryAdd(layer, []);

    /// <summary>Loads the sectors round one, and gives all others back.</summary>
    public VeltTask MoveTo(int sceneId, int x, int z, ZCancelSource source)
    {
        wanted.Clear();
        for (var row = Math.Max(z - Reach, 0); row <= Math.Min(z + Reach, Sectors - 1); row++)
            for (var column = Math.Max(x - Reach, 0); column <= Math.Min(x + Reach, Sectors - 1); column++)
                wanted.Add(Key(column, row));
        var loads = new List<VeltTask>();
        foreach (var (layer, sectors) in split)
        {
            gone.Clear();
            foreach (var key in sectors.Keys)
                if (!wanted.Contains(key))
                    gone.Add(key);
            foreach (var key in gone)
            {
                sectors[key]?.Release();
                sectors.Remove(key);
            }
            foreach (var key in wanted)
                if (!sectors.ContainsKey(key) && Address(sceneId, layer, key / RowKey, key % RowKey) is var address && Exists(address))
                    loads.Add(LoadSector(sectors, key, address, source));
        }
        return VeltTask.WhenAll([.. loads]);
    }

    public bool TryRead(int layer, float x, float z, int slice, out int value)
    {
        if (whole.TryGetValue(layer, out var map))
            return map.TryRead(x, z, slice, out value);
        value = -1;
        return split.TryGetValue(layer, out var sectors)
            && sectors.GetValueOrDefault(Key(SectorAt(x), SectorAt(z))) is { } sector && sector.TryRead(x, z, slice, out value);
    }

    /// <summary>What is still on its way finds no place any more.</summary>
    public void Clear()
    {
        foreach (var map in whole.Values)
            map.Release();
        foreach (var sectors in split.Values)
        {
            foreach (var sector in sectors.Values)
                sector?.Release();
            sectors.Clear();
        }
        whole.Clear();
        split.Clear();
    }

    /// <param name="share">from 0 to 1 along the map</param>
    public static int SectorAt(float share) => Math.Min((int)(share * Sectors), Sectors - 1);

    async VeltTask LoadSector(Dictionary<int, PixelMap?> sectors, int key, string address, ZCancelSource source)
    {
        sectors[key] = null;
        PixelMap? map = null;
        try
        {
            map = await Read(address, source, file => PixelMap.Sector(file, Sectors, valuesPerByte));
        }
        finally
        {
            // The player may have gone away and come back meanwhile.
            if (!sectors.TryGetValue(key, out var held) || held != null)
                map?.Release();
            else if (map != null)
                sectors[key] = map;
            else
                sectors.Remove(key);
        }
    }

    /// <summary>A map that cannot be read is told and left out.</summary>
    public static async VeltTask<PixelMap?> Read(string address, ZCancelSource source, Func<LoadedText, PixelMap> read)
    {
        if (!Exists(address))
            return null;
        var file = await ZResLoader.Instance.LoadAssetAsync<LoadedText>(address, source.CreateToken());
        if (file == null)
            return null;
        try
        {
            return read(file);
        }
        catch (InvalidDataException e)
        {
            ZDebug.LogError("{0}: {1}", address, e.Message);
            ZResLoader.Instance.ReleaseAsset(ref file);
            return null;
        }
    }

    string Address(int sceneId, int layer) => PixelMapUtil.AddressOf(sceneId, $"{prefix}{layer}");

    string Address(int sceneId, int layer, int z, int x) => PixelMapUtil.AddressOf(sceneId, $"{prefix}{layer}_{z}_{x}");

    static bool Exists(string address) => ZResLoader.Instance.ExistAsset<LoadedText>(address);
}
