/*
 * Looks up and counts what the character owns, straight from the character's data at each call, so
 * there is no copy here to keep in step. The item and type tables decide where to count: among the
 * currencies, in the packages, or by asking a Lua function for what belongs to the home. Missing
 * data or unknown ids give 0. Watches on packages and currencies publish condition events, after
 * which listeners can count again.
 */
using DAraz;
using DAraz.ZWatcher;
using Halvor;
using Orvex.ZGame.DI;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>What the player carries.</summary>
[RegisterService]
public sealed class ItemDataService : IItemDataService
{
    readonly ICharDataWatcherService character;

    public ItemDataService(ICharDataWatcherService character)
    {
        this.character = character;
        // Packages and currencies lie in separate parts of the data, and each is watched both as a
        // map and through AnyItem. All four watches lead to the same handler, since a condition
        // may depend on any of them.
        Watcher.Watch<CharSerialize>().ForDictionary(data => data.ItemPackage!.Packages).OnChange(_ => fireConditionEvent()).AddTo(character.WatcherTree);
        Watcher.Watch<CharSerialize>().ForDictionary(data => data.ItemCurrency!.CurrencyDatas).OnChange(_ => fireConditionEvent()).AddTo(character.WatcherTree);
        Watcher.Watch<CharSerialize>().For(data => data.ItemPackage!.Packages.AnyItem()).OnChange(_ => fireConditionEvent()).AddTo(character.WatcherTree);
        Watcher.Watch<CharSerialize>().For(data => data.ItemCurrency!.CurrencyDatas.AnyItem()).OnChange(_ => fireConditionEvent()).AddTo(character.WatcherTree);
    }

    public bool TryGetItemIdByUuid(long uuid, out int configId, bool logError = true)
    {
        // The uuid does not tell the package, so they are searched in turn until one holds it.
        foreach (var package in Packages)
            if (package.Items.TryGetValue(uuid, out var item))
            {
                configId = item.ConfigId;
                return true;
            }
        // Callers may use the id without checking the result, as the fishing watcher does: 0 means
        // that nothing was found.
        configId = 0;
        if (logError)
            ZDebug.LogError("item not find uuid={0}", uuid);
        return false;
    }

    /// <summary>How many of an item or a currency there are, wherever they lie.</summary>
    public long TryGetItemCountByConfigID(int configID)
    {
        // The item's row leads to its type and the type's row to its package, so without both rows
        // the count is 0, whatever the packages hold.
        if (!ItemTableBase.Rows.TryGetValue(configID, out var row) || !ItemTypeTableBase.Rows.TryGetValue(row.Type, out var type))
            return 0;
        // The type's package only selects the source. In the default case all packages are summed,
        // not just that one: stacks of 5 and 3 in two packages give 8.
        return (EItemPackageType)type.Package switch
        {
            EItemPackageType.PackageCurrency => Currencies.Where(currency => currency.ConfigId == configID).Sum(currency => currency.Count),
            // The scripts keep what belongs to the home.
            EItemPackageType.PackageFurniture or EItemPackageType.PackageHomeLandCurrency =>
                HomeItemCount(configID),
            _ => Packages.SelectMany(package => package.Items.Values).Where(item => item.ConfigId == configID).Sum(item => item.Count),
        };
    }

    /// <summary>How many items of a type there are in the package where they belong.</summary>
    public long TryGetItemCountByType(int type)
    {
        if (!ItemTypeTableBase.Rows.TryGetValue(type, out var row))
            return 0;
        if (row.Package == (int)EItemPackageType.PackageCurrency)
            return Currencies.Where(currency => IsOfType(currency.ConfigId)).Sum(currency => currency.Count);
        // Unlike the count by config id, this one looks into a single package. Missing data or a
        // missing package makes the comparison with true fail and gives 0.
        return character.Data?.ItemPackage?.Packages.TryGetValue(row.Package, out var package) == true
            ? package.Items.Values.Where(item => IsOfType(item.ConfigId)).Sum(item => item.Count) : 0;

        // An item whose config id has no row belongs to no type and is not counted.
        bool IsOfType(int configId) => ItemTableBase.Rows.TryGetValue(configId, out var item) && item.Type == type;
    }

    /// <summary>
    /// Empty instead of null, so that loops and sums work before there are data.
    /// </summary>
    IEnumerable<Package> Packages => character.Data?.ItemPackage?.Packages.Values ?? Enumerable.Empty<Package>();

    IEnumerable<CurrencyData> Currencies => character.Data?.ItemCurrency?.CurrencyDatas.Values ?? Enumerable.Empty<CurrencyData>();

    static long HomeItemCount(int configID)
    {
        // Without a Lua client there is no function to call, and the count is 0. The function
        // handle is disposed after the call.
        using var function = LuaClient.Instance?.GetTableFunc("LuaBridge", "GetHomeItemCount");
        return function?.Invoke<int, int>(configID) ?? 0;
    }

    /// <summary>
    /// The watches do not say what the change means for a condition, so all three kinds that depend
    /// on items are published each time.
    /// </summary>
    static void fireConditionEvent()
    {
        var conditions = GlobalBroker.GetPublisher<ConditionEvent>();
        conditions.Publish(new(EGlobalConditionType.GlobalConditionTypeItem, 0));
        conditions.Publish(new(EGlobalConditionType.GlobalConditionTypeHasTypeItem, 0));
        conditions.Publish(new(EGlobalConditionType.GlobalConditionTypeHasFertilizer, 0));
    }
}
