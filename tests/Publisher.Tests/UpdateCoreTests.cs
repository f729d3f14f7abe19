/*
 * Checks the data exchanged with the update cores: error codes taken apart, settings written as
 * JSON, records turned into bytes and back, and the cleaning of old files. The tests share only
 * the headless engine that is started and stopped around them. Paths stands in for the game's own
 * source of folders and versions, and its backslashes test the escaping in the settings.
 */
using System.Text.Json.Nodes;
using Halvor.Plugins.HotUpdate;
using Nimbra;
using Nimbra.Porpex;
using Orvex;
using QMRSMobile;
using VeltEngine;
using static QMRSMobile.error_type;

namespace Publisher.Tests;

/// <summary>What passes between the game and the cores that update it.</summary>
public sealed class UpdateCoreTests : IDisposable
{
    sealed class Paths : PorpexDateInterface
    {
        public string GetUpdateTempPath() => @"C:\games\tmp";
        public string GetUpdateSourceSavePath() => @"C:\games\code";
        public string GetCurrentSourceVersion() => "1.0.0.1";
        public string GetCurrentProgramVersion() => "1.0.0.0";
        public string GetUpdateLudrinPath() => "";
    }

    public UpdateCoreTests() => EngineHost.Start(new HostOptions { Headless = true });

    public void Dispose() => EngineHost.Stop();

    /// <summary>
    /// The number from bit 20 upwards, in three bits, picks the group, and lower bits hold the
    /// detail: 2 &lt;&lt; 20 | 28 gives detail 28. In group 1 a 2 at bit 16 is dropped from the
    /// detail, but a 1 is kept, giving 65541. In group 3 the value at bit 23 decides between the
    /// two types for 4006.
    /// </summary>
    [Theory]
    [InlineData(2 << 20 | 28, error_type_device_hasno_space, 28)]
    [InlineData(2 << 20 | 29, error_type_other_system_error, 29)]
    [InlineData(1 << 20 | 2 << 16 | 47, error_type_network, 47)]
    [InlineData(1 << 20 | 1 << 16 | 5, error_type_net_timeout, 1 << 16 | 5)]
    [InlineData(7 << 20 | 10, error_type_version_callback_auth_error, 10)]
    [InlineData(7 << 20 | 15, error_type_version_callback_error, 15)]
    [InlineData(3 << 20 | 2 << 23 | 5 << 26 | 4006, error_type_cur_net_not_support_update, 4006)]
    [InlineData(3 << 20 | 1 << 23 | 5 << 26 | 4006, error_type_other_error, 4006)]
    public void A_code_says_what_went_wrong(int code, error_type type, int detail)
    {
        var info = new QMRSMobileErrorCodeCheck().CheckQMRSErrorCode(code);
        Assert.Equal((type, detail), ((error_type)info.m_nErrorType, info.m_nErrorCode));
    }

    /// <summary>Names and folders may hold anything.</summary>
    [Fact]
    public void Settings_stay_readable()
    {
        // The quotes in the name would break JSON put together without escaping, and the doubled
        // bar leaves an empty address in the middle.
        var info = new UpdateInitInfo { userId = "Mira \"the\" fox", cdnVersionUrl = "a||b", grayUpdate = true, funDic = { ["a"] = 5 }, porpexType = PorpexImpType.CustomizePorpexFileSystem };
        var source = JsonNode.Parse(new UpdateDocument(info, new Paths(), false).ForSource())!;
        Assert.Equal((23, info.userId), ((int)source["m_update_type"]!, (string?)source["basic_version"]!["nimbra_user_id"]));
        Assert.Equal(["a", "", "b"], source["basic_version"]!["cdn_version_url"]!.AsArray().Select(url => (string?)url));
        // func_dic is a string that holds JSON, not a nested object.
        Assert.Equal((@"C:\games\code", """{"a":5}"""), ((string?)source["full_diff"]!["m_ifs_save_path"], (string?)source["full_diff"]!["func_dic"]));
        // Reading a key that is not there gives null, so this also passes when the section is left
        // out.
        Assert.Null(source["first_extract"]);
    }

    [Fact]
    public void Records_pass_into_the_library_and_out_again()
    {
        Assert.True(new InitializeInfo(258, "key").Encode(out var bytes));
        // Numbers are written high byte first: 258 is 1 * 256 + 2, hence 0, 0, 1, 2. The text
        // follows its length, 3, as four bytes.
        Assert.Equal([0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 2, 0, 0, 0, 3, (byte)'k', (byte)'e', (byte)'y'], bytes!);
        new Result(ErrorCode.Timeout) { Reason = "late", Extend = 1, Extend2 = 2 }.Encode(out bytes);
        // It starts as Success so that the Timeout read below can only have come from the bytes.
        var read = new Result(ErrorCode.Success);
        Assert.True(read.Decode(bytes));
        Assert.Equal("Timeout, 1, 2late", read.ToString());
        // A record cut short by two bytes is reported with false, not with an exception.
        Assert.False(read.Decode(bytes![..^2]));
    }

    [Fact]
    public void Only_what_no_list_names_is_cleaned_away()
    {
        var folder = TestFolder.Make();
        // Only Patch/1.bytes will be listed. Patch/2.bytes and old/a have to go, while the other
        // three stay without being named.
        foreach (var file in (string[])["resources.meta3", "Patch/1.bytes", "Patch/2.bytes", "old/a", "b.ifs.res", "globbin_temp/half"])
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, file))!);
            File.WriteAllText(Path.Combine(folder, file), "");
        }
        HotUpdatePlugin.CleanFile(new(folder), ["Patch/1.bytes"], folder);
        // Ordinal order puts the capital P before the small letters on every system, and the
        // slashes are made alike for Windows.
        Assert.Equal(["Patch/1.bytes", "b.ifs.res", "globbin_temp/half", "resources.meta3"],
            Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Select(file => Path.GetRelativePath(folder, file).Replace('\\', '/')).Order(StringComparer.Ordinal));
        // A folder left empty by the cleaning is removed as well.
        Assert.False(Directory.Exists(Path.Combine(folder, "old")));
    }
}
