/*
 * Checks the tables after reading, so that each index or range tested here lies within the table
 * it points to. Setup calls Check once all tables are filled, and the first entry that fails stops
 * the load with an InvalidDataException naming its kind and number.
 */
namespace Orvex.Streaming.Quarn;

// Nothing may point out of its table: the systems follow these numbers without looking.
partial class StreamingQuarnConf
{
    static void Check()
    {
        for (var i = 0; i < TmpletDataArray.Length; i++)
        {
            var t = TmpletDataArray[i];
            Need(t.LodRange.FitsIn(LODDataArray.Length), "object", i, "levels");
            // Levels are kept as sbyte elsewhere, hence at most 127 of them. Each level needs a
            // distance of its own, so the same count is tested against the distances.
            Need(t.LodRange.Count <= sbyte.MaxValue && new StreamingRange(t.LodRelativeHeightStartIndex, t.LodRange.Count).FitsIn(LODDistanceArray.Length), "object", i, "distances");
        }
        for (var i = 0; i < LODDataArray.Length; i++)
            Need(LODDataArray[i].FitsIn(RendererDataArray.Length), "level", i, "renderers");
        // The cast to uint catches negative numbers too: -1 becomes 4294967295 and fails the same
        // comparison.
        for (var i = 0; i < RendererDataArray.Length; i++)
            Need((uint)RendererDataArray[i].TransformIndex < (uint)RendererTransformsArray.Length && (uint)RendererDataArray[i].RendererIndex < (uint)CommonRendererDataArray.Length, "renderer", i, "place and mesh");
        for (var i = 0; i < CommonRendererDataArray.Length; i++)
        {
            var common = CommonRendererDataArray[i];
            Need(common.Mesh < AssetAddresses.Length && new StreamingRange(common.MaterialOffset, common.MaterialCount).FitsIn(MaterialDataArray.Length), "mesh", i, "asset and materials");
            // Negative values pass on purpose, as they mean that the mesh stands still.
            Need(common.RotateData < RotateSpeedArray.Length, "mesh", i, "rotation");
        }
        for (var i = 0; i < MaterialDataArray.Length; i++)
            Need((uint)MaterialDataArray[i] < (uint)AssetAddresses.Length, "material", i, "asset");
        for (var i = 0; i < RawTmpletDataArray.Length; i++)
            Need(RawTmpletDataArray[i].RawResIndex < AssetAddresses.Length, "template", i, "asset");
        for (var i = 0; i < Hlods.Length; i++)
            Need((uint)Hlods[i].Proxy < (uint)TmpletDataArray.Length, "group", i, "stand-in");
    }

    static void Need(bool isThere, string kind, int number, string what)
    {
        if (!isThere)
            throw new InvalidDataException($"{kind} {number} names {what} that the file does not have");
    }
}
