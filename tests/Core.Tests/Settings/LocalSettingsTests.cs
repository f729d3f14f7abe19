/*
 * Checks that saved settings survive damage, crashes, a full disk and other programs, first on
 * single LocalSaveScope objects and then through LocalUserDataManager. A save writes a new file,
 * turns the main file into the backup and puts the new one in its place. Most tests call
 * SaveTwice, which leaves 2 in the main file and 1 in the backup, so the number read back tells
 * which file it came from. Load makes a fresh scope from the folder, as a restarted program would.
 */
using System.IO.Compression;
using Orvex.Utility;
using VeltEngine;
using static Orvex.Utility.LocalUserDataManager;

namespace Core.Tests;

[Collection("game files")]
public class LocalSettingsTests
{
    readonly string folder = TestFolder.Make();

    string Main => Path.Combine(folder, "localsave.bytes");
    string Backup => Path.Combine(folder, "localbacksave.bytes");
    string New => Main + ".new";

    LocalSaveScope Load() => new(folder);

    /// <summary>
    /// Null means that the key is missing, which a default of -1 alone could not tell.
    /// </summary>
    static int? Value(LocalSaveScope scope, string key = "k") => scope.Contains(key) ? scope.Get(key, -1, 0) : null;

    /// <summary>
    /// The second save turns the first file into the backup. It also restores this state in a
    /// folder that already holds files.
    /// </summary>
    LocalSaveScope SaveTwice()
    {
        var scope = Load();
        for (var i = 1; i <= 2; i++)
        {
            scope.Set("k", i, 0);
            scope.Save();
        }
        return scope;
    }

    static byte[] Unpacked(string file)
    {
        var bytes = new MemoryStream();
        using var brotli = new BrotliStream(File.OpenRead(file), CompressionMode.Decompress);
        brotli.CopyTo(bytes);
        return bytes.ToArray();
    }

    [Fact]
    public void Files_hold_the_values_by_kind_key_and_version()
    {
        var scope = Load();
        scope.Save();
        // With nothing stored there is one leading byte and three counts of zero, 1 + 3 * 4 = 13
        // bytes.
        Assert.Equal("03000000000000000000000000", Convert.ToHexString(Unpacked(Main)));
        scope.Set("a", 5, 0);
        scope.Save();
        // The second count is now 1. The key a is the byte 61, and its value 5 fills eight bytes,
        // lowest first.
        Assert.Equal("03" + "00000000" + "01000000" + "FEFFFFFF0100000061" + "01000000" + "02000000000500000000000000" + "00000000", Convert.ToHexString(Unpacked(Main)));
        // The backup is the file of the save before, still the empty one of 13 bytes.
        Assert.Equal(13, Unpacked(Backup).Length);

        scope.Set("a", 6, 1);
        scope.SetString("é", null, 0);
        scope.SetBytes("a", [1, 2], 3);
        scope.Save();
        var read = Load();
        Assert.Equal([5, 6, -1], [read.Get("a", -1, 0), read.Get("a", -1, 1), read.Get("a", -1, 2)]);
        // A stored null is a value of its own and is not replaced by the default, unlike a missing
        // version.
        Assert.Null(read.GetString("é", "none", 0));
        Assert.Equal("none", read.GetString("é", "none", 1));
        Assert.Equal([1, 2], read.GetBytes("a", null, 3));
    }

    [Fact]
    public void File_cut_at_any_byte_gives_way_to_the_backup()
    {
        SaveTwice();
        var whole = File.ReadAllBytes(Main);
        // The last round writes the file uncut, to show that only damage makes the loader turn to
        // the backup.
        for (var length = 0; length <= whole.Length; length++)
        {
            File.WriteAllBytes(Main, whole[..length]);
            var read = Load();
            Assert.Equal(length < whole.Length ? 1 : 2, Value(read));
            // A damaged file must not become the backup, and what has not changed is not written.
            read.Set("k", Value(read)!.Value, 0);
            read.Save();
            Assert.Equal(Value(read), Value(Load()));
            // Without the main file the backup answers, and its 1 shows that the save above left
            // it alone.
            File.Delete(Main);
            Assert.Equal(1, Value(Load()));
            SaveTwice();
        }
    }

