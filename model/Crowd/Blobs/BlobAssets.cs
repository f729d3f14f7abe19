using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Blobs by the hashes of their names.</summary>
/// <param name="onDispose">called for each before its memory is freed</param>
public sealed class BlobAssets<T>(Action<BlobRef<T>>? onDispose = null, Func<double>? now = null) : CountedAssets<Hash128, BlobAssets<T>.BlobAssetDataItem>(Delay, now) where T : unmanaged
{
    const double Delay = 5;
    const int VersionsAtOnce = 512;

    /// <summary>Jobs and components keep the pointer, which tells when the blob is gone.</summary>
    public readonly record struct BlobAssetDataItem(BlobRef<T> Data, VersionedExternalBlobPtr<T> Pointer, int Version);

    // Pointers name them: they never move, and stay as long as anything may read them.
    readonly List<uint[]> versions = [];
    readonly Stack<int> free = new();
    int used;

    public VersionedExternalBlobPtr<T> RegisterAsset(Hash128 nameHash, BlobRef<T> blob)
    {
        EnsureNew(nameHash);
        var version = free.TryPop(out var old) ? old : used++;
        if (version == versions.Count * VersionsAtOnce)
            versions.Add(GC.AllocateArray<uint>(VersionsAtOnce, pinned: true));
        var pointer = VersionedExternalBlobPtr<T>.Create(ref blob.Value, ref VersionAt(version));
        Add(nameHash, new(blob, pointer, version));
        return pointer;
    }

    protected override void OnDispose(BlobAssetDataItem item)
    {
        onDispose?.Invoke(item.Data);
        VersionAt(item.Version)++;
        free.Push(item.Version);
        item.Data.Dispose();
    }

    ref uint VersionAt(int i) => ref versions[i / VersionsAtOnce][i % VersionsAtOnce];
}
