using DAraz;
using DAraz.Interface;
using Orvex.Utility.Localization;
using Orvex.Utility;
using ZResource;

namespace Orvex.Module;

/// <summary>Finds the texts of the current language. Only ids of tables fall back to English; the others then answer with an empty text.</summary>
public sealed class StringPoolManager : ZSingleton<StringPoolManager>, ILifecycle
{
    const string FallbackFile = "config_common_en.bytes";

    LocalizationStringPool? mCommonCfgEnPoolLocalization_;
    StringPoolRuntimeImpl impl_ = StringPoolRuntimeImpl.Empty;

    LocalizationStringPool commonCfgEnPoolLocalization_ => mCommonCfgEnPoolLocalization_ ??= new(FallbackFile);

    /// <summary>From now on tables find their texts here.</summary>
    public void Init() => MLStringPoolBridge.GetMlString = Get;

    public void UnInit()
    {
        mCommonCfgEnPoolLocalization_ = null;
        impl_ = StringPoolRuntimeImpl.Empty;
    }

    /// <summary>Puts another language in place of the current one, which stays when the other cannot be read.</summary>
    public void InitLocalization(int lanIndex, string language)
    {
        var fileName = language + ".bytes";
        using var file = GameFiles.ReadStream(fileName) ?? throw new FileNotFoundException($"The texts of language {lanIndex} are missing.", fileName);
        impl_ = StringPoolRuntimeImpl.Read(file);
    }

    public string Get(int id)
    {
        if (id == 0)
            return "";
        var text = impl_.Get(id);
        return text.Length > 0 ? text : commonCfgEnPoolLocalization_.Get(id);
    }

    public string Get(string key) => impl_.GetManual(Hash33(key));

    public string FlowGet(int contentId) => impl_.GetFlow(contentId);

    public static string Lang(string key) => Instance.Get(key);

    /// <summary>0 for an empty text, and never negative: not the hash of <see cref="ZMisc"/>.</summary>
    public static int Hash33(string? s) => string.IsNullOrEmpty(s) ? 0 : (int)(ZMisc.Hash33(s) & int.MaxValue);
}
