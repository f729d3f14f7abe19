/*
 * Runs LocalizationMgr against language files held in memory and the device settings on disk. The
 * constructor sets up the settings, subscribes to the events and calls Init; each test then calls
 * Start, which stores a choice and runs InitAsync. The events go into one list, so a test can
 * check their order as well as their number. The file source, the text pool and the settings are
 * shared by the process, hence the collection and the clean-up in Dispose.
 */
using System.Text;
using Orvex.Core;
using Orvex.Module;
using Orvex.Utility;
using Orvex.Utility.Localization;
using VeltEngine;
using static Orvex.Utility.LocalUserDataManager;

namespace Core.Tests;

[Collection("game files")]
public class LanguageTests : IDisposable
{
    /// <summary>
    /// Language 1 is switched off for texts and language 0 for voices, so 0 and 2 are offered as
    /// texts and only 1 as a voice.
    /// </summary>
    const string Settings = "// comment\r\n\r\ntype_language:sc,en,jp\r\nname_language:中文,English,日本語\r\ntext_language:0=1|1=0|2=1\r\naudio_language:0=0 |1=1\r\n";

    readonly TestFiles files = TestFiles.Install(
        ("default_language.txt", Encoding.UTF8.GetBytes(Settings)), ("sc.bytes", Texts("sc")), ("en.bytes", Texts("en")), ("jp.bytes", Texts("jp")));

    readonly LocalizationMgr languages = new();
    readonly List<string> events = [];

    public LanguageTests()
    {
        LocalUserDataManager.Init();
        ClearDeviceSaveInfo();
        // Reads the pool while the event runs, which shows whether the new texts are already in
        // place.
        languages.TextsReplaced += () => events.Add("replaced by " + StringPoolManager.Instance.Get(1));
        languages.LanguageChanged += () => events.Add("changed");
        languages.VoiceLanguageChanged += events.Add;
        languages.Init();
    }

    public void Dispose()
    {
        languages.UnInit();
        ClearDeviceSaveInfo();
        UnInit();
    }

    /// <summary>A pool whose one text is the language's name.</summary>
    static byte[] Texts(string name) => [1, 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 1, 0, 0, 0, (byte)name.Length, .. Encoding.UTF8.GetBytes(name), 0, 0, 0, 0, 0, 0, 0, 0];

    /// <summary>
    /// The choice has to be stored before InitAsync, which reads it. Null leaves the settings
    /// without one.
    /// </summary>
    void Start(int? chosen = null)
    {
        if (chosen is { } index)
            SetInt(LocalUserDataType.Device, GameContext.LanguagePrefsKey, index);
        Assert.Equal(VeltTaskStatus.Succeeded, languages.InitAsync().Status);
    }

    [Theory]
    [InlineData(null, 0)]
    [InlineData(2, 2)]
    [InlineData(1, 0)] // no longer offered
    [InlineData(7, 0)]
    public void Start_takes_the_player_s_choice_while_it_is_offered(int? chosen, int expected)
    {
        Start(chosen);
        Assert.Equal(expected, languages.GetCurrentLanguage());
        Assert.Equal(languages.GetCurrentLanguageType(), StringPoolManager.Instance.Get(1));
        // A choice that was refused is also overwritten in the settings, here by 0.
        Assert.Equal(expected, GetInt(LocalUserDataType.Device, GameContext.LanguagePrefsKey, -1));
        Assert.Equal([0, 2], languages.GetShowLans()!);
        Assert.Equal([1], languages.GetShowAudioLans()!);
        Assert.Equal("日本語", languages.GetLanNames()![2]);
        Assert.Equal(new string?[] { null, "", null }, languages.GetAudioLanNames());
        // A start announces the voice language only, neither replaced texts nor a changed
        // language.
        Assert.Equal(["Chinese"], events);
    }

    [Fact]
    public void Change_replaces_the_texts_before_it_is_announced()
    {
        Start();
        events.Clear();
        languages.SetLanguage(2, true);
        Assert.Equal(["replaced by jp", "changed"], events);
        // The index is taken although no such voice is listed, and no event follows.
        languages.SetLanguageVoice(5);
        Assert.Equal(5, languages.GetCurrentLanguageVoice());
        Assert.Equal(2, events.Count);
    }

    [Fact]
    public void Missing_texts_leave_the_language_as_it_is()
    {
        Start(2);
        files.Remove("sc.bytes");
        Assert.Throws<FileNotFoundException>(() => languages.SetLanguage(0, true));
        Assert.Equal("jp", StringPoolManager.Instance.Get(1));
        // The texts are loaded before the choice is stored, so a failed load leaves both as they
        // were.
        Assert.Equal(2, GetInt(LocalUserDataType.Device, GameContext.LanguagePrefsKey));
    }

    [Fact]
    public void Start_goes_on_in_the_default_language_or_without_any()
    {
        files.Remove("jp.bytes");
        Start(2);
        Assert.Equal("sc", StringPoolManager.Instance.Get(1));
        // Now the default language has no texts either, and the start still succeeds.
        files.Clear();
        Start(2);
        Assert.Equal("", languages.GetCurrentLanguageType());
    }
}
