using VeltEngine;
using VeltEngine.Files;

namespace VeltContent.Addresses;

/// <summary>All addresses, their hashes and the bundles that hold them.</summary>
sealed class AddressBook(BundlePlan bundles)
{
    readonly Dictionary<string, uint> hashes = [];
    readonly HashSet<uint> used = [0];
    readonly Dictionary<(string Address, AssetKind Kind), (string Folder, string File)> assets = [];

    /// <summary>Addresses whose own hash another one has; the catalog tells them to the client.</summary>
    public List<(string Address, uint Hash)> Conflicts { get; } = [];

    public void Add(string address, AssetKind kind, string folder, string file)
    {
        if (!assets.TryAdd((address, kind), (folder, file)))
            throw new ContentException(file, $"the address {address} ({kind}) is taken by {assets[(address, kind)].File}");
        if (hashes.ContainsKey(address))
            return;
        var hash = NameHash.Of(address);
        if (!used.Add(hash))
        {
            while (!used.Add(++hash)) { }
            Conflicts.Add((address, hash));
        }
        hashes.Add(address, hash);
    }

    /// <summary>The client finds one bundle for each address, so what shares an address has to lie together.</summary>
    /// <exception cref="ContentException">It does not.</exception>
    public void RefuseSplitAddresses()
    {
        foreach (var shared in assets.GroupBy(asset => asset.Key.Address, asset => asset.Value))
            if (shared.DistinctBy(place => bundles.HashOf(place.Folder)).Skip(1).FirstOrDefault() is { File: { } file })
                throw new ContentException(file, $"the address {shared.Key} is taken by {shared.First().File}, which lies in another bundle");
    }

    public bool Has(string address) => hashes.ContainsKey(address);

    public uint HashOf(string address) => hashes[address];

    public AssetKey? Find(string address, AssetKind kind) =>
        assets.TryGetValue((address, kind), out var place) ? new(bundles.HashOf(place.Folder), hashes[address], kind) : null;

    public string FolderOf(string address, AssetKind kind) => assets[(address, kind)].Folder;
}
