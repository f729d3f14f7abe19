/*
 * Decodes the collection fields of rows and records on first use and keeps the results in the
 * loader. Each typed reader only names a pool and the empty object of its type; the generic Read
 * does the work. The cache goes by the field's absolute position in the file, so two views that
 * cover the same field get the same object. ResetObjectCache drops an entry, after which the next
 * read decodes the field anew.
 */
namespace Halvor.Table;

partial struct ReadProxy
{
    public Int32Array ReadInt32Array(int offset) => Read(offset, PoolKind.IntArrayPool, Int32Array.Empty);
    public Int64Array ReadInt64Array(int offset) => Read(offset, PoolKind.Int64ArrayPool, Int64Array.Empty);
    public NumberArray ReadNumberArray(int offset) => Read(offset, PoolKind.NumberArrayPool, NumberArray.Empty);
    public Vector2Array ReadVector2Array(int offset) => Read(offset, PoolKind.Vector2ArrayPool, Vector2Array.Empty);
    public Vector3Array ReadVector3Array(int offset) => Read(offset, PoolKind.Vector3ArrayPool, Vector3Array.Empty);
    public StringArray ReadStringArray(int offset) => Read(offset, PoolKind.IntArrayPool, StringArray.Empty);
    public MLStringArray ReadMLStringArray(int offset) => Read(offset, PoolKind.IntArrayPool, MLStringArray.Empty);
    public StringTripleArray ReadStringTripleArray(int offset) => Read(offset, PoolKind.IntArrayPool, StringTripleArray.Empty);
    public Int32Table ReadInt32Table(int offset) => Read(offset, PoolKind.IntArrayPool, Int32Table.Empty);
    public NumberTable ReadNumberTable(int offset) => Read(offset, PoolKind.IntArrayPool, NumberTable.Empty);
    public StringTable ReadStringTable(int offset) => Read(offset, PoolKind.IntArrayPool, StringTable.Empty);
    public MLStringTable ReadMLStringTable(int offset) => Read(offset, PoolKind.IntArrayPool, MLStringTable.Empty);
    public KVIntInt ReadKVIntInt(int offset) => Read(offset, PoolKind.MapIntIntPool, KVIntInt.Empty);
    public KVIntNumber ReadKVIntNumber(int offset) => Read(offset, PoolKind.MapIntNumberPool, KVIntNumber.Empty);
    public KVIntString ReadKVIntString(int offset) => Read(offset, PoolKind.MapIntIntPool, KVIntString.Empty);
    public KVIntMLString ReadKVIntMLString(int offset) => Read(offset, PoolKind.MapIntIntPool, KVIntMLString.Empty);
    public KVIntNumberArray ReadKVIntNumberArray(int offset) => Read(offset, PoolKind.MapIntIntPool, KVIntNumberArray.Empty);
    public KVIntVector2 ReadKVIntVector2(int offset) => Read(offset, PoolKind.MapIntVector2Pool, KVIntVector2.Empty);
    public KVIntVector3 ReadKVIntVector3(int offset) => Read(offset, PoolKind.MapIntVector3Pool, KVIntVector3.Empty);

    /// <summary>The collection that the field refers to; each field has one object, whoever asks.</summary>
    T Read<T>(int offset, PoolKind pool, T empty) where T : class, ITablePooled, new()
    {
        // Throws when the file is gone, before the cache or a pool is asked.
        var loader = ValidLoader;
        var position = GetOffsetAbs(offset);
        if (loader.GetObject<T>(position) is { } known)
            return known;

        // A field without elements yields the shared empty object of its type. That is cached too,
        // so the next call returns before the pool look-up.
        var value = empty;
        // The field itself is one int, which GetEntry resolves within the pool to a count and the
        // elements.
        var count = loader.GetEntry(pool, ReadInt32(offset), out var elements);
        if (count != 0)
        {
            value = new();
            value.Initialize(this, count, elements);
        }
        loader.SetObject(position, value);
        return value;
    }

    /// <summary>Forgets what was decoded for the field, with the rows inside a table of texts.</summary>
    public void ResetObjectCache(int offset)
    {
        // Unlike in Read, a missing file is no error here: there is nothing left to forget.
        if (Loader is not { } loader)
            return;
        var position = GetOffsetAbs(offset);
        // The rows are reset first, while the table can still be found through the cache. This
        // also reaches callers that kept the table object.
        loader.GetObject<MLStringTable>(position)?.ResetRows();
        loader.SetObject(position, null);
    }
}
