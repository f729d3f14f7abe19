/*
 * Loads the configuration named by Name and pairs its entries with the groups in CanvsGroupList,
 * by index. The results gather in ProviderDatas, which a ZMotweenProviderContainer plays next to
 * its own providers. The groups and the name must be set before Init.
 */
using Orvex.AOT.ZDensepack;

namespace Orvex.ZUi;

/// <summary>Gives the groups of a view the tweens that its configuration file describes.</summary>
public sealed class ZMotweenProviderAssembler : VeltBehaviour
{
    public const string ReadPath = "uimotween/";

    /// <summary>In the project of those who edit views.</summary>
    public const string SavePath = "Assets/Art/runtimeres/binary/uimotween/";

    /// <summary>The file names them by their numbers.</summary>
    public List<CanvasGroup?> CanvsGroupList = [];

    [SerializeField] string name_ = "";

    public List<ZMotweenProviderData> ProviderDatas { get; } = [];

    /// <summary>Of the file.</summary>
    public new string Name { get => name_; set => name_ = value; }

    public ZMotweenProviderConfig? ProviderConfig { get; private set; }

    public ZMotweenProviderConfig? GetProviderConfig() => ProviderConfig;

    public void Init() => InitConfig();

    public void InitConfig()
    {
        // Checked from left to right, so the file is not read without a name or when entries exist
        // already. A file that gave no entries is read again at the next call.
        if (string.IsNullOrEmpty(Name) || ProviderDatas.Count > 0 || ZDensepack.Deserialize<ZMotweenProviderConfig>(ReadPath + Name + ".bytes") is not { } config)
            return;
        ProviderConfig = config;
        foreach (var entry in config.list ?? [])
        {
            // The cast makes a negative Id huge, -1 becoming 4294967295, so one comparison rejects
            // both ends of the range.
            if (entry == null || (uint)entry.Id >= (uint)CanvsGroupList.Count)
                continue;
            // The second test also rejects a group that has been destroyed.
            if (CanvsGroupList[entry.Id] is { } group && group)
                ProviderDatas.Add(new(entry, group));
            else
                ZDebug.LogError($"ZMotween文件的CanvasGroup存在空数据 Name :{Name} CanvasGroup Id : {entry.Id}");
        }
    }

    public void SaveMotweenBytes(bool isBatch) { }

    public void SaveMotweenBytesByEditorWindow(ZMotweenProviderConfig config) => ZDensepack.SerializeAndSave(config, SavePath + Name + ".bytes");
}
