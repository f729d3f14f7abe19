/*
 * Tests reading through FileLibrary and writing through PackageWriter on real files in a temporary
 * folder. The constructor resets the library, whose state is static, and writes a small set of
 * packages; Mount then makes them readable, and Read fetches a file as text and frees its buffer.
 * Messages of the library land in log, so a test can also check what is reported. The cases cover
 * lookup, the order of sources, damaged files and the size limit of a package.
 */
using System.Runtime.InteropServices;
using System.Text;
using VeltContent.Packages;
using VeltEngine.Files;

namespace Engine.Tests.Files;

public sealed class FileLibraryTests : IDisposable
{
    const byte Lua = 0, Data = 1, Bank = 2, Media = 3;

    readonly string folder = Directory.CreateTempSubdirectory("velt").FullName;
    readonly List<string> log = [];

    public FileLibraryTests()
    {
        // Static state left by an earlier test would otherwise decide what is found here.
        FileLibrary.UnInit();
        FileLibrary.ClearHotUpdateFiles();
        FileLibrary.SetLogCallback(log.Add);
        var writer = new PackageWriter(folder, 77);
        writer.AddData("catalog.db", "catalog"u8);
        writer.AddData("empty", []);
        writer.AddLua("ui/login", "return 1"u8);
        writer.AddSound("Media/12.wem", "sound"u8);
        writer.AddBundle("ui", 5, "bundle"u8);
        writer.Finish();
    }

    public void Dispose()
    {
        FileLibrary.UnInit();
        FileLibrary.ClearHotUpdateFiles();
        // Without this the static library would keep calling into the log of a finished test.
        FileLibrary.SetLogCallback(null);
        Directory.Delete(folder, true);
    }

    bool Mount()
    {
        FileLibrary.AddSearchPath(Data, "pkg://");
        // The single & runs all four calls even after one has failed. The test with a damaged
        // package relies on this, as it still reads from another one afterwards.
        return FileLibrary.SetupPkg(folder) & FileLibrary.AddPkgPath(folder) & FileLibrary.GeneratePkgMapping() & FileLibrary.InitPkg();
    }

    static string? Read(byte type, string path, int offset = 0) =>
        FileLibrary.ReadFile(type, path, out var buffer, out var length, offset) ? Text(buffer, length) : null;

    /// <summary>
    /// The pointer must be zero exactly when the length is. The text is copied out before the
    /// buffer is released, and a zero pointer is handed to ReleaseStream as well.
    /// </summary>
    static string Text(nint buffer, int length)
    {
        Assert.Equal(length == 0, buffer == 0);
        var text = length == 0 ? "" : Marshal.PtrToStringUTF8(buffer, length);
        FileLibrary.ReleaseStream(buffer);
        return text;
    }

    [Fact]
    public void Files_are_found_by_type_and_name()
    {
        Assert.True(Mount());
        Assert.Equal("catalog", Read(Data, "catalog.db"));
        Assert.Equal("log", Read(Data, "catalog.db", 4));
        // The content has 7 bytes, so offset 4 leaves "log" and offset 7 an empty but successful
        // read. Offset 8, further down, lies past the end: it fails and is logged.
        Assert.Equal("", Read(Data, "catalog.db", 7));
        Assert.Equal("", Read(Data, "empty"));
        // This name was added as Lua, and names of one type are not found under another.
        Assert.Null(Read(Data, "ui/login"));
        Assert.Equal("sound", Read(Media, "media/12.WEM"));
        Assert.True(FileLibrary.ReadLua("ui/login", out var buffer, out var length));
        Assert.Equal("return 1", Text(buffer, length));
        Assert.True(FileLibrary.ExistFile(Bank, "Media/12.wem"));
        Assert.False(FileLibrary.ExistFile(Data, "nothing"));
        Assert.True(FileLibrary.GetPkgMetaBlock(out buffer, out length));
        Assert.Equal(new FileInfo(Path.Combine(folder, "meta.pkg")).Length, length);
        FileLibrary.ReleaseStream(buffer);
        // The two misses above left no message: a file that is not there is an answer, not an
        // error.
        Assert.Empty(log);

        Assert.Null(Read(Data, "catalog.db", 8));
        Assert.Contains("catalog.db", Assert.Single(log));
    }

