/*
 * Writes way paths in the binary form that ReadWay takes in. The order of the fields is the
 * format, so a change here needs the same change there and in WayPointSize. Create also serves the
 * guide maps.
 */
namespace Orvex.ZGame;

// For those who make paths.
partial class ClientPathWayJSONSerialize
{
    /// <param name="path">a folder; the file is called what the path is</param>
    public static void PathWaySerialize(ZPathWayItem pathWay, string path)
    {
        using var writer = Create(pathWay, path);
        writer.Write((int)pathWay.PathType);
        writer.Write((int)pathWay.WayPointSample);
        Write(writer, pathWay.OriginalPos);
        writer.Write(pathWay.Points.Count);
        foreach (var item in pathWay.Points)
        {
            var point = (ZPathWayPoint)item;
            Write(writer, point.Position);
            Write(writer, point.InTangent);
            Write(writer, point.OutTangent);
            writer.Write(point.LengthToNextPoint);
            writer.Write(point.MoveSpeed);
            writer.Write(point.StopTime);
        }
    }

    static BinaryWriter Create(PathItem item, string folder)
    {
        // The suffix is added only if the name lacks it. A FullName may hold folders, hence the
        // directory is made from the finished file path.
        var file = Path.Combine(folder, item.FullName + (item.FullName.Contains(SUFFIX) ? "" : SUFFIX));
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        // An existing file is overwritten; disposing the writer closes the stream.
        return new(File.Create(file));
    }

    static void Write(BinaryWriter writer, Vector3 value)
    {
        writer.Write(value.X);
        writer.Write(value.Y);
        writer.Write(value.Z);
    }
}
