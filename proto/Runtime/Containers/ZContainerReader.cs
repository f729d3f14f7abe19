using System.Text;
using DAraz;
using DAraz.ZWatcher;
using Orvex.Utility;

namespace Zproto;

/// <summary>
/// What the archives of synchronized messages have in common: reading the deltas of the servers and queueing events for
/// watchers. All changes are applied before any watcher runs.
/// </summary>
public static partial class ZContainerReader
{
    const int Begin = -2, End = -3, Unchanged = -4, Reset = -1;

    public delegate T Reader<out T>(ref ZBlobReader br);

    public delegate T Renter<out T>();

    /// <summary>
    /// Applies a delta to the data and then tells the watchers. What was applied before an error stays, and they hear of it
    /// all the same: nothing is left over for the next delta.
    /// </summary>
    public static void ApplyDelta<T>(ZContainer<T> archive, T data, ReadOnlySpan<byte> delta, WatcherTree.Node? node, WatcherCommandBuffer commands)
        where T : class
    {
        archive.GetDataRef() = data;
        var br = new ZBlobReader(delta);
        try
        {
            archive.MergeData(ref br, node, commands);
        }
        finally
        {
            commands.Execute();
        }
    }

    public static bool ReadBoolean(ref ZBlobReader br) => br.ReadBoolean();

    public static int ReadInt32(ref ZBlobReader br) => br.ReadInt32();

    public static uint ReadUInt32(ref ZBlobReader br) => br.ReadUInt32();

    public static long ReadInt64(ref ZBlobReader br) => br.ReadInt64();

    public static ulong ReadUInt64(ref ZBlobReader br) => br.ReadUInt64();

    public static float ReadSingle(ref ZBlobReader br) => br.ReadSingle();

    public static string ReadString(ref ZBlobReader br) => br.ReadString();

    /// <summary>Replaces the elements of the list.</summary>
    public static void ReadArray<T>(ref ZBlobReader br, RepeatedField<T> list, Reader<T> reader)
    {
        list.Clear();
        for (var count = br.ReadInt32(); count > 0; count--)
            list.Add(reader(ref br));
    }

    /// <summary>Goes to the members of an object; false when it changes nothing. Otherwise <see cref="EndObject"/> follows.</summary>
    public static bool BeginObject(ref ZBlobReader br, out ObjectBounds bounds)
    {
        bounds = default;
        var begin = br.ReadInt32();
        if (begin != Begin)
            throw new InvalidOperationException($"Invalid sync begin tag:{begin}");
        var size = br.ReadInt32();
        if (size == End)
            return false;
        var end = (long)br.Offset + size;
        if (size < 0 || end > br.End)
            throw new InvalidOperationException($"Invalid sync size:{size}");
        bounds = new((int)end, br.End);
        br.End = (int)end;
        return true;
    }

    /// <summary>Goes past the members that are left, after one that nobody knows.</summary>
    public static void SkipMembers(ref ZBlobReader br, ObjectBounds bounds)
    {
        // Never back: the same members would come again without end.
        if (br.Offset > bounds.End)
            throw new InvalidOperationException($"Invalid sync size:{bounds.End - br.Offset}");
        br.Offset = bounds.End;
    }

    /// <param name="index">What stood where the next member was expected.</param>
    public static void EndObject(ref ZBlobReader br, ObjectBounds bounds, int index)
    {
        if (index != End)
            throw new InvalidOperationException($"Invalid sync end tag:{index}");
        br.End = bounds.OuterEnd;
    }

    /// <summary>Goes behind the object at the offset, whatever is wrong inside of it; false when its size cannot be used.</summary>
    static bool TrySkipObject(ref ZBlobReader br, int offset, int outerEnd)
    {
        br.Offset = offset;
        br.End = outerEnd;
        try
        {
            if (!BeginObject(ref br, out var bounds))
                return true;
            br.Offset = bounds.End;
            EndObject(ref br, bounds, br.ReadInt32());
            return true;
        }
        catch (InvalidOperationException)
        {
            return false;
        }
    }

    /// <summary>One damaged delta fails in many places, and each of them would log all that is left of it.</summary>
    static void DumpOnce(ref ZBlobReader br, int start)
    {
        if (!br.Dumped)
            DumpBuffer(br.Buffer[start..]);
        br.Dumped = true;
    }

    /// <summary>Logs the bytes as numbers, each joined to its check tag.</summary>
    public static void DumpBuffer(ReadOnlySpan<byte> bytes)
    {
        var text = new StringBuilder();
        var separator = '-';
        for (; bytes.Length >= sizeof(int); bytes = bytes[sizeof(int)..])
            Append(BitConverter.ToInt32(bytes));
        foreach (var rest in bytes)
            Append(rest);
        ZDebug.LogError(text.ToString());

        void Append(int number)
        {
            text.Append(number).Append(separator);
            separator = separator == '-' ? ' ' : '-';
        }
    }
}
