/*
 * Spoils, locks or blocks files in a test folder and checks what the server then makes of them.
 * Spoiled files must give way to the version before, a locked one must raise an error instead of
 * yielding a new character, and a failed write must be possible again later. Servers and account
 * books are made anew on the same folder, so that what they know comes from the disk.
 */
extern alias server;

using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using server::VexorServer;
using server::VexorServer.Keeping;
using server::VexorServer.Publisher.Accounts;

namespace Play.Tests.Server;

/// <summary>A power cut, a full disk or somebody's editor has spoiled what the server kept.</summary>
public sealed class DamagedFilesTests
{
    /// <summary>
    /// Each entry turns the bytes of a kept character into what shall lie there instead. The keys
    /// serve as names of players too, so each damage has a character of its own.
    /// </summary>
    static readonly Dictionary<string, Func<byte[], byte[]>> damages = new()
    {
        ["empty"] = _ => [],
        ["cut off"] = kept => kept[..(kept.Length / 2)],
        ["zeros"] = kept => new byte[kept.Length],
        ["noise"] = kept => [.. kept.Select((_, i) => (byte)(i * 37))],
        ["nothing"] = _ => "null"u8.ToArray(),
        ["another thing"] = _ => "[1, 2]"u8.ToArray(),
        ["no data"] = kept => With(kept, "Data", null),
        ["other data"] = kept => With(kept, "Data", Convert.ToBase64String([255, 255, 255])),
        ["too little data"] = kept => With(kept, "Data", ""),
        ["half a list"] = kept => With(kept, "Collected", new JsonArray(new JsonArray(1))),
    };

    [Fact]
    public void Players_get_in_with_what_they_had_a_version_before()
    {
        var folder = TestFolder.Make();
        // Two rounds leave two versions: 20 in the current file, which is spoiled below, and 10 in
        // the one before, which must come back.
        Play(10);
        Play(20);
        foreach (var (name, damage) in damages)
        {
            // The file is named after the name, a line break and the name again, escaped: "cut
            // off" lies in "cut%20off%0Acut%20off".
            var file = Path.Combine(folder, "characters", Uri.EscapeDataString($"{name}\n{name}"));
            File.WriteAllBytes(file, damage(File.ReadAllBytes(file)));
        }
        foreach (var file in (string[])["homes/cottage", "publisher/accounts"])
            File.WriteAllText(Path.Combine(folder, file), "{");
        using var server = new LocalServer(new() { Kept = new(folder) });
        foreach (var name in damages.Keys)
            Assert.Equal((name, 10), (name, server.PlayerOf(name).Data.RoleLevel.CurLevelExp));
        // Each spoiled character file is set aside under a name of its own, not thrown away.
        Assert.Equal(damages.Count, Directory.GetFiles(Path.Combine(folder, "characters"), "*.damaged").Length);
        // The address "10" was in the book since the first round, so the version before the
        // spoiled one has it.
        Assert.NotNull(new AccountBook(new(folder)).ByEmail("10"));

        // The experience reaches the disk by the time the server is disposed at the end of this
        // method, whereas the account book has to be saved and waited for here.
        void Play(int experience)
        {
            using var server = new LocalServer(new() { Kept = new(folder) });
            var accounts = new AccountBook(new(folder));
            accounts.Add().Email = $"{experience}";
            accounts.Save().Wait();
            foreach (var name in damages.Keys)
                server.PlayerOf(name).Data.RoleLevel.CurLevelExp = experience;
        }
    }

    [Fact]
    public void Who_cannot_be_read_for_a_moment_comes_back_as_he_was()
    {
        var folder = TestFolder.Make();
        using (var before = new LocalServer(new() { Kept = new(folder) }))
            before.PlayerOf("maya").Data.RoleLevel.CurLevelExp = 10;
        using var server = new LocalServer(new() { Kept = new(folder) });
        // FileShare.None makes reading fail while the file itself is whole. If PlayerOf took that
        // for a missing character, a new one would take the place of the old.
        using (File.Open(Assert.Single(Directory.GetFiles(Path.Combine(folder, "characters"))), FileMode.Open, FileAccess.Read, FileShare.None))
            Assert.Throws<IOException>(() => server.PlayerOf("maya"));
        Assert.Equal(10, server.PlayerOf("maya").Data.RoleLevel.CurLevelExp);
    }

    [Fact]
    public void What_the_disk_does_not_take_is_tried_again()
    {
        var folder = TestFolder.Make();
        var record = new KeptRecord<string>(new(folder), "words", "last");
        // Nobody may write there.
        var obstacle = Directory.CreateDirectory(Path.Combine(folder, "words", "last.part"));
        // A failed write is told by its result, not by an exception, and the same record can be
        // used again.
        Assert.False(record.Write("hello").Result);
        obstacle.Delete();
        Assert.True(record.Write("hello").Result);
        Assert.Equal("\"hello\"", Encoding.UTF8.GetString(new KeptFiles(folder).Read("words", "last")!));
    }

    /// <summary>
    /// Sets one field of the kept JSON object and leaves the others. A null value is written as
    /// null; the field isn't removed.
    /// </summary>
    static byte[] With(byte[] kept, string field, JsonNode? value)
    {
        var json = JsonNode.Parse(kept)!;
        json[field] = value;
        return JsonSerializer.SerializeToUtf8Bytes(json);
    }
}
