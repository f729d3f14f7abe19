/*
 * Reads the binary file of a streamed scene into the static tables. Setup runs Read, which takes
 * the sections in their fixed order, then checks the references, lists the assets and squares the
 * distances. The sections carry no names or offsets, so each read has to take exactly the bytes
 * that were written, or everything after it is misread. Counts go through CountOf, which refuses
 * those that the rest of the file cannot hold.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using DAraz;
using Orvex.Core;
using VeltEngine;
using ZMemory;

namespace Orvex.Streaming.Quarn;

// The file, section by section.
partial class StreamingQuarnConf
{
    const uint LargestCullingId = ushort.MaxValue;
    const float RadiansPerFrame = 0.017453292f, FramesPerSecond = 60;

    /// <exception cref="InvalidDataException">The file is cut, or names what it does not have.</exception>
    public static void Setup(ReadOnlySpan<byte> file)
    {
        try
        {
            Read(new SpanReader(file));
        }
        catch (Exception e) when (e is ArgumentOutOfRangeException or IndexOutOfRangeException)
        {
            throw new InvalidDataException("the file ends too early", e);
        }
        Check();
        ListAssets();
        // Squared once, after Read has filled the table afresh: 30 becomes 900, and a second pass
        // would make it 810000.
        foreach (ref var distance in LODDistanceArray.AsSpan())
            distance *= distance;
    }

    /// <summary>
    /// Helpers take the reader by ref because it carries the position; with a copy, the caller
    /// would read the same bytes again.
    /// </summary>
    static void Read(SpanReader r)
    {
        if (r.ReadInt32() < CURRENT_VERSION)
            ZDebug.LogError("资源版本过低，请等待CI导出后更新orvex-art");
        GlobalParameters.CloudHeight = r.ReadSingle();
        GlobalParameters.UnCullingIdBegin = Math.Min(r.ReadUInt32(), LargestCullingId);
        Layers = new StreamingLayer[CountOf(ref r, 1)];
        foreach (ref var layer in Layers.AsSpan())
            layer = ReadLayer(ref r);

        // The smallest template has 39 bytes: 4 for the id, 24 for the bounds, 2 for an empty
        // range, then 4, 4 and 1. Arguments are evaluated from left to right, so their order is
        // that of the file.
        foreach (ref var template in Resize(tmpletDataArray, CountOf(ref r, 39)))
            template = new(r.ReadUInt32(), ReadBounds(ref r), ReadRange(ref r), r.ReadInt32(), r.ReadSingle(), r.ReadByte());
        ReadTable(ref r, lodDistanceArray);
        foreach (ref var level in Resize(lodDataArray, CountOf(ref r, 2)))
            level = ReadRange(ref r);
        ReadTable(ref r, rendererDataArray);
        ReadTable(ref r, rendererTransformsArray);
        foreach (ref var common in Resize(commonRendererDataArray, CountOf(ref r, 8)))
        {
            // Read ahead of the rest because the material offset is in the file only if the count
            // is not 0.
            var (mesh, count) = (r.ReadUInt16(), r.ReadUInt16());
            common = new(mesh, count, count == 0 ? 0 : r.ReadInt32(), r.ReadInt16(), r.ReadUInt16());
        }
        ReadTable(ref r, materialDataArray);
        foreach (ref var raw in Resize(rawTmpletDataArray, CountOf(ref r, 69)))
            raw = new(r.ReadUInt32(), ReadBounds(ref r), ReadVector(ref r), ReadVector(ref r), ReadVector(ref r), r.ReadUInt16(), r.ReadUInt16(), r.ReadByte());

        for (var n = CountOf(ref r, 7); n > 0; n--)
            ReadSceneObject(r.ReadUInt32(), r.ReadUInt16(), r.ReadBoolean());
        foreach (ref var turn in Resize(rotateSpeedArray, CountOf(ref r, 141)))
        {
            // A stored speed of 1 becomes 0.017453292 * 60, about 1.047 radians a second.
            var (speed, self) = (ReadVector(ref r) * RadiansPerFrame * FramesPerSecond, r.ReadBoolean());
            turn = new(r.Read<Matrix4x4>(), r.Read<Matrix4x4>(), speed, self);
        }
        // Without any the first one stands still.
        if (rotateSpeedArray.Length == 0)
            rotateSpeedArray.Add(default);
        Hlods = new StreamingHlod[CountOf(ref r, 29)];
        foreach (ref var hlod in Hlods.AsSpan())
        {
            var (proxy, children, distance, center) = (r.ReadInt32(), ReadRows<uint>(ref r), r.ReadSingle(), ReadVector(ref r));
            // The value is not kept, but the byte has to be passed, or the token would start one
            // byte early.
            r.ReadByte();
            hlod = new(proxy, children, distance, center, r.ReadUInt32());
        }
        ReadAssets(ref r);
    }

    static void ReadAssets(ref SpanReader r)
    {
        // Slot 0 is set here and not read, so the first asset of the file has number 1, and three
        // assets give arrays of four.
        var count = CountOf(ref r, 2) + 1;
        (AssetAddresses, AssetIsMesh) = (new string[count], new bool[count]);
        AssetAddresses[0] = "";
        for (var i = 1; i < count; i++)
            (AssetAddresses[i], AssetIsMesh[i]) = (ReadText(ref r), r.ReadByte() == 1);
        for (var n = CountOf(ref r, 8); n > 0; n--)
            MeshIndex2MetricMap[r.ReadInt32()] = r.ReadSingle();
        // A file may end here, without a list of scenes; AdditiveScenes then stays as it was.
        if (r.Position == r.Length)
            return;
        AdditiveScenes = new string[CountOf(ref r, 1)];
        foreach (ref var scene in AdditiveScenes.AsSpan())
            scene = ReadText(ref r);
    }

    static StreamingLayer ReadLayer(ref SpanReader r)
    {
        var kind = (EEntityLayerType)r.ReadByte();
        // A base layer is nothing but its kind byte, which is why Read counts layers with a
        // smallest size of 1.
        if (kind == EEntityLayerType.Base)
            return new(kind, 0, [], default, 0, 0);
        var (token, members, center, radius) = (r.ReadUInt32(), ReadRows<uint>(ref r), ReadVector(ref r), r.ReadSingle());
        var hasToken = kind is EEntityLayerType.Parkour or EEntityLayerType.Festival or EEntityLayerType.Floating;
        return new(kind, token, members, center, radius, hasToken ? r.ReadInt16() : (short)0);
    }

    static void ReadSceneObject(uint uuid, ushort id, bool isVisible)
    {
        // An id that is already in the map throws, whether it came from this file or from an
        // earlier Setup.
        if (!GlobalParameters.SceneObjInfo.TryAdd(id, uuid))
            throw new InvalidDataException($"scene object {id} is there twice");
        if (!isVisible)
            GlobalParameters.ForceHideSceneObjectUuids!.TryAdd(uuid, 0);
    }

    /// <summary>A count that the rest of the file can hold.</summary>
    static int CountOf(ref SpanReader r, int smallestSize)
    {
        var count = r.ReadInt32();
        // A negative count is taken as 0. The product is a long because 200000000 entries of 39
        // bytes would overflow an int. Entries may be larger than the smallest size, so later
        // reads can still run out, which Setup turns into an InvalidDataException.
        return count <= 0 ? 0 : (long)count * smallestSize <= r.Length - r.Position ? count
            : throw new InvalidDataException($"at byte {r.Position - sizeof(int)} it announces {count} entries, more than it has");
    }

    static StreamingRange ReadRange(ref SpanReader r)
    {
        // An empty range is the count alone, with no start after it.
        var count = r.ReadUInt16();
        return new(count == 0 ? 0 : r.ReadInt32(), count);
    }

    static StreamingBounds ReadBounds(ref SpanReader r) => new(ReadVector(ref r), ReadVector(ref r));
    static Vector3 ReadVector(ref SpanReader r) => new(r.ReadSingle(), r.ReadSingle(), r.ReadSingle());

    static void ReadTable<T>(ref SpanReader r, NativeList<T> table) where T : unmanaged => Fill(ref r, Resize(table, CountOf(ref r, Unsafe.SizeOf<T>())));

    static T[] ReadRows<T>(ref SpanReader r) where T : unmanaged
    {
        var rows = new T[CountOf(ref r, Unsafe.SizeOf<T>())];
        Fill<T>(ref r, rows);
        return rows;
    }

    static void Fill<T>(ref SpanReader r, Span<T> rows) where T : unmanaged
    {
        // The bytes are copied as they are, so the field order, sizes and padding of T are the
        // file format, and changing such a struct changes what can be read.
        var bytes = MemoryMarshal.AsBytes(rows);
        r.Span.Slice(r.Position, bytes.Length).CopyTo(bytes);
        r.Position += bytes.Length;
    }

    static string ReadText(ref SpanReader r)
    {
        int length = 0, shift = 0;
        byte part;
        do
        {
            part = r.ReadByte();
            // The length comes in groups of seven bits, lowest first, and a set top bit says that
            // another follows: 0xAC 0x02 gives 44 + (2 << 7) = 300. The loop ends after five bytes
            // at the latest.
            length |= (part & 0x7F) << shift;
            shift += 7;
        }
        while (part >= 0x80 && shift < 35);
        var text = string.Intern(Encoding.UTF8.GetString(r.Span.Slice(r.Position, length)));
        r.Position += length;
        return text;
    }
}
