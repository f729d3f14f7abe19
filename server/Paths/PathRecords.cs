using System.Buffers.Binary;
using Zproto;
using Vector3 = VeltEngine.Vector3;

namespace VexorServer.Paths;

/// <summary>Requests for ways and their replies, as clients write them: the number of members, then these in order.</summary>
static class PathRecords
{
    const int RequestMembers = 4, ReplyMembers = 3, PointSize = 12;

    /// <summary>More than there are way stones in a land. Everybody waits while they are tried.</summary>
    const int MostStarts = 50;

    /// <returns>False for a record that is damaged or names places that are none.</returns>
    public static bool TryRead(ReadOnlySpan<byte> record, out int scene, out Vector3[] starts, out Vector3 end)
    {
        const int head = 1 + 4 + 4 + 4;
        (scene, starts, end) = (0, [], default);
        if (record.Length < head || record[0] != RequestMembers)
            return false;
        scene = BinaryPrimitives.ReadInt32LittleEndian(record[1..]);
        var count = BinaryPrimitives.ReadInt32LittleEndian(record[9..]);
        if (count is <= 0 or > MostStarts || count * PointSize + PointSize != record.Length - head)
            return false;
        starts = new Vector3[count];
        for (var i = 0; i < count; i++)
            if (!IsPlace(starts[i] = ReadPoint(record[(head + i * PointSize)..])))
                return false;
        return IsPlace(end = ReadPoint(record[^PointSize..]));
    }

    public static byte[] Write(int successIndex, IReadOnlyList<Vector3> points)
    {
        var record = new MemoryStream();
        using var into = new BinaryWriter(record);
        into.Write((byte)ReplyMembers);
        into.Write((int)EErrorCode.ErrSuccess);
        into.Write(successIndex);
        into.Write(points.Count);
        foreach (var point in points)
        {
            into.Write(point.X);
            into.Write(point.Y);
            into.Write(point.Z);
        }
        return record.ToArray();
    }

    static Vector3 ReadPoint(ReadOnlySpan<byte> from) =>
        new(BinaryPrimitives.ReadSingleLittleEndian(from), BinaryPrimitives.ReadSingleLittleEndian(from[4..]), BinaryPrimitives.ReadSingleLittleEndian(from[8..]));

    static bool IsPlace(Vector3 point) => float.IsFinite(point.X + point.Y + point.Z);
}