    [Theory]
    [InlineData(1, 2)] // the new file is written, and the old ones stand
    [InlineData(2, 3)] // the main file has become the backup
    public void Program_that_dies_between_two_steps_keeps_a_complete_save(int step, int expected)
    {
        var scope = SaveTwice();
        // Called after each step of a save. The exception stops the save there, with the files as
        // a killed program would leave them.
        scope.StepDone = () =>
        {
            if (--step == 0)
                throw new InvalidOperationException("killed");
        };
        scope.Set("k", 3, 0);
        Assert.Throws<InvalidOperationException>(scope.Save);

        var next = Load();
        // After step 1 the main file still answers with 2. After step 2 there is no main file, and
        // the 3 can only come from the new one.
        Assert.Equal(expected, Value(next));
        next.Set("other", 1, 0);

        // The next one dies too, in the midst of writing.
        next.StepDone = () => throw new InvalidOperationException("killed");
        Assert.Throws<InvalidOperationException>(next.Save);
        // The new file is now useless, so a 3 that was read from it must have been moved to
        // another file before this save wrote over it.
        File.WriteAllBytes(New, File.ReadAllBytes(New)[..5]);
        Assert.Equal(expected, Value(Load()));

        next.StepDone = null;
        next.Save();
        Assert.Equal(expected, Value(Load()));
        File.Delete(Main);
        Assert.NotNull(Value(Load()));
    }

    [Fact]
    public void Full_disk_costs_nothing_that_was_saved()
    {
        if (!OperatingSystem.IsLinux())
            return;
        var scope = SaveTwice();
        scope.Set("k", 3, 0);
        for (var i = 0; i < 3; i++)
        {
            // Writing to /dev/full fails for lack of space. Making the link also fails if the name
            // is taken, so each failed save must have removed its new file.
            File.CreateSymbolicLink(New, "/dev/full");
            scope.Save();
            Assert.Equal(2, Value(Load()));
            // If a failed save moved the files along, three in a row would use up both the main
            // file and the backup.
            Assert.True(File.Exists(Backup));
        }
        // The scope still knows that 3 is unsaved, so no new Set is needed.
        scope.Save();
        Assert.Equal(3, Value(Load()));
        File.Delete(Main);
        Assert.Equal(2, Value(Load()));
    }

