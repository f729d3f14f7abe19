/*
 * Checks the static ZFileWrapper against real packages: reading by name, hot updates that take
 * precedence, and reads that fail. The constructor writes the packages, sets up the wrapper and
 * then calls Register, which tells it where large files and sounds lie. Since the wrapper's state
 * is static, Dispose clears the hot updates and shuts it down before the content goes. Two further
 * tests cover ZSubStream and the number readers on plain memory streams.
 */
using DAraz;
using Orvex;
using VeltEngine.Files;
using ZResource;

namespace Data.Tests;

[Collection(nameof(TableFiles))]
public sealed class FileLayerTests : IDisposable
{
    /// <summary>
    /// The large file has to exceed the 32768 bytes at which Register records a file on its own.
    /// Its values wrap at 256, so a read from a wrong offset shows up unless it is off by a
    /// multiple of 256.
    /// </summary>
    static readonly byte[] small = "small"u8.ToArray(), large = [.. Enumerable.Range(0, 70_000).Select(i => (byte)i)];

    readonly PackedContent content = new(
        ("data/small.txt", small), ("data/large.bin", large), ("data/empty.txt", []), ("lua/ui/main.lua", "return 1"u8.ToArray()), ("sound/Wind.wem", large[..300]));

    public FileLayerTests()
    {
        ZFileWrapper.InitWrapper();
        ZFileWrapper.SetupPlayMode((int)ResourcePlayMode.EPkg, true, PackedContent.Resources + "Patch/");
        ZFileWrapper.SetupPkg(PackedContent.Resources);
        ZFileWrapper.AddPkgSearchPath(PackedContent.Resources);
        ZFileWrapper.GeneratePkgMapping();
        Assert.True(ZFileWrapper.InitPkg());
        Register();
    }

    /// <summary>What the reader of the package index does at start.</summary>
    static void Register()
    {
        ZFileWrapper.PreRegisterSpecialBinary(PackedContent.Resources + "m0.pkg");
        // Of the files here this picks large.bin with its 70,000 bytes; small.txt stays
        // unregistered, which is why the two come back as different stream types.
        foreach (var file in PackedContent.Index.Data.Where(file => file.Length > 32768))
            ZFileWrapper.RegisterSpecialBinary(file.Name, file.Offset, file.Length);
        ZFileWrapper.PostRegisterSpecialBinary();
        ZFileWrapper.PreRegisterAudio(PackedContent.Resources + "m1.pkg");
        // The sound entries are written as the data table of an index of their own, because
        // RecordAllAudioInfo takes a reader that already stands at that table.
        var sounds = new MemoryStream();
        new PackageIndex { Data = PackedContent.Index.Sounds }.Write(sounds);
        sounds.Position = 30;   // header and an empty table of bundles
        ZFileWrapper.RecordAllAudioInfo(new BinaryReader(sounds));
    }

    public void Dispose()
    {
        ZFileWrapper.ClearBinaryHotUpdateFiles();
        ZFileWrapper.ClearAudioHotUpdateFiles();
        ZFileWrapper.UnInitWrapper();
        content.Dispose();
    }

    /// <summary>
    /// Reads a stream to its end and disposes it. The extra ReadByte proves that the stream stops
    /// at its stated length, and a null stream fails the test.
    /// </summary>
    static byte[] All(Stream? stream)
    {
        using (stream)
        {
            var bytes = new byte[stream!.Length];
            Assert.Equal(bytes.Length, stream.ReadAtLeast(bytes, bytes.Length));
            Assert.Equal(-1, stream.ReadByte());
            return bytes;
        }
    }

    [Theory]
    [InlineData("small.txt", typeof(ZNativeStream))]
    [InlineData("large.bin", typeof(ZSubStream))]   // only the part that is read leaves the package
    public void Streams_begin_at_their_offset(string name, Type kind)
    {
        var whole = name == "small.txt" ? small : large;
        Assert.IsType(kind, ZFileWrapper.ReadStream(ENativeFileType.Bytes, name));
        Assert.Equal(whole, All(ZFileWrapper.ReadStream(ENativeFileType.Bytes, name)));
        // The third argument skips bytes at the front: "small" from 3 gives "ll", and the length
        // shrinks with it.
        Assert.Equal(whole[3..], All(ZFileWrapper.ReadStream(ENativeFileType.Bytes, name, 3)));
        // Names of this type are matched by case, unlike the sounds further down.
        Assert.Null(ZFileWrapper.ReadStream(ENativeFileType.Bytes, name.ToUpperInvariant()));
    }

    [Fact]
    public void Whole_files_come_as_text_memory_or_buffer()
    {
        Assert.Equal("small", ZFileWrapper.GetString(ENativeFileType.Bytes, "small.txt"));
        // A missing file gives an empty string here, whereas ReadStream gives null.
        Assert.Equal("", ZFileWrapper.GetString(ENativeFileType.Bytes, "none.txt"));
        using (var memory = ZFileWrapper.ReadToMemory(ENativeFileType.Bytes, "large.bin", 5))
            Assert.Equal(large[5..], memory!.Memory.ToArray());
        // An empty file has two faces: no memory at all, but a stream that can be read and ends at
        // once.
        Assert.Null(ZFileWrapper.ReadToMemory(ENativeFileType.Bytes, "empty.txt"));
        Assert.Same(Stream.Null, ZFileWrapper.ReadStream(ENativeFileType.Bytes, "empty.txt"));
        // The name goes without the lua folder and the extension. The length is that of "return
        // 1", 8 bytes, and the caller has to release the pointer.
        var code = ZFileWrapper.GetLuaPtr("ui/main", out var length);
        Assert.Equal(8, length);
        ZFileWrapper.Release(code);
        Assert.Equal(0, ZFileWrapper.GetLuaPtr("ui/none", out _));
    }

