using DAraz;
using DAraz.Interface;
using Halvor.Table;
using Orvex.Utility;
using Orvex.Utility.Localization;
using VeltEngine;
using VeltEngine.Container;

namespace Orvex;

/// <summary>Loads all configuration records and tables while the client starts.</summary>
public sealed partial class TableInitUtility : ZSingleton<TableInitUtility>, ILifecycle, IInitAsync
{
    public int SeasonId
    {
        get => TableEnvironment.SeasonId;
        set => TableEnvironment.SeasonId = value;
    }

    public void Init()
    {
        ZSettingUtility.Table = new SettingTable();
        LocalizationMgr.Instance.TextsReplaced -= ResetTablesMLStringCache;
        LocalizationMgr.Instance.TextsReplaced += ResetTablesMLStringCache;
    }

    public VeltTask InitAsync()
    {
        LoadSeasonData();
        TableEnvironment.Scripts?.Require();
        LoadAll();
        return VeltTask.Completed;
    }

    public void UnInit() { }

    public void LoadSeasonData() => SeasonId = TableEnvironment.Source.SeasonId;

    public static void InitGlobal<T>() where T : IGlobal, new() => ZGlobalMgr<T>.Instance.Initialize();

    /// <summary>Makes texts that were read already appear in the language that is current now.</summary>
    public static void ResetTablesMLStringCache() => ResetAll();

    static void Register(IContainerBuilder builder, object? instance) => builder.RegisterInstance(instance!).AsSelf().AsInterfaces();

    // One broken file or script must not keep the tables behind it empty or in the old language.
    static void Load<T>(Action load) => Try<T>(load, "load");

    static void Reset<T>(Action reset) => Try<T>(reset, "reset texts of");

    static void Try<T>(Action action, string what)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, $"[Table] cannot {what} {typeof(T).Name}: {e.Message}");
        }
    }
}
