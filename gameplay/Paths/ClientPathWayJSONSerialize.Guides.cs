/*
 * Reads and writes guide maps, whose key points carry an id, a position, the ids of connected
 * points and a list of tangents. GuideMapSerialize and ReadGuideMap must keep the same order and
 * widths of fields, since the file names none of them. Reading goes through the shared Read, which
 * handles lookup, errors and pooling.
 */
using DAraz.Pool;
using ZMemory;

namespace Orvex.ZGame;

// Guide maps.
partial class ClientPathWayJSONSerialize
{
    public const string guideMapRoot = "guidemaps/";

    /// <summary>
    /// The smallest key point, with both lists empty: an id, three floats and two counts, 24 bytes.
    /// </summary>
    const int KeyPointSize = 6 * sizeof(int), Vector3Size = 3 * sizeof(float);

    /// <returns>null if there is no such map, or no sound one</returns>
    public static ZGuideMapItem? GuideMapDeSerialize(string? addr) => Read<ZGuideMapItem>(addr, guideMapRoot, ReadGuideMap, "cannot find guide map, addr={0}");

    /// <inheritdoc cref="PathWaySerialize"/>
    public static void GuideMapSerialize(ZGuideMapItem guideMap, string path)
    {
        using var writer = Create(guideMap, path);
        writer.Write((int)guideMap.PathType);
        Write(writer, guideMap.OriginalPos);
        writer.Write(guideMap.Points.Count);
        foreach (var point in guideMap.Points)
        {
            // Each point has to be a ZGuideMapKeyPoint, or the cast throws.
            var key = (ZGuideMapKeyPoint)point;
            writer.Write(key.Id);
            Write(writer, key.Position);
            writer.Write(key.ConnectedIdList.Count);
            foreach (var id in key.ConnectedIdList)
                writer.Write(id);
            writer.Write(key.TangentList.Count);
            foreach (var tangent in key.TangentList)
                Write(writer, tangent);
        }
    }

    internal static void ReadGuideMap(ref SpanReader reader, ZGuideMapItem map)
    {
        map.PathType = (PathType)reader.ReadInt();
        map.OriginalPos = ReadVector3(ref reader);
        for (var count = ReadCount(ref reader, KeyPointSize); count > 0; count--)
        {
            var key = ZObjectPool<ZGuideMapKeyPoint>.Shared.Rent();
            // Added before it is filled, so that after a failed read it is in the map that Read
            // recycles.
            map.Points.Add(key);
            key.Id = reader.ReadInt();
            key.Position = ReadVector3(ref reader);
            for (var ids = ReadCount(ref reader, sizeof(int)); ids > 0; ids--)
                key.ConnectedIdList.Add(reader.ReadInt());
            for (var tangents = ReadCount(ref reader, Vector3Size); tangents > 0; tangents--)
                key.TangentList.Add(ReadVector3(ref reader));
        }
    }
}
