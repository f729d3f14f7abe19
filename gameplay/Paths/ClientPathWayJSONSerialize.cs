/*
 * Loads way paths, tunnels and guide maps from resource files into pooled objects. Each public
 * method hands Read a root folder and a reader function; Read finds the file through TryGetFile,
 * rents the path and lets the function fill it. The functions take the fields strictly in file
 * order, and ReadCount checks each count against the bytes that are left. Any exception on the way
 * ends in a log entry, a recycled path and null.
 */
using DAraz;
using DAraz.Pool;
using ZMemory;
using ZResource;

namespace Orvex.ZGame;

/// <summary>Reads paths from their files: numbers one after the other, without header. A path belongs to whoever asked for it.</summary>
public static partial class ClientPathWayJSONSerialize
{
    public const string pathWayRoot = "waypoints/";
    public const string translatePathRoot = "translatepaths/";
    public const string SUFFIX = ".bytes";

    /// <summary>
    /// Bytes per point, used as the least that ReadCount demands. A way point has three vectors, a
    /// length, a speed and a stop time, 48 bytes; a translate point has 60 without its sample
    /// lengths.
    /// </summary>
    const int WayPointSize = 12 * sizeof(float), TranslatePointSize = 15 * sizeof(float);

    /// <returns>null if there is no such path to walk, or no sound one</returns>
    public static ZPathWayItem? PathWayBinaryDeSerialize(string? addr) => Read<ZPathWayItem>(addr, pathWayRoot, ReadWay);

    /// <summary>
    /// Uses the same lookup as Read, but says nothing of whether the content can be read.
    /// </summary>
    public static bool PathWayCheckExist(string? addr) => TryGetFile(addr, pathWayRoot, out _);

    /// <returns>null if there is no such tunnel, or no sound one</returns>
    public static ZTranslateWayItem? TranslatePathDeSerialize(string? addr) => Read<ZTranslateWayItem>(addr, translatePathRoot, ReadTranslateWay);

    public static bool TranslatePathCheckExist(string? addr) => TryGetFile(addr, translatePathRoot, out _);

    delegate void Reader<T>(ref SpanReader reader, T way);

    static T? Read<T>(string? addr, string root, Reader<T> read, string missing = "找不到配置：{0}") where T : PathItem
    {
        // No address is an ordinary case and is not logged, unlike a file that isn't found.
        if (string.IsNullOrEmpty(addr))
            return null;
        if (!TryGetFile(addr, root, out var file))
        {
            ZDebug.LogError(missing, file);
            return null;
        }
        var way = ZObjectPool<T>.Shared.Rent();
        way.FullName = addr;
        try
        {
            // A null from the loader is turned into an exception, so it takes the same way out as
            // a broken file.
            using var memory = ZResLoader.Instance.ReadToMemory(file) ?? throw new EndOfStreamException();
            var reader = new SpanReader(memory.Memory.Span);
            read(ref reader, way);
            return way;
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, $"cannot read path, addr={file}: {e.Message}");
            // The half-filled path goes back to the pool and never reaches the caller.
            way.Recycle();
            return null;
        }
    }

    /// <summary>Names come from scripts and servers: they may lead into folders, not out of them.</summary>
    static bool TryGetFile(string? addr, string root, out string file)
    {
        // Set before the checks, so that a refused name can still be shown in the log.
        file = addr ?? "";
        // Whole segments are compared: "caves/../x" is refused, "caves/a..b" is not.
        if (string.IsNullOrEmpty(addr) || Path.IsPathRooted(addr) || addr.Split('/', '\\').Contains(".."))
            return false;
        // Both "village" and "village.bytes" lead to "village.bytes" under the root.
        file = root + addr + (addr.Contains(SUFFIX) ? "" : SUFFIX);
        return ZResLoader.Instance.ExistFile(ENativeFileType.Bytes, file);
    }

    internal static void ReadWay(ref SpanReader reader, ZPathWayItem way)
    {
        // The order is that of PathWaySerialize.
        way.PathType = (PathType)reader.ReadInt();
        way.WayPointSample = (EWayPointSample)reader.ReadInt();
        way.OriginalPos = ReadVector3(ref reader);
        for (var count = ReadCount(ref reader, WayPointSize); count > 0; count--)
        {
            var point = ReadPoint<ZPathWayPoint>(ref reader, way);
            point.MoveSpeed = reader.ReadFloat();
            point.StopTime = reader.ReadFloat();
        }
    }

    static void ReadTranslateWay(ref SpanReader reader, ZTranslateWayItem way)
    {
        way.SampleFrequency = reader.ReadFloat();
        way.WayRadius = reader.ReadFloat();
        way.OriginalPos = ReadVector3(ref reader);
        for (var count = ReadCount(ref reader, TranslatePointSize); count > 0; count--)
        {
            var point = ReadPoint<ZTranslateWayPoint>(ref reader, way);
            // The count runs down, so this leaves out the last point, which has no way onward to
            // sample. Of three points, those at 3 and 2 have lengths in the file, the one at 1 has
            // none.
            if (count > 1)
            {
                point.SampleInterval = new float[ZPathWayPointBase.SampleCount];
                foreach (ref var length in point.SampleInterval.AsSpan())
                    length = reader.ReadFloat();
            }
            point.MoveSpeed = reader.ReadFloat();
            point.Acceleration = reader.ReadFloat();
            point.EnterPoint = reader.ReadInt() != 0;
            point.WindRingCount = reader.ReadInt();
            point.WindRingInterval = reader.ReadFloat();
        }
    }

    static T ReadPoint<T>(ref SpanReader reader, ZPathWayItemBase way) where T : ZPathWayPointBase
    {
        var point = ZObjectPool<T>.Shared.Rent();
        // The way gets the point before it is filled, so a failed read doesn't leave it outside
        // the path that is recycled.
        way.Points.Add(point);
        point.Position = ReadVector3(ref reader);
        point.InTangent = ReadVector3(ref reader);
        point.OutTangent = ReadVector3(ref reader);
        point.LengthToNextPoint = reader.ReadFloat();
        return point;
    }

    static int ReadCount(ref SpanReader reader, int size)
    {
        var count = reader.ReadInt();
        // With 100 bytes left and a size of 48, a count of 2 passes and 3 throws. A damaged count
        // is thus refused before any entry is read.
        return count >= 0 && count <= (reader.Length - reader.Position) / size ? count : throw new EndOfStreamException();
    }

    /// <summary>
    /// C# evaluates arguments from left to right, which gives the file order X, Y, Z.
    /// </summary>
    static Vector3 ReadVector3(ref SpanReader reader) => new(reader.ReadFloat(), reader.ReadFloat(), reader.ReadFloat());
}
