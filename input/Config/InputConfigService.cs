/*
 * Owns the current and default bindings, loads them and answers questions about them. Init fetches
 * the defaults and then calls Load, which takes the saved configuration, falls back to the
 * defaults if it is missing or too old, or else adds actions it does not know yet. The readers go
 * through Current, which logs an error when nothing is loaded, and then return empty or null
 * results instead of throwing. What they return is mostly the live data, so edits to it change the
 * configuration but need a call to Save to be stored.
 */
using DAraz;
using DAraz.Interface;
using Orvex.AOT.ZDensepack;

namespace Orvex.ZInput;

/// <summary>The bindings of the character that plays. What it changes is saved at once.</summary>
public sealed partial class InputConfigService(InputSaveLoadService saveLoadService) : ILifecycle
{
    InputConfiguration? currentConfig_, defaultConfig_;

    /// <summary>Records that were asked for before a reset are no part of the configuration any more.</summary>
    public event Action<InputConfigChangeType>? ConfigChanged;

    public InputConfiguration? ConfigData => Current("当前配置为空，请先加载或初始化配置");

    /// <summary>
    /// Missing settings are created on first access and put into the configuration, so later reads
    /// get the same object.
    /// </summary>
    public InputBehaviorSettings? InputActionBehaviorSettings => ConfigData is { } config ? config.BehaviorSettings ??= new() : null;

    public void Init()
    {
        // Has to come before Load, which compares versions with the defaults and may reset to
        // them. Without an earlier AsyncLoadDefault this is an empty configuration.
        defaultConfig_ = saveLoadService.LoadDefault();
        Load();
    }

    public void UnInit() { }

    /// <summary>Damaged or outdated bindings give way to the default ones.</summary>
    public void Load()
    {
        // Cleared first, so that an exception below leaves null and leads to the reset, not to the
        // bindings loaded before.
        currentConfig_ = null;
        try
        {
            currentConfig_ = saveLoadService.Load();
        }
        catch (Exception e)
        {
            ZDebug.LogError("配置加载失败: " + e.Message);
        }
        // A saved version 3 against default 4 is reset, while 5 against 4 is kept. The reset saves
        // and raises the event itself, hence the return.
        if (currentConfig_ == null || currentConfig_.Version < defaultConfig_?.Version)
        {
            RestAllToDefault();
            return;
        }
        // Changes only memory; the added actions are stored with the next Save.
        TakeNewActions();
        ConfigChanged?.Invoke(InputConfigChangeType.AllReset);
    }

    public void Save()
    {
        if (currentConfig_ == null)
            return;
        try
        {
            saveLoadService.Save(currentConfig_);
        }
        catch (Exception e)
        {
            // The failure stops here, so the change stays in effect until the next load.
            ZDebug.LogError("配置保存失败: " + e.Message);
        }
    }

    public IReadOnlyList<InputActionDefinition> GetAllActionDefines() => Current("当前配置为空，无法获取所有动作")?.ActionDefines ?? [];

    public IEnumerable<int> GetAllSchemeIds() => (Current("当前配置为空，无法获取Scheme Ids")?.ControlSchemes ?? []).Select(scheme => scheme.Id).Distinct();

    public IEnumerable<int> GetInputActionIdsByScheme(int schemeId) => Current("当前配置为空，无法获取输入动作") == null ? []
        : (FindScheme(schemeId)?.ActionBindings ?? []).Select(action => action.ActionId).Distinct();

    /// <summary>Fills the caller's list with the bindings themselves, no copies.</summary>
    public void GetGroupBindingsBySchemeAndAction(int schemeId, int actionId, List<InputBindingGroup>? bindings)
    {
        if (Current("当前配置为空，无法获取绑定") == null)
            return;
        if (bindings == null)
        {
            ZDebug.LogError("绑定列表不能为空，请传入有效的绑定列表");
            return;
        }
        // A filled list is reported as an error but still used: its old entries are removed first.
        if (bindings.Count > 0)
        {
            ZDebug.LogError("绑定列表数据为{0}，清空后再添加新的绑定", bindings.Count);
            bindings.Clear();
        }
        bindings.AddRange(FindAction(schemeId, actionId)?.BindingGroup ?? []);
    }

    /// <summary>
    /// The cast to uint turns a negative index into a huge number, so one comparison covers both
    /// ends of the range.
    /// </summary>
    public int GetGamePadModifierIdByIndex(int slotIndex) =>
        ConfigData?.GamepadModifiers?.ModiferSlots is { } slots && (uint)slotIndex < (uint)slots.Count ? (int)slots[slotIndex] : (int)GamePadModifier.None;

    InputConfiguration? Current(string errorIfNone)
    {
        if (currentConfig_ == null)
            ZDebug.LogError(errorIfNone);
        return currentConfig_;
    }

    InputControlScheme? FindScheme(int schemeId) => currentConfig_?.ControlSchemes?.Find(scheme => scheme?.Id == schemeId);

    InputActionBindings? FindAction(int schemeId, int actionId) => FindScheme(schemeId)?.ActionBindings?.Find(action => action?.ActionId == actionId);

    /// <summary>Bindings may be older than some actions, which come with their usual keys, and beside screens with those that play has now.</summary>
    void TakeNewActions()
    {
        // A copy, because its actions are changed below and then move into the current
        // configuration.
        var usual = CloneConfig(defaultConfig_);
        // Only prepares the defaults for screens; they count just for actions the saved screen
        // scheme lacks. If play has one group and the default three, the result is play's group
        // followed by the second and third default ones. Play's groups are copied, so that the two
        // schemes share no bindings.
        foreach (var action in usual?.ControlSchemes?.Find(scheme => scheme.Id == InputControlSchemeIds.UI)?.ActionBindings ?? [])
            if (CloneConfig(FindAction(InputControlSchemeIds.Play, action.ActionId))?.BindingGroup is { } chosen)
                // Screens may have more keys for it than play.
                action.BindingGroup = [.. chosen, .. action.BindingGroup?.Skip(chosen.Count) ?? []];
        // Runs on the definitions as well as the bindings, since a saved configuration can lack
        // either.
        Join(currentConfig_!.ActionDefines, usual?.ActionDefines, action => action?.ActionId);
        foreach (var scheme in usual?.ControlSchemes ?? [])
            Join(FindScheme(scheme.Id)?.ActionBindings, scheme.ActionBindings, action => action?.ActionId);

        // Adds by id and leaves known entries alone: 1, 2 joined with 1, 2, 5 gains just 5. If the
        // known list is null, nothing is added. ToArray finishes reading the known list before it
        // grows.
        static void Join<T>(List<T>? known, List<T>? usual, Func<T?, int?> idOf) => known?.AddRange((usual ?? []).ExceptBy(known.Select(idOf), idOf).ToArray());
    }

    /// <summary>
    /// Copies deeply by way of the serializer, so the result shares no lists or bindings with its
    /// source.
    /// </summary>
    static T? CloneConfig<T>(T? config) where T : class => ZDensepack.Deserialize<T>(ZDensepack.Serialize(config));
}
