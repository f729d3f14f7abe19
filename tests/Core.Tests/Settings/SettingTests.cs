/*
 * Checks the settings read through ZSettingUtility, the typed values of UserDataManager and the
 * clearing of cached folders by version. The setting tests use a small table and a server that
 * knows one id; the table's storage kind decides where a value is looked up and whether it may be
 * set. The cache tests work in the real persistent folder and move between versions by changing
 * the stored number. Settings and preferences are static, so the class shares a collection with
 * other users of them and clears up after itself.
 */
using Orvex.Utility;
using VeltEngine;
using static Orvex.Utility.ZSettingUtility;

namespace Core.Tests;

[Collection("game files")]
public class SettingTests : IDisposable
{
    /// <summary>
    /// Rows 1 and 2 are kept on the client, 3 and 4 on the server, and 5 has a storage kind outside
    /// the handled ones. Other ids have no row.
    /// </summary>
    sealed class Rows : ISettingTable
    {
        public bool TryGetSetting(int id, out string value, out EnumSettingDataStorage storage)
        {
            (value, storage) = id switch
            {
                1 => ("50", EnumSettingDataStorage.ClientDeviceData),
                2 => ("16777217", EnumSettingDataStorage.ClientEnvData),
                3 => ("2.5", EnumSettingDataStorage.ServerData),
                4 => ("8", EnumSettingDataStorage.ServerData),
                5 => ("1", (EnumSettingDataStorage)7),
                _ => ("", default),
            };
            return value.Length > 0;
        }
    }

    public SettingTests()
    {
        Table = new Rows();
        // Only id 4 has a server value, 9, which differs from the table's 8 so that the source can
        // be told.
        ServerSettings = id => id == 4 ? "9" : null;
        LocalUserDataManager.Init();
    }

    public void Dispose()
    {
        LocalUserDataManager.ClearAll();
        LocalUserDataManager.UnInit();
    }

    /// <summary>
    /// 16777217 is 2^24 + 1, which a float cannot hold, so 16777216 comes back. Row 3 has no server
    /// value and its 2.5 gives 0 as an int. An unhandled storage kind or a missing row gives -99999
    /// and does not count as a default.
    /// </summary>
    [Theory]
    [InlineData(1, 50, true)]
    [InlineData(2, 16777216, true)] // defaults go through a float
    [InlineData(3, 0, true)]
    [InlineData(4, 9, false)]
    [InlineData(5, -99999, false)]
    [InlineData(6, -99999, false)]
    public void Settings_begin_with_their_default(int id, int expected, bool fromTable)
    {
        Assert.Equal(expected, GetSettingValueIntById(id, out var isDefault));
        Assert.Equal(fromTable, isDefault);
    }

    [Fact]
    public void Values_are_set_where_the_table_keeps_them()
    {
        Assert.Equal(2.5f, GetSettingValueFloatById(3, out _));
        // The default is not handed out as a string: null comes back, yet isDefault is true.
        Assert.Null(GetSettingValueStringById(3, out var isDefault));
        Assert.True(isDefault);
        foreach (var id in (int[])[1, 2, 3, 4, 5, 6])
            SetSettingValueBool(id, true);
        // True is stored as 1 in the two client settings. The server's settings keep their 0 and
        // 9, and ids 5 and 6 ignore the call.
        Assert.Equal([1, 1, 0, 9, -99999, -99999], new[] { 1, 2, 3, 4, 5, 6 }.Select(id => GetSettingValueIntById(id, out _)));
        Assert.True(GetSettingValueBoolById(1, out isDefault));
        Assert.False(isDefault);
        Assert.True(LocalUserDataManager.Contains(LocalUserDataManager.LocalUserDataType.Env, "Morv_SETID_2"));
        // The key is built once and kept, so repeated reads get the same string object.
        Assert.Same(GetSettingKey(3001), GetSettingKey(3001));
    }

    [Fact]
    public void Preferences_hold_more_kinds_as_text()
    {
        UserDataManager.SetLong("l", long.MinValue);
        UserDataManager.SetDouble("d", 0.1);
        UserDataManager.SetString("s", "abc");
        UserDataManager.SetInt("i", -1);
        // The extremes of a long and 0.1 come back exactly. Text that is no number gives the
        // fallback 7, and -1 is not true as a bool.
        Assert.Equal((long.MinValue, 0.1, 7, false, true), (UserDataManager.GetLong("l"), UserDataManager.GetDouble("d"),
            UserDataManager.GetLong("s", 7), UserDataManager.GetBool("i"), UserDataManager.GetBool("none", true)));
        Assert.Equal("Common3", UserDataManager.ConvertUserDefine(ECommonUserDataDefine.ECutSceneEnable));
        foreach (var key in (string[])["l", "d", "s", "i"])
            UserDataManager.RemoveKey(key);
    }