    [Fact]
    public void Sounds_are_found_in_any_case_and_told_to_those_who_open_them()
    {
        Assert.Equal(large[..300], All(ZFileWrapper.ReadStream(ENativeFileType.Wem, "WIND.wem")));
        Assert.Null(ZFileWrapper.ReadStream(ENativeFileType.Bnk, "none.bnk"));

        var path = new char[300];
        // The result is the number of characters written to the buffer, while offset and count
        // mark the sound within the package. 0 means not found, and -1 with one logged error means
        // that the buffer is too short, as with 5 characters.
        var length = ZFileWrapper.TryGetFullPath(ENativeFileType.Wem, "wind.wem", out var offset, out var count, path);
        Assert.Equal(PackedContent.Resources + "m1.pkg", new string(path, 0, length));
        Assert.Equal(large[..300], File.ReadAllBytes(new string(path, 0, length))[offset..(offset + count)]);
        Assert.Equal(0, ZFileWrapper.TryGetFullPath(ENativeFileType.Wem, "none.wem", out _, out _, path));
        Assert.Single(LoggedErrors.During(() => Assert.Equal(-1, ZFileWrapper.TryGetFullPath(ENativeFileType.Wem, "wind.wem", out _, out _, new char[5]))));
    }

    [Fact]
    public void Hot_updates_replace_files_of_the_packages()
    {
        // Patches are named by the hash of the file they replace. Sounds use the lower-case hash,
        // which fits their lookup in any case.
        void Patch(uint name, string suffix) => File.WriteAllBytes($"{PackedContent.Resources}Patch/{name}{suffix}", "patched"u8.ToArray());
        Patch(ZMisc.Hash33("large.bin"), ".bytes");
        Patch(ZMisc.Hash33Lower("wind.wem"), ".wem");
        ZFileWrapper.RegisterBinaryHotUpdateFile($"Patch/{ZMisc.Hash33("large.bin")}.bytes");
        // A name that is no hash must not upset the registration of the others.
        ZFileWrapper.RegisterBinaryHotUpdateFile("Patch/readme.bytes");
        ZFileWrapper.RegisterAudioHotUpdateFile($"{ZMisc.Hash33Lower("wind.wem")}.wem");

        Assert.Equal("tched"u8, All(ZFileWrapper.ReadStream(ENativeFileType.Bytes, "large.bin", 2)));
        Assert.Equal("patched", ZFileWrapper.GetString(ENativeFileType.Bytes, "large.bin"));
        Assert.Equal("patched"u8, All(ZFileWrapper.ReadStream(ENativeFileType.Wem, "wind.wem")));
        // Clearing removes the registration and not the file, so the content of the package shows
        // again although the patch is still on disk.
        ZFileWrapper.ClearBinaryHotUpdateFiles();
        Assert.Equal(large, All(ZFileWrapper.ReadStream(ENativeFileType.Bytes, "large.bin")));
    }

    [Fact]
    public void A_package_cut_short_fails_the_read_and_nothing_else()
    {
        // The sound alone has 300 bytes, so it cannot be whole in the 100 that remain.
        PackedContent.Replace("m1.pkg", bytes => bytes[..100]);
        Assert.Single(LoggedErrors.During(() => Assert.Null(ZFileWrapper.ReadStream(ENativeFileType.Wem, "wind.wem"))));
        Assert.Equal(small, All(ZFileWrapper.ReadStream(ENativeFileType.Bytes, "small.txt")));
    }

    [Theory]
    [InlineData(100, SeekOrigin.Begin, 100)]
    [InlineData(101, SeekOrigin.Begin, null)]
    [InlineData(1, SeekOrigin.End, null)]
    [InlineData(-100, SeekOrigin.End, 0)]
    [InlineData(-101, SeekOrigin.End, null)]
    [InlineData(5, SeekOrigin.Current, 45)]
    [InlineData(-41, SeekOrigin.Current, null)]
    public void A_window_moves_only_within_itself(long offset, SeekOrigin origin, int? expected)
    {
        // The window is 100 bytes long and starts out at 40. A refused seek returns 0 and leaves
        // it at 40, so the read that follows gets 60 bytes, although the stream beneath has far
        // more.
        using var window = new ZSubStream(new MemoryStream(large), 100, 1000) { Position = 40 };
        Assert.Equal(expected ?? 0, window.Seek(offset, origin));
        Assert.Equal(expected ?? 40, window.Position);
        var rest = new byte[200];
        Assert.Equal(100 - window.Position, window.Read(rest));
        Assert.Equal(0, window.Read(rest));
    }

    [Fact]
    public void Numbers_read_past_the_end_are_filled_with_zeros()
    {
        var stream = new MemoryStream([1, 0, 0, 0, 2]);
        // The second number finds just the byte 2 and takes three zeros for the rest, which gives
        // 2 in little-endian order; the third finds nothing and is 0.
        Assert.Equal((1, 2u, 0), (stream.ReadInt(), stream.ReadUInt(), stream.ReadInt()));
    }
}
