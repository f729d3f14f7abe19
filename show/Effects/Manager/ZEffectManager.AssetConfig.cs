/*
 * Loads a binary table that tells, by asset number, how long an effect lives, which grades are
 * empty and how far they show. InitAsync fetches the bytes and ReadAssetConfig splits them into
 * records and one shared array of distances. Records refer to that array by index, and
 * GetGradeDistanceArr cuts the list out of it, so array and dictionary must be replaced together.
 */
using System.Buffers.Binary;
using System.Runtime.InteropServices;
using DAraz;
using Orvex.ZGame;
using VeltEngine;
using ZResource;

namespace Orvex.ZEffect;

partial class ZEffectManager
{
    /// <summary>
    /// Number, distance index and duration take 4 bytes each, the grade bits and rotation mode 1
    /// each.
    /// </summary>
    const int RecordSize = 14;

    float[] allEffectGradeDistance_ = [];
    Dictionary<uint, EffectAssetConfigDataRuntime>? effectAssetConfigDict_;

    /// <summary>Reads how long each effect lives and how far it shows.</summary>
    public async VeltTask InitAsync()
    {
        var asset = await ZResLoader.Instance.LoadAssetAsync<LoadedText>("bin/effect/effectassetconfigdata", ZCancelSource.NeverCancelToken);
        try
        {
            ReadAssetConfig(asset!.Bytes);
        }
        finally
        {
            // Also runs when reading throws, so the asset is not kept.
            ZResLoader.Instance.ReleaseAsset(ref asset);
        }
    }

    public bool TryGetEffectAssetConfigData(uint addr, out EffectAssetConfigDataRuntime data)
    {
        if (effectAssetConfigDict_?.TryGetValue(addr, out data) == true)
            return true;
        // Index -1 makes the distances an empty span; a plain default of 0 would point at the
        // first list.
        data = new() { GradeDisIndex = -1 };
        return false;
    }

    /// <summary>The number at an index says how many follow.</summary>
    public ReadOnlySpan<float> GetGradeDistanceArr(int index) =>
        index < 0 ? default : allEffectGradeDistance_.AsSpan(index + 1, BitConverter.SingleToInt32Bits(allEffectGradeDistance_[index]));

    internal void ReadAssetConfig(ReadOnlySpan<byte> bytes)
    {
        var records = BinaryPrimitives.ReadInt32LittleEndian(bytes);
        // The distances follow the last record: with 2 records they begin at byte 4 + 2 * 14 = 32,
        // with their own count in front.
        var distances = bytes[(4 + records * RecordSize)..];
        // Counts inside the array are integers stored in float slots, hence the reading by bits
        // elsewhere. ToArray makes a copy that outlives the asset.
        allEffectGradeDistance_ = MemoryMarshal.Cast<byte, float>(distances.Slice(4, BinaryPrimitives.ReadInt32LittleEndian(distances) * 4)).ToArray();
        effectAssetConfigDict_ = new(records);
        for (var i = 0; i < records; i++)
        {
            var record = bytes.Slice(4 + i * RecordSize, RecordSize);
            var data = new EffectAssetConfigDataRuntime
            {
                GradeDisIndex = BinaryPrimitives.ReadInt32LittleEndian(record[4..]),
                MaxDuration = BinaryPrimitives.ReadSingleLittleEndian(record[8..]),
                ComplexData = record[12],
                RotationMode = (EffectContext.ERotModel)record[13],
            };
            // Checked once here, so GetGradeDistanceArr can slice without checks. A bad record is
            // logged and left out, and a number that occurs twice makes Add throw.
            if (HasDistances(data.GradeDisIndex))
                effectAssetConfigDict_.Add(BinaryPrimitives.ReadUInt32LittleEndian(record), data);
            else
                ZDebug.LogError("[effect] asset {0} has no distances at {1}", BinaryPrimitives.ReadUInt32LittleEndian(record), data.GradeDisIndex);
        }
    }

    /// <summary>
    /// The list needs its count slot and count more. With 10 slots and index 4, a count of 5 fits
    /// and 6 does not. Subtracting the index avoids the overflow that adding a huge count could
    /// cause.
    /// </summary>
    bool HasDistances(int index) => index == -1 || index >= 0 && index < allEffectGradeDistance_.Length
        && BitConverter.SingleToInt32Bits(allEffectGradeDistance_[index]) is >= 0 and var count && count < allEffectGradeDistance_.Length - index;

    void DropAssetConfig() => (allEffectGradeDistance_, effectAssetConfigDict_) = ([], null);
}
