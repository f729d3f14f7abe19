/*
 * Tests the preferences store on a real file in a temporary folder. The constructor points the
 * data path at that folder, and Dispose puts the old path back, since the whole process shares it,
 * before it deletes the folder. Save followed by Reload stands for a restart: what is read
 * afterwards must come from the file. The tests of damage and locking touch the file directly.
 */
using System.Diagnostics;

namespace VeltEngine.Tests;

public sealed class PreferencesTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("preferences").FullName;

    string PathOfFile => Path.Combine(folder, "preferences.json");

    readonly string before;

    public PreferencesTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        before = Application.PersistentDataPath;
        Application.PersistentDataPath = folder;
    }

    public void Dispose()
    {
        Application.PersistentDataPath = before;
        Directory.Delete(folder, true);
    }

    [Fact]
    public void Values_keep_their_kind_over_a_restart()
    {
        Preferences.SetInt("int", int.MinValue + 1);
        // A whole number too large for an int, so it is lost if the file's reader takes it for
        // one.
        Preferences.SetFloat("whole", 1e10f);
        Preferences.SetFloat("float", 0.1f);
        Preferences.SetString("text", "\"ü\"\n");
        Preferences.SetString("gone", "x");
        Preferences.DeleteKey("gone");
        Preferences.Save();
        Preferences.Reload();

        Assert.Equal((int.MinValue + 1, 1e10f, 0.1f, "\"ü\"\n"), (Preferences.GetInt("int"), Preferences.GetFloat("whole"), Preferences.GetFloat("float"), Preferences.GetString("text")));
        Assert.False(Preferences.HasKey("gone"));
        // Asking for a stored value as another kind gives the default and converts nothing.
        Assert.Equal((7, "7"), (Preferences.GetInt("text", 7), Preferences.GetString("int", "7")));
        Assert.Throws<ArgumentOutOfRangeException>(() => Preferences.SetFloat("float", float.NaN));
    }

    /// <summary>
    /// The cases are an empty file, a root that is no object, a text cut short, a nested object, a
    /// number above int's limit of 2147483647, and four zero characters.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("[1]")]
    [InlineData("{\"a\": 1, \"b\"")]
    [InlineData("{\"a\": {}}")]
    [InlineData("{\"a\": 99999999999}")]
    [InlineData("\0\0\0\0")]
    public void Damaged_file_gives_one_error_that_names_it_and_is_put_aside(string content)
    {
        File.WriteAllText(PathOfFile, content);
        var errors = new List<string>();
        void Listen(LogKind kind, string message, string stack) => errors.Add(message);
        Application.LogReceivedThreaded += Listen;
        try
        {
            Assert.Equal(5, Preferences.GetInt("a", 5));
            Preferences.SetInt("a", 6);
            Preferences.Save();
        }
        finally
        {
            Application.LogReceivedThreaded -= Listen;
        }
        Assert.Contains(PathOfFile, Assert.Single(errors));
        Assert.Equal(content, File.ReadAllText(PathOfFile + ".damaged"));
        Preferences.Reload();
        Assert.Equal(6, Preferences.GetInt("a"));
        // b counts as lost even where the old content never named it, because a damaged file
        // cannot tell what it held. Saving and reloading do not end this; DeleteAll does.
        Assert.True(Preferences.IsLost("b"));
        Preferences.DeleteAll();
        Assert.False(Preferences.IsLost("b"));
    }

    [Fact]
    public void File_that_cannot_be_read_for_a_while_takes_only_what_was_changed_meanwhile()
    {
        foreach (var key in (string[])["kept", "set", "gone"])
            Preferences.SetInt(key, 1);
        Preferences.Save();
        // Reload leaves the reading to the next use. That is why a lock taken after it still makes
        // kept count as lost.
        Preferences.Reload();
        using (new FileStream(PathOfFile, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            Assert.True(Preferences.IsLost("kept"));
            Preferences.SetInt("set", 2);
            Preferences.DeleteKey("gone");
            Preferences.Save();
        }
        // The save under the lock could not write, but its changes were kept. This one lays them
        // over the file: kept stays 1, set becomes 2, and gone is removed and reads as 0.
        Preferences.Save();
        Preferences.Reload();
        Assert.Equal((1, 2, 0), (Preferences.GetInt("kept"), Preferences.GetInt("set"), Preferences.GetInt("gone")));
        Assert.False(Preferences.IsLost("gone"));
    }

    [Fact]
    public void File_is_whole_at_every_moment_of_a_save()
    {
        Preferences.SetString("text", new string('a', 200_000));
        Preferences.Save();
        using var stop = new CancellationTokenSource();
        var writer = Task.Run(() =>
        {
            for (var i = 0; !stop.IsCancellationRequested; i++)
            {
                // A new letter each round gives the save changed data, and the length leaves the
                // reader time to meet a half-written file.
                Preferences.SetString("text", new string((char)('a' + i % 26), 200_000));
                Preferences.Save();
            }
        });
        var clock = Stopwatch.StartNew();
        while (clock.ElapsedMilliseconds < 300)
            Assert.Single(PreferencesFile.Read(PathOfFile)!);
        stop.Cancel();
        // Wait rethrows what the writer threw, so a failed save fails the test.
        writer.Wait();
        Assert.False(File.Exists(PathOfFile + ".damaged"));
    }
}