    [Fact]
    public void Hot_updates_win_over_folders_and_folders_over_packages()
    {
        Mount();
        File.WriteAllText(Path.Combine(folder, "catalog.db"), "folder");
        File.WriteAllText(Path.Combine(folder, $"{NameHash.Of("catalog.db")}.bytes"), "patch");
        FileLibrary.SetupPlayMode(1, true, folder);
        FileLibrary.AddSearchPath(Data, folder);
        // The patch is already on disk, but it does not count until the hash of its name is
        // registered below.
        Assert.Equal("folder", Read(Data, "catalog.db"));
        FileLibrary.AddHotUpdateFile(NameHash.Of("catalog.db"));
        Assert.Equal("patch", Read(Data, "catalog.db"));
        FileLibrary.ClearHotUpdateFiles();
        Assert.Equal("folder", Read(Data, "catalog.db"));
    }

    [Fact]
    public void Every_cut_and_every_wrong_byte_of_the_index_is_survived()
    {
        var path = Path.Combine(folder, "meta.pkg");
        var whole = File.ReadAllBytes(path);
        // Each round tests one position twice: first the index cut to i bytes, starting with none
        // at all, then the whole index with the bits of byte i flipped.
        for (var i = 0; i < whole.Length; i++)
        {
            log.Clear();
            File.WriteAllBytes(path, whole[..i]);
            Assert.False(Mount());
            Assert.StartsWith(path, Assert.Single(log));

            var wrong = (byte[])whole.Clone();
            wrong[i] ^= 0xFF;
            File.WriteAllBytes(path, wrong);
            // The result is ignored, because a flipped byte may still leave an index that can be
            // read. This half passes as long as nothing throws.
            Mount();
            foreach (var name in new[] { "catalog.db", "empty", "nothing" })
                Read(Data, name);
            Read(Media, "Media/12.wem");
            FileLibrary.UnInit();
        }
    }

    [Theory]
    [InlineData(0, true)]    // the stamp
    [InlineData(-8, true)]   // the length
    [InlineData(-1, false)]  // one byte missing
    public void A_package_that_does_not_fit_its_index_is_named(int at, bool change)
    {
        var path = Path.Combine(folder, "m0.pkg");
        var bytes = File.ReadAllBytes(path);
        // A negative position counts from the end, so -8 changes the eighth byte from the last.
        // Without change the position is not used and the last byte is dropped.
        if (change)
            bytes[at < 0 ? bytes.Length + at : at] ^= 1;
        File.WriteAllBytes(path, change ? bytes : bytes[..^1]);
        Assert.False(Mount());
        Assert.StartsWith(path, Assert.Single(log));
        Assert.Null(Read(Data, "catalog.db"));
        // The sound lies in another package, which must stay usable.
        Assert.Equal("sound", Read(Media, "Media/12.wem"));
    }

    [Fact]
    public void Bundles_move_on_to_the_next_package_before_one_is_full()
    {
        var writer = new PackageWriter(folder, 1) { Limit = 100 };
        for (var i = 0u; i < 5; i++)
            writer.AddBundle($"b{i}", i, Encoding.ASCII.GetBytes(new string('x', 30)));
        // Number 4 already belongs to b4, so a second bundle may not take it, even under a new
        // name.
        Assert.Throws<VeltContent.ContentException>(() => writer.AddBundle("b9", 4, []));
        writer.Finish();
        var index = PackageIndex.Read(File.ReadAllBytes(Path.Combine(folder, "meta.pkg")));
        // Two bundles take 60 bytes; a third would make 90, which with the 12 bytes that even the
        // smallest package has here is over the limit of 100.
        Assert.Equal([2, 2, 3, 3, 4], index.Bundles.Select(b => (int)b.Package));
        Assert.All(Directory.GetFiles(folder, "m*.pkg").Where(f => !f.EndsWith("meta.pkg")), f => Assert.InRange(new FileInfo(f).Length, 12, 100));
    }
}