    [Fact]
    public void Caches_go_once_for_each_version()
    {
        var photos = Path.Combine(Application.PersistentDataPath, "RenderPhoto");
        // The current version is 2: the older 0 and 1 have the folder deleted, while 2 keeps it.
        // The order also shows that a kept folder can still be cleared later.
        foreach (var (stored, deleted) in new[] { (0, true), (2, false), (1, true) })
        {
            Directory.CreateDirectory(Path.Combine(photos, "inner"));
            Preferences.SetInt("LOCALCACHE", stored);
            ZLocalCacheClearManager.CheckLocalCacheAndClear();
            Assert.Equal(deleted, !Directory.Exists(photos));
            Assert.Equal(2, Preferences.GetInt("LOCALCACHE"));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // an editor or a scanner holds it
    public void Photos_and_settings_outlive_a_file_of_versions_that_cannot_be_read(bool isWhole)
    {
        var root = Application.PersistentDataPath;
        var (photos, versions) = (Path.Combine(root, "RenderPhoto"), Path.Combine(root, "preferences.json"));
        Start();
        Directory.CreateDirectory(photos);
        LocalUserDataManager.SetInt(LocalUserDataManager.LocalUserDataType.Device, "volume", 5);
        Preferences.SetInt("width", 1);
        Preferences.Save();
        // A semicolon in place of each comma makes the file invalid JSON, though it can still be
        // opened.
        if (!isWhole)
            File.WriteAllText(versions, File.ReadAllText(versions).Replace(',', ';'));
        // The whole file is held open without sharing during this start only. For the broken one
        // the resource is null, which using accepts.
        using (isWhole ? File.Open(versions, FileMode.Open, FileAccess.ReadWrite, FileShare.None) : null)
            Start();
        // The second visit follows a save and a restart, so the loss must not show up one start
        // later either.
        for (var visit = 0; visit < 2; visit++)
        {
            Assert.True(Directory.Exists(photos));
            Assert.Equal(5, LocalUserDataManager.GetInt(LocalUserDataManager.LocalUserDataType.Device, "volume"));
            Preferences.Save();
            Start();
        }
        // A locked file keeps its entries once it is free, while those of the broken file are
        // gone.
        Assert.Equal(isWhole, Preferences.HasKey("width"));

        // Acts as a restart: the settings are closed first, and the caches are checked before the
        // settings are opened, so a wrong clearing would show in the values.
        void Start()
        {
            LocalUserDataManager.UnInit();
            // Reads them anew.
            Application.PersistentDataPath = root;
            ZLocalCacheClearManager.CheckLocalCacheAndClear();
            LocalUserDataManager.Init();
        }
    }

    /// <summary>
    /// A folder that is missing counts as deleted. The refused paths name the root itself, climb
    /// out of it, start at the file system's root or pass through a link to a folder outside.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("missing")]
    [InlineData(".", false)]
    [InlineData("..", false)]
    [InlineData("a/../..", false)]
    [InlineData("../data2", false)]
    [InlineData("link/inner", false)]
    [InlineData("/", false)]
    public void Folders_are_deleted_only_below_the_persistent_one(string path, bool expected = true)
    {
        var root = Application.PersistentDataPath;
        var outside = Directory.CreateDirectory(Path.Combine(Path.GetDirectoryName(root)!, "data2", "inner")).FullName;
        var link = Path.Combine(root, "link");
        if (!Directory.Exists(link))
            Directory.CreateSymbolicLink(link, Path.GetDirectoryName(outside)!);
        Assert.Equal(expected, ZLocalCacheClearManager.DeleteDirectoryByPath(path));
        Assert.True(Directory.Exists(outside));
        Assert.True(Directory.Exists(root));
        // The link itself lies below the root and may go, but its target must stay.
        Assert.True(ZLocalCacheClearManager.DeleteDirectoryByPath("link"));
        Assert.True(Directory.Exists(outside));
    }
}
