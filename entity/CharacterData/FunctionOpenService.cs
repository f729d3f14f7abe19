/*
 * Decides whether a feature is open by walking from it up through its parents in the function
 * table. Each row on the way must be switched on, absent from both lists of closed features, and
 * unlocked for the character. The two lists are replaced by notifications, while the unlocked
 * features come from the character's data. A change of either source publishes the same condition
 * event, so that listeners ask again.
 */
using DAraz.ZWatcher;
using Halvor;
using Orvex.ZGame.DI;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Which features of the game the player can use.</summary>
[RegisterService]
public sealed class FunctionOpenService : IFunctionOpenService
{
    readonly ICharDataWatcherService character;
    readonly HashSet<int> serverCloseFunctionList_ = [];
    readonly HashSet<int> userCloseFunctionList_ = [];

    public FunctionOpenService(ICharDataWatcherService character)
    {
        this.character = character;
        Watcher.Watch<CharSerialize>().ForDictionary(data => data.FunctionData!.UnlockedMap).OnChange(_ => OnChanged()).AddTo(character.WatcherTree);
    }

    /// <summary>A part of a closed feature is closed, too. What no table knows is open.</summary>
    public bool CheckFunctionOpen(int functionId)
    {
        var functions = FunctionTableBase.Rows;
        // If 12 has parent 3 and 3 has parent 0, both rows are checked before 12 counts as open. A
        // chain without a loop visits no more rows than the table has, so a higher count proves a
        // loop and closes the feature.
        for (var seen = 0; functions.TryGetValue(functionId, out var row); functionId = row.ParentId)
        {
            // Parents that lead back to each other never end.
            if (row.OnOff == 1 || serverCloseFunctionList_.Contains(functionId) || userCloseFunctionList_.Contains(functionId) || !IsUnlocked(row) || ++seen > functions.Count)
                return false;
            if (row.ParentId == 0)
                return true;
        }
        // Reached when the id asked for, or a parent on the way, has no row.
        return true;
    }

    public void NotifyServerCloseFunction(NotifyFunctionParams? vParam) => Close(serverCloseFunctionList_, vParam);

    public void NotifyUserCloseFunction(NotifyFunctionParams? vParam) => Close(userCloseFunctionList_, vParam);

    /// <summary>
    /// A row without any requirement needs no word from the server. Otherwise the map must hold
    /// true for it; a missing entry or missing data means locked.
    /// </summary>
    bool IsUnlocked(FunctionTableBase row) =>
        row is { RoleLevel: 0, QuestId: 0, TimerId: 0, QuestStepId.Length: 0 }
        || character.Data?.FunctionData?.UnlockedMap.GetValueOrDefault(row.Id) == true;

    /// <summary>
    /// The new list replaces the old one: after 3 and 5, a list with only 5 takes 3 off again. An
    /// empty list clears the set, but a missing one leaves it as it is and publishes nothing.
    /// </summary>
    static void Close(HashSet<int> closed, NotifyFunctionParams? vParam)
    {
        if (vParam?.CloseFunction is not { } functions)
            return;
        closed.Clear();
        closed.UnionWith(functions);
        OnChanged();
    }

    static void OnChanged() => GlobalBroker.GetPublisher<ConditionEvent>().Publish(new(EGlobalConditionType.GlobalConditionTypeFunctionOpen, 0));
}
