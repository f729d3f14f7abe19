using System.Text;
using DAraz;
using DAraz.Interface;
using Orvex.Core;
using Orvex.Module;
using VeltEngine;
using static Orvex.Utility.LocalUserDataManager;

namespace Orvex.Utility.Localization;

/// <summary>The languages of texts and voices: which there are, which the player chose, and which is loaded.</summary>
public sealed class LocalizationMgr : ZSingleton<LocalizationMgr>, ILifecycle, IInitAsync
{
    const string BuiltInSettings = "language_setting";
    const string SettingsFile = "default_language.txt";

    /// <summary>As the sound library names them, by index.</summary>
    public static readonly IReadOnlyList<string> AudioLanguageNames = ["Chinese", "English", "Japanese", "Korean"];

    public static int CurrentLanguageTypeIndex { get; private set; }
    public static int CurrentLanguageVoiceTypeIndex { get; private set; }

    LanguageSettings settings = new();
    string?[] audioLanNames_ = [];

    /// <summary>Texts were replaced while the game runs: whoever keeps some drops them.</summary>
    public event Action? TextsReplaced;

    /// <summary>Follows when all texts can be asked for anew.</summary>
    public event Action? LanguageChanged;

    /// <summary>Last of all: scripts put texts of their own in the place of others.</summary>
    public event Action? LanguageSettled;

    public event Action<string>? VoiceLanguageChanged;

    public void Init() => StringPoolManager.Instance.Init();

    public VeltTask InitAsync()
    {
        settings = ReadSettings();
        if (settings.Types is not { } types)
            return VeltTask.Completed;
        audioLanNames_ = new string?[types.Length];
        if (!TryStart(Choose(GameContext.LanguagePrefsKey, settings.Offered, GameContext.DefaultLanguageIdx)))
            TryStart(Clamp(GameContext.DefaultLanguageIdx));
        SetLanguageVoice(Choose(GameContext.LanguageVoicePrefsKey, settings.OfferedAudio, GameContext.DefaultVoiceLanguageIdx));
        return VeltTask.Completed;
    }

    public void UnInit()
    {
        settings = new();
        StringPoolManager.Instance.UnInit();
    }

    /// <summary>Changes nothing when the language's texts cannot be read.</summary>
    /// <param name="fireWorldEvent">set once texts may be in use already</param>
    public void SetLanguage(int index, bool fireWorldEvent)
    {
        StringPoolManager.Instance.InitLocalization(index, (settings.Types ?? [])[index]);
        CurrentLanguageTypeIndex = index;
        Remember(GameContext.LanguagePrefsKey, index);
        if (!fireWorldEvent)
            return;
        TextsReplaced?.Invoke();
        LanguageChanged?.Invoke();
        LanguageSettled?.Invoke();
    }

    public void SetLanguageVoice(int index)
    {
        CurrentLanguageVoiceTypeIndex = index;
        Remember(GameContext.LanguageVoicePrefsKey, index);
        if (index >= 0 && index < AudioLanguageNames.Count)
            VoiceLanguageChanged?.Invoke(AudioLanguageNames[index]);
    }

    /// <summary>A start chooses what is stored already; writing that again would only delay it.</summary>
    static void Remember(string key, int index)
    {
        if (Contains(LocalUserDataType.Device, key) && GetInt(LocalUserDataType.Device, key) == index)
            return;
        SetInt(LocalUserDataType.Device, key, index);
        Save();
    }

    public string[]? GetLanNames() => settings.Names;

    public int[]? GetShowLans() => settings.Offered;

    public int[]? GetShowAudioLans() => settings.OfferedAudio;

    /// <summary>By index, in the current language; null for those that are not offered.</summary>
    public string?[] GetAudioLanNames()
    {
        foreach (var i in settings.OfferedAudio ?? [])
            if ((uint)i < (uint)audioLanNames_.Length)
                audioLanNames_[i] = StringPoolManager.Lang(settings.Types![i]);
        return audioLanNames_;
    }

    public int GetCurrentLanguage() => CurrentLanguageTypeIndex;

    public int GetCurrentLanguageVoice() => CurrentLanguageVoiceTypeIndex;

    /// <summary>Names the resources of the current language; empty without one.</summary>
    public string GetCurrentLanguageType() => settings.Types?.ElementAtOrDefault(CurrentLanguageTypeIndex) ?? "";

    public string GetCurrentLanguageFontAddress() => CurrentLanguageTypeIndex switch
    {
        1 or 2 or 4 => "ui/font/common_jp",
        3 => "ui/font/common_tc",
        _ => "ui/font/common_sc",
    };

    static LanguageSettings ReadSettings()
    {
        if (BuiltIn.Load<LoadedText>(BuiltInSettings) is { Text.Length: > 0 } text)
            return LanguageSettings.Parse(text.Text);
        using var file = GameFiles.ReadStream(SettingsFile);
        if (file != null)
            return LanguageSettings.Parse(new StreamReader(file, Encoding.UTF8).ReadToEnd());
        ZDebug.LogError("read defaultLanguage error");
        return new();
    }

    /// <summary>What the player chose, as long as it is offered.</summary>
    int Choose(string key, int[]? offered, int fallback)
    {
        var chosen = GetInt(LocalUserDataType.Device, key, fallback);
        return Clamp(offered?.Contains(chosen) == true ? chosen : fallback);
    }

    int Clamp(int index) => Math.Clamp(index, 0, settings.Types!.Length - 1);

    bool TryStart(int index)
    {
        try
        {
            SetLanguage(index, false);
            return true;
        }
        catch (Exception e) when (e is IOException or InvalidDataException or FormatException or ArgumentException)
        {
            ZDebug.LogError(e, "cannot start with language {0}: {1}", index, e.Message);
            return false;
        }
    }
}
