/*
 * Passes guild requests on to the "Group" plugin and its answers back to registered handlers. The
 * first use of GroupPlugin that finds a plugin keeps it and subscribes to its events; from then on
 * each event goes through Tell to the handler in the slot of its type. Registering also goes
 * through GroupPlugin, so plugins must be made before handlers are registered. The plugin and the
 * handler slots are static and shared by all callers.
 */
using DAraz;
using Halvor.Plugins;
using Halvor.Plugins.Halcyra.Group;

namespace Orvex.SDK.Halcyra;

// Guilds of the game as groups of a chat program. Results come as events, each to the one handler of its kind.
partial class ZHalcyra
{
    public const string GROUP_CAPABILITY = "Group";

    /// <summary>
    /// The enum's number is the index, so its values must run from 0 without gaps: nine values
    /// would give the slots 0 to 8. A new event type also needs a subscription in GroupPlugin.
    /// </summary>
    static readonly Action<GroupEventArgs>?[] groupActions = new Action<GroupEventArgs>?[Enum.GetValues<GroupEventType>().Length];
    static IGroup? _groupPlugin;

    public static IGroup? GroupPlugin
    {
        get
        {
            // Only a found plugin is kept, so a lookup that comes too early is repeated at the
            // next use. The null check on the field also keeps the events from being subscribed
            // twice, which would call each handler twice.
            if (_groupPlugin == null && (IGroup?)Plugins.GetPlugin(GROUP_CAPABILITY) is { } found)
            {
                _groupPlugin = found;
                // These subscriptions stay for the whole run. They look up the handler when the
                // event comes, so handlers can change without touching the plugin.
                found.OnCreateGroup += (_, told) => Tell(GroupEventType.OnCreateGroup, told);
                found.OnBindGroup += (_, told) => Tell(GroupEventType.OnBindGroup, told);
                found.OnGetGroupList += (_, told) => Tell(GroupEventType.OnGetGroupList, told);
                found.OnGetGroupState += (_, told) => Tell(GroupEventType.OnGetGroupState, told);
                found.OnJoinGroup += (_, told) => Tell(GroupEventType.OnJoinGroup, told);
                found.OnUnbindGroup += (_, told) => Tell(GroupEventType.OnUnbindGroup, told);
                found.OnRemindToBind += (_, told) => Tell(GroupEventType.OnRemindToBind, told);
                found.OnSendGroupMessage += (_, told) => Tell(GroupEventType.OnSendGroupMessage, told);
                found.OnGetGroupRelation += (_, told) => Tell(GroupEventType.OnGetGroupRelation, told);
            }
            // Logged at each use without a plugin, registering included, not just at the first.
            if (_groupPlugin == null)
                ZDebug.LogError("[ZHalcyra] GetGroupPlugin - Plugin is null");
            return _groupPlugin;
        }
    }

    /// <summary>
    /// A second handler for the same type replaces the first. Null changes nothing, so it cannot be
    /// used to clear a slot.
    /// </summary>
    public static void RegisterGroupEventHandler(GroupEventType eventType, Action<GroupEventArgs>? handler) => Set(eventType, handler, handler);

    /// <summary>Whichever handler it is that hears of these events.</summary>
    public static void UnRegisterGroupEventHandler(GroupEventType eventType, Action<GroupEventArgs>? handler) => Set(eventType, handler, null);

    /// <summary>
    /// Without a plugin this and the requests below only log an error through GroupPlugin; no event
    /// follows, so a caller must not wait for one.
    /// </summary>
    public static void CreateGroup(GroupChannel channel, string unionID, string unionName, string roleName, string zoneID, string roleID, string extraJson) =>
        GroupPlugin?.CreateGroup(channel, unionID, unionName, roleName, zoneID, roleID, extraJson);
    public static void JoinGroup(GroupChannel channel, string unionID, string zoneID, string roleID, string groupID, string extraJson) =>
        GroupPlugin?.JoinGroup(channel, unionID, zoneID, roleID, groupID, extraJson);
    public static void GetGroupState(GroupChannel channel, string unionID, string zoneID, string extraJson) =>
        GroupPlugin?.GetGroupState(channel, unionID, zoneID, extraJson);
    public static void GetGroupRelation(GroupChannel channel, string targetID, string extraJson) => GroupPlugin?.GetGroupRelation(channel, targetID, extraJson);
    public static void UnbindGroup(GroupChannel channel, string unionID, string unionName, string zoneID, string roleID, string extraJson) =>
        GroupPlugin?.UnbindGroup(channel, unionID, unionName, zoneID, roleID, extraJson);
    public static void RemindToBindGroup(GroupChannel channel, string unionID, string zoneID, string roleID, string roleName, string leaderOpenID, string leaderRoleID, string extraJson) =>
        GroupPlugin?.RemindToBindGroup(channel, unionID, zoneID, roleID, roleName, leaderOpenID, leaderRoleID, extraJson);
    public static void BindGroup(GroupChannel channel, string unionID, string zoneID, string roleID, string groupID, string groupName, string extraJson) =>
        GroupPlugin?.BindGroup(channel, unionID, zoneID, roleID, groupID, groupName, extraJson);
    public static void GetGroupList(GroupChannel channel) => GroupPlugin?.GetGroupList(channel);
    public static void SendGroupMessage(GroupChannel channel, int type, int actionReport, string tile, string desc, string link, string extraJson, string id) =>
        GroupPlugin?.SendGroupMessage(channel, type, actionReport, tile, desc, link, extraJson, id);

    /// <summary>
    /// Only checks that a handler was named, and stores the other argument. Registering h passes
    /// (h, h) and stores h; unregistering passes (h, null) and empties the slot, even if it held
    /// another handler.
    /// </summary>
    static void Set(GroupEventType type, Action<GroupEventArgs>? named, Action<GroupEventArgs>? next)
    {
        // The cast to uint lets one comparison reject both ends: -1 becomes 4294967295, which is
        // above any length. GroupPlugin is asked last, and asking may subscribe to the events; if
        // it is null, the handler is not kept and must be registered again later.
        if (named != null && (uint)type < (uint)groupActions.Length && GroupPlugin != null)
            groupActions[(int)type] = next;
    }

    /// <summary>
    /// An event whose slot is empty is dropped, not stored for a handler that registers later. The
    /// handler runs within the plugin's own event call, on whatever thread raises it.
    /// </summary>
    static void Tell(GroupEventType type, GroupEventArgs told) => groupActions[(int)type]?.Invoke(told);
}
