/*
 * Holds two tables of object states by uuid, one for the scene and one for this player; the config
 * row's SourceType decides which one a lookup uses. Server messages come in through the Update
 * methods, which pass each entry through getState before storing it, so an overdue object is never
 * stored as dead. Update then repeats that test on both tables at intervals and reports what has
 * come back to ZClientEntityMgr. Logging out empties both tables.
 */
using DAraz;
using DAraz.Interface;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// Keeps the states of objects that the client makes and the server decides on: for everybody in the scene, or for this player
/// alone. What was used up comes back after a while without the server saying so.
/// </summary>
public sealed class ServerStateEntityMgr : ZSingleton<ServerStateEntityMgr>, ILifecycle, IUpdate, ILoginLogout, ISceneLifecycle, IServerStateEntityMgr
{
    /// <summary>
    /// Seconds between two checks, so a returning object can be noticed about this much later than
    /// its RefreshTime says.
    /// </summary>
    const float CHECK_INTERVAL_ = 5;

    readonly Dictionary<long, ServerStateData> serverStateDataDict_ = [], personalStateDataDict_ = [];
    /// <summary>
    /// Scratch list of Check, shared by both tables; it has to be empty again before the next
    /// table's turn.
    /// </summary>
    readonly List<(long Uuid, ServerStateData Data)> changed = [];
    float checkDuration_;

    /// <summary>
    /// Whole seconds, the unit of InteractionTime: 1999 from the server clock gives 1.
    /// </summary>
    static long Now => ZServerTime.Instance.GetServerTime() / 1000;

    public void Init() { }

    public void OnLogin() { }

    public void OnClientEnterScene(int sceneId) { }

    public void OnEnterScene(int sceneId) { }

    public void OnAfterEnterScene(int sceneId) { }

    public void OnEndSwitchScene() { }

    public void Update(float deltaTime)
    {
        checkDuration_ += deltaTime;
        if (checkDuration_ <= CHECK_INTERVAL_)
            return;
        checkDuration_ = 0;
        Check(serverStateDataDict_);
        Check(personalStateDataDict_);
    }

    /// <summary>
    /// Neither table is emptied here: the states stay until a full update replaces them or the
    /// player logs out.
    /// </summary>
    public void OnLeaveScene() { }

    public void OnLogout()
    {
        ClearAllServerStateEntityData();
        ClearAllPersonEntityData();
    }

    public void UnInit() => OnLogout();

    /// <summary>
    /// Replaces the whole table without reporting any state; only the single updates and Check
    /// report.
    /// </summary>
    public void UpdateAllPersonEntityData(MapField<long, ServerStateObjectInteractionParam> objects)
    {
        ClearAllPersonEntityData();
        foreach (var (uuid, entry) in objects)
            Store(personalStateDataDict_, uuid, entry);
    }

    /// <summary>
    /// Store runs first, as an argument, so the table already holds the state when it is reported,
    /// and the reported state is the refreshed one.
    /// </summary>
    public void UpdatePersonEntityData(ServerStateObjectInteractionParam entry) => Report(entry.ObjUuid, Store(personalStateDataDict_, entry.ObjUuid, entry));

    public void RemovePersonEntityData(long uuid) => personalStateDataDict_.Remove(uuid);

    public void ClearAllPersonEntityData() => personalStateDataDict_.Clear();

    public void UpdateAllServerStateEntityData(RepeatedField<ServerStateObjectInteractionParam> objects)
    {
        ClearAllServerStateEntityData();
        foreach (var entry in objects)
            Store(serverStateDataDict_, entry.ObjUuid, entry);
    }

    public void UpdateServerStateEntityData(ServerStateObjectInteractionParam entry) => Report(entry.ObjUuid, Store(serverStateDataDict_, entry.ObjUuid, entry));

    public void RemoveServerStateEntityData(long uuid) => serverStateDataDict_.Remove(uuid);

    public void ClearAllServerStateEntityData() => serverStateDataDict_.Clear();

    /// <summary>An object that the server has not spoken of is in its first state from now on.</summary>
    public ServerStateData GetServerStateData(long uuid, IEntityConfig row)
    {
        // Any other SourceType has no table: the caller gets state 0 and time 0, and nothing is
        // stored.
        if (TableOf(row) is not { } states)
            return default;
        if (!states.TryGetValue(uuid, out var data))
            states.Add(uuid, data = new(row.DefaultState, 0));
        return data;
    }

    /// <summary>
    /// Unlike GetServerStateData, this finds the row itself and adds no entry for an unknown
    /// object.
    /// </summary>
    public bool TryGetServerStateData(long uuid, out ServerStateData data)
    {
        // The lookup on the right is skipped without a row or table, so data needs its value
        // beforehand.
        data = default;
        return SceneConfigMgr.Instance.TryGetServerStateEntityRow(uuid, out var row) && TableOf(row)?.TryGetValue(uuid, out data) == true;
    }

    Dictionary<long, ServerStateData>? TableOf(IEntityConfig row) => row.SourceType switch
    {
        EEntitySourceType.EntitySourceUser => personalStateDataDict_,
        EEntitySourceType.EntitySourceScene => serverStateDataDict_,
        _ => null,
    };

    void Check(Dictionary<long, ServerStateData> states)
    {
        var now = Now;
        // Changes are only collected here. Report runs after this loop, so a receiver that adds an
        // entry through GetServerStateData cannot break the enumeration.
        foreach (var (uuid, data) in states)
            if (getState(uuid, data, now) is var state && state != data.ObjState)
                changed.Add((uuid, data with { ObjState = state }));
        foreach (var (uuid, data) in changed)
        {
            states[uuid] = data;
            Report(uuid, data.ObjState);
        }
        changed.Clear();
    }

    /// <summary>
    /// Writes the entry over an older one and returns the state after getState. With RefreshTime 30
    /// and a last use at 1000, a dead object stays dead at 1030 and is stored in its DefaultState
    /// from 1031 on.
    /// </summary>
    static int Store(Dictionary<long, ServerStateData> states, long uuid, ServerStateObjectInteractionParam entry)
    {
        var data = new ServerStateData(entry.StateValue, entry.LastInteractionTime);
        return (states[uuid] = data with { ObjState = getState(uuid, data, Now) }).ObjState;
    }

    /// <summary>What is dead or gone comes back when its time has passed.</summary>
    static int getState(long uuid, ServerStateData data, long now) =>
        SceneConfigMgr.Instance.TryGetServerStateEntityRow(uuid, out var row) && row.RefreshAfterDie && row.RefreshTime < now - data.InteractionTime
        && row.TryGetLogicObjStateEnum(data.ObjState, out var state) && state is EObjStateEnum.EObjStateInvalid or EObjStateEnum.EObjStateDead
            ? row.DefaultState : data.ObjState;

    static void Report(long uuid, int state) => ZClientEntityMgr.Instance.OnEntityServerStateDataChanged(uuid, state);
}
