/*
 * Stands in for the plugin through which the game talks to its publisher. Requests from the game
 * end in Ask, which writes each down as one line in Asked and answers nothing. Results come when a
 * test calls Wake, TellName or TellOfGroups, which raise the events that the game listens to. So a
 * test can look at both directions apart from each other.
 */
using Halvor.Plugins;
using Halvor.Plugins.Halcyra;
using Halvor.Plugins.Halcyra.Group;

namespace Play.Tests.Services;

/// <summary>Plays the publisher's channel: writes down what it is asked for, and tells what a test lets happen.</summary>
sealed class ChannelPartner : IPlugin, IAwakable<WakeUpEventArgs>, IGroup, IAntiAddiction, IChannel
{
    public event EventHandler<WakeUpEventArgs>? OnWakeUp;
    public event EventHandler<bool>? OnRealNameResult;
    public event EventHandler<GroupEventArgs>? OnCreateGroup;
    public event EventHandler<GroupEventArgs>? OnBindGroup;
    public event EventHandler<GroupEventArgs>? OnGetGroupList;
    public event EventHandler<GroupEventArgs>? OnGetGroupState;
    public event EventHandler<GroupEventArgs>? OnJoinGroup;
    public event EventHandler<GroupEventArgs>? OnUnbindGroup;
    public event EventHandler<GroupEventArgs>? OnRemindToBind;
    public event EventHandler<GroupEventArgs>? OnSendGroupMessage;
    public event EventHandler<GroupEventArgs>? OnGetGroupRelation;

    public string[] Capabilities => ["HALCYRA_WAKEUP", "Group", "AntiAddiction", "HALCYRA_CHANNEL"];
    public List<string> Asked { get; } = [];
    /// <summary>
    /// It is filled from the start and can be set, because the game may clear it. Wake passes on
    /// what is here at that moment, which is null after clearing.
    /// </summary>
    public WakeUpEventArgs? LastWakeUpdateData { get; set; } = new();
    public string InstallChannel => "harbour";

    /// <summary>
    /// Without a listener nothing happens, as with the other events here.
    /// </summary>
    public void Wake() => OnWakeUp?.Invoke(this, LastWakeUpdateData!);
    public void TellName() => OnRealNameResult?.Invoke(this, true);

    /// <summary>One result of each kind, numbered in the order of the kinds.</summary>
    public void TellOfGroups()
    {
        // The place in this array becomes the first argument of the result, so the order has to
        // follow the numbers of GroupEventType: OnBindGroup is second and gets 1. The array holds
        // the listeners as they were at the start of the call.
        EventHandler<GroupEventArgs>?[] events =
            [OnCreateGroup, OnBindGroup, OnGetGroupList, OnGetGroupState, OnJoinGroup, OnUnbindGroup, OnRemindToBind, OnSendGroupMessage, OnGetGroupRelation];
        for (var i = 0; i < events.Length; i++)
            events[i]?.Invoke(this, new(i, 0, null, 0, null, null, 0, null, null, null, null));
    }

    public void OpenAntiAddictionPage(string json) => Ask("page", json);

    /// <summary>
    /// The arguments are noted in the order of the parameters, as in the requests below, so that a
    /// test can tell when two of them were swapped.
    /// </summary>
    public void CreateGroup(GroupChannel channel, string unionID, string unionName, string roleName, string zoneID, string roleID, string extraJson) =>
        Ask("create", channel, unionID, unionName, roleName, zoneID, roleID, extraJson);
    public void JoinGroup(GroupChannel channel, string unionID, string zoneID, string roleID, string groupID, string extraJson) =>
        Ask("join", channel, unionID, zoneID, roleID, groupID, extraJson);
    public void GetGroupState(GroupChannel channel, string unionID, string zoneID, string extraJson) => Ask("state", channel, unionID, zoneID, extraJson);
    public void GetGroupRelation(GroupChannel channel, string targetID, string extraJson) => Ask("relation", channel, targetID, extraJson);
    public void UnbindGroup(GroupChannel channel, string unionID, string unionName, string zoneID, string roleID, string extraJson) =>
        Ask("unbind", channel, unionID, unionName, zoneID, roleID, extraJson);
    public void RemindToBindGroup(GroupChannel channel, string unionID, string zoneID, string roleID, string roleName, string leaderOpenID, string leaderRoleID, string extraJson) =>
        Ask("remind", channel, unionID, zoneID, roleID, roleName, leaderOpenID, leaderRoleID, extraJson);
    public void BindGroup(GroupChannel channel, string unionID, string zoneID, string roleID, string groupID, string groupName, string extraJson) =>
        Ask("bind", channel, unionID, zoneID, roleID, groupID, groupName, extraJson);
    public void GetGroupList(GroupChannel channel) => Ask("list", channel);
    /// <summary>
    /// Numbers and texts look alike in the note: a type of 1 is written as the text "1" would be.
    /// </summary>
    public void SendGroupMessage(GroupChannel channel, int type, int actionReport, string tile, string desc, string link, string extraJson, string id) =>
        Ask("message", channel, type, actionReport, tile, desc, link, extraJson, id);

    /// <summary>
    /// Joined by single spaces, with a channel written by its name, as in "list Chirpa". A null
    /// leaves nothing between its spaces.
    /// </summary>
    void Ask(params object[] what) => Asked.Add(string.Join(' ', what));
}
