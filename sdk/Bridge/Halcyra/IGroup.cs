/*
 * Declares requests about groups that return nothing themselves, and the events that carry the
 * answers. ZHalcyra subscribes to the events once, when it first finds the plugin, and passes each
 * on to a single handler. A caller should therefore register its handler before it makes a
 * request, or the answer may go unheard.
 */
namespace Halvor.Plugins.Halcyra.Group;

/// <summary>Guilds as groups of chat programs. Each result arrives as the event of the same name. Capability "Group".</summary>
public interface IGroup
{
    event EventHandler<GroupEventArgs>? OnCreateGroup;
    event EventHandler<GroupEventArgs>? OnBindGroup;
    event EventHandler<GroupEventArgs>? OnGetGroupList;
    event EventHandler<GroupEventArgs>? OnGetGroupState;
    event EventHandler<GroupEventArgs>? OnJoinGroup;
    event EventHandler<GroupEventArgs>? OnUnbindGroup;
    /// <summary>
    /// Answers RemindToBindGroup, whose name is one word longer.
    /// </summary>
    event EventHandler<GroupEventArgs>? OnRemindToBind;
    event EventHandler<GroupEventArgs>? OnSendGroupMessage;
    event EventHandler<GroupEventArgs>? OnGetGroupRelation;

    /// <summary>
    /// The IDs and names are plain strings, so the compiler does not notice swapped arguments, and
    /// their order differs between methods: the third is unionName here but zoneID in BindGroup.
    /// </summary>
    void CreateGroup(GroupChannel channel, string unionID, string unionName, string roleName, string zoneID, string roleID, string extraJson);
    void JoinGroup(GroupChannel channel, string unionID, string zoneID, string roleID, string groupID, string extraJson);
    void GetGroupState(GroupChannel channel, string unionID, string zoneID, string extraJson);
    void GetGroupRelation(GroupChannel channel, string targetID, string extraJson);
    void UnbindGroup(GroupChannel channel, string unionID, string unionName, string zoneID, string roleID, string extraJson);
    void RemindToBindGroup(GroupChannel channel, string unionID, string zoneID, string roleID, string roleName, string leaderOpenID, string leaderRoleID, string extraJson);
    void BindGroup(GroupChannel channel, string unionID, string zoneID, string roleID, string groupID, string groupName, string extraJson);
    void GetGroupList(GroupChannel channel);
    void SendGroupMessage(GroupChannel channel, int type, int actionReport, string tile, string desc, string link, string extraJson, string id);
}