    [Fact]
    public void Main_file_that_cannot_be_read_for_a_while_is_neither_deleted_nor_replaced_by_older_values()
    {
        SaveTwice();
        LocalSaveScope scope;
        using (new FileStream(Main, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            scope = Load();
            // The main file is locked, not damaged, so the scope works with the backup's older 1
            // for the time being.
            Assert.Equal(1, Value(scope));
            scope.Set("here", 1, 0);
            scope.Save();
        }
        // The save made during the lock must not have put the older values over the main file.
        Assert.Equal(2, Value(Load()));
        scope.Save();
        // The later save reads the main file again and adds only what was set here: k stays 2,
        // although this scope had loaded 1.
        Assert.Equal([2, 1], [Value(Load()), Value(Load(), "here")]);
    }

    [Fact]
    public void Whoever_keeps_the_folder_busy_is_waited_for_once()
    {
        var scope = SaveTwice();
        scope.Set("k", 3, 0);
        // The lock file is there already because SaveTwice has saved, and Open would throw without
        // it.
        using (new FileStream(Path.Combine(folder, "localsave.lock"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            scope.Save();
            var pauses = scope.Pauses;
            Assert.NotEqual(0, pauses);
            scope.Save();
            // Having waited in vain once, the scope gives up at once the next time, so a busy
            // folder does not hold up each save.
            Assert.Equal(pauses, scope.Pauses);
        }
        Assert.Equal(2, Value(Load()));
        // The value that could not be written is kept and goes out once the folder is free.
        scope.Save();
        Assert.Equal(3, Value(Load()));
    }

    [Fact]
    public void Programs_side_by_side_keep_what_the_others_saved()
    {
        SaveTwice();
        // Each scope knows only its own key to be changed, so a save has to take over the others'
        // keys from the file under the lock.
        Parallel.For(0, 4, program =>
        {
            var scope = Load();
            for (var i = 1; i <= 10; i++)
            {
                scope.Set("p" + program, i, 0);
                scope.Save();
                Assert.Equal(i, Value(Load(), "p" + program));
            }
        });
        Assert.Equal([2, 10, 10, 10, 10], new[] { "k", "p0", "p1", "p2", "p3" }.Select(k => Value(Load(), k)));
    }

    /// <summary>
    /// The percent sign is escaped too, so an id holding a literal %3A differs from one with a
    /// colon. A dot at the end is escaped, and names that would mean no folder, this one or its
    /// parent give null.
    /// </summary>
    [Theory]
    [InlineData("abc-12.3", "abc-12.3")]
    [InlineData("../x", "..%2Fx")]
    [InlineData("a\\b:c%", "a%5Cb%3Ac%25")]
    [InlineData("...", "..%2E")]
    [InlineData("", null)]
    [InlineData(".", null)]
    [InlineData("..", null)]
    public void Account_id_names_one_folder(string id, string? name) => Assert.Equal(name, FolderName.Of(id));

    [Fact]
    public void Scopes_are_kept_apart_in_their_folders()
    {
        LocalUserDataManager.Init();
        Assert.Equal(1, Preferences.GetInt("LOCALSAVE"));
        SetInt(LocalUserDataType.Character, "k", 5);
        // No character is open yet, so the value is dropped and reading gives the default.
        Assert.False(Contains(LocalUserDataType.Character, "k"));
        Assert.Equal(7, GetInt(LocalUserDataType.Character, "k", 7));

        InitAccountLocalUserData("abc");
        InitCharacterLocalUserData(42);
        // This id has no folder name, and the account opened before stays in use, as the path
        // below shows.
        InitAccountLocalUserData("..");
        var kinds = Enum.GetValues<LocalUserDataType>();
        foreach (var kind in kinds)
            SetInt(kind, "k", (int)kind);
        SetInt(LocalUserDataType.Env, "other", 1);
        SetInt(LocalUserDataType.Account, "other", 1);
        // The key k lies in four scopes but is reported once, and other, held by two, is not
        // reported.
        Assert.EndsWith("repeat key : k, value : 3", Assert.Single(Data.Tests.LoggedErrors.During(checkRepeatSaveKey)));
        // Closing and opening again makes the values come from the files instead of memory.
        UnInit();
        LocalUserDataManager.Init();
        InitAccountLocalUserData("abc");
        InitCharacterLocalUserData(42);
        Assert.Equal([0, 1, 2, 3], kinds.Select(kind => GetInt(kind, "k", -1)));
        Assert.True(File.Exists(Path.Combine(Application.PersistentDataPath, "localsave", "Env1", "abc", "42", "localsave.bytes")));

        ClearAll();
        Assert.DoesNotContain(kinds, kind => Contains(kind, "k"));
        UnInit();
    }

    [Fact]
    public void Numbers_of_a_key_share_their_bytes()
    {
        var scope = Load();
        // 1065353216 is 0x3F800000, the bits of the float 1.
        scope.Set("k", 1065353216, 0);
        Assert.Equal(1f, scope.Get("k", 0f, 0));
        scope.Set("k", (1L << 32) + 2, 0);
        // An int replaces only the lower four bytes, so the upper half of the long, 1 << 32,
        // remains.
        scope.Set("k", 5, 0);
        Assert.Equal((1L << 32) + 5, scope.Get("k", 0L, 0));
        scope.Set("b", true, 0);
        Assert.Equal(1, Value(scope, "b"));
        // Texts are kept apart from numbers, so the same key can hold both.
        scope.SetString("k", "text", 0);
        Assert.Equal(5, Value(scope));
        scope.Remove("k");
        Assert.False(scope.Contains("k"));
    }
}
