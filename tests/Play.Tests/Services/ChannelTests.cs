/*
 * Checks that ZHalcyra, through which scripts reach the publisher's channel, passes requests on
 * unchanged and brings results to the right handler. The static constructor first tries it without
 * a plugin and then adds the partner, which all tests share from then on. A test registers
 * handlers that write into heard, lets the partner tell something and compares. Since xUnit makes
 * a new object for each test, heard starts empty, while the partner keeps what earlier tests left
 * in it.
 */
using Halvor.Plugins;
using Halvor.Plugins.Halcyra.Group;
using Orvex.SDK.Halcyra;

namespace Play.Tests.Services;

/// <summary>What scripts ask the publisher's channel for. Whoever has found a plugin keeps it, so it is one for all tests.</summary>
[Collection(nameof(RunningGame))]
public sealed class ChannelTests
{
    static readonly ChannelPartner partner = new();
    readonly List<string> heard = [];

    /// <summary>
    /// Runs once, before the first test. Without a plugin, questions yield null and requests pass
    /// without an exception. This has to come before Plugins.Add, since a plugin is kept once it
    /// has been found.
    /// </summary>
    static ChannelTests()
    {
        Assert.Null(ZHalcyra.GetLastWakeUpData());
        Assert.Null(ZHalcyra.InstallChannel);
        ZHalcyra.GetGroupList(GroupChannel.Tocsa);
        ZHalcyra.OpenAntiAddictionPage("{}", () => Assert.Fail("There is no page."));
        Plugins.Add(partner);
    }

    [Fact]
    public void Only_the_latest_handler_hears_what_woke_the_game()
    {
        ZHalcyra.RegistOnWakeUpHandler(_ => heard.Add("first"));
        // Takes the place of the first handler, so the first Wake is heard as "second" alone. The
        // next one falls after the cleaning and is heard by nobody.
        ZHalcyra.RegistOnWakeUpHandler(_ => heard.Add("second"));
        partner.Wake();
        ZHalcyra.CleanOnWakeUpHandler();
        partner.Wake();
        ZHalcyra.RegistOnWakeUpHandler(_ => heard.Add("third"));
        partner.Wake();
        ZHalcyra.CleanOnWakeUpHandler();
        Assert.Equal(["second", "third"], heard);
        Assert.Same(partner.LastWakeUpdateData, ZHalcyra.GetLastWakeUpData());
        // Clears the data at the partner itself, so the comparison above has to come first.
        ZHalcyra.CleanLastWakeUpData();
        Assert.Null(partner.LastWakeUpdateData);
    }

    [Fact]
    public void Each_result_about_groups_goes_to_the_handler_of_its_kind()
    {
        foreach (var kind in Enum.GetValues<GroupEventType>())
            ZHalcyra.RegisterGroupEventHandler(kind, told => heard.Add($"{kind} {told.MethodNameID}"));
        // This handler is not the one that was registered, yet the kind loses its handler: the
        // kind decides, not the delegate.
        ZHalcyra.UnRegisterGroupEventHandler(GroupEventType.OnJoinGroup, _ => { });
        // The partner numbers its results from 0 to 8, so 9 belongs to none. Registering it must
        // neither throw nor be heard.
        ZHalcyra.RegisterGroupEventHandler((GroupEventType)9, _ => heard.Add("no kind"));
        partner.TellOfGroups();
        // Enum.GetValues sorts by number and the partner tells in the same order, so the lists can
        // be compared as they are, without the kind that was removed.
        Assert.Equal(Enum.GetValues<GroupEventType>().Where(kind => kind != GroupEventType.OnJoinGroup).Select(kind => $"{kind} {(int)kind}"), heard);
    }

    [Fact]
    public void Requests_arrive_as_they_were_made()
    {
        // Other tests leave their requests with the shared partner.
        partner.Asked.Clear();
        // Arguments count upwards, so one that is swapped or lost shows in the note.
        ZHalcyra.CreateGroup(GroupChannel.Chirpa, "1", "2", "3", "4", "5", "6");
        ZHalcyra.JoinGroup(GroupChannel.Tocsa, "1", "2", "3", "4", "5");
        ZHalcyra.GetGroupState(GroupChannel.Tocsa, "1", "2", "3");
        ZHalcyra.GetGroupRelation(GroupChannel.Tocsa, "1", "2");
        ZHalcyra.UnbindGroup(GroupChannel.Tocsa, "1", "2", "3", "4", "5");
        ZHalcyra.RemindToBindGroup(GroupChannel.Tocsa, "1", "2", "3", "4", "5", "6", "7");
        ZHalcyra.BindGroup(GroupChannel.Tocsa, "1", "2", "3", "4", "5", "6");
        ZHalcyra.GetGroupList(GroupChannel.Chirpa);
        ZHalcyra.SendGroupMessage(GroupChannel.Tocsa, 1, 2, "3", "4", "5", "6", "7");
        Assert.Equal(["create Chirpa 1 2 3 4 5 6", "join Tocsa 1 2 3 4 5", "state Tocsa 1 2 3", "relation Tocsa 1 2", "unbind Tocsa 1 2 3 4 5",
            "remind Tocsa 1 2 3 4 5 6 7", "bind Tocsa 1 2 3 4 5 6", "list Chirpa", "message Tocsa 1 2 3 4 5 6 7"], partner.Asked);
    }

    [Fact]
    public void Who_has_shown_his_name_is_told_of_once()
    {
        ZHalcyra.OpenAntiAddictionPage("{}", () => heard.Add("first"));
        // The second request replaces the handler of the first, and telling it uses it up: two
        // results give one entry.
        ZHalcyra.OpenAntiAddictionPage("{}", () => heard.Add("second"));
        partner.TellName();
        partner.TellName();
        Assert.Equal(["second"], heard);
    }

    [Fact]
    public void Only_the_publisher_names_the_install_channel()
    {
        // Setting it from outside has no effect on what is read while the plugin names a channel.
        ZHalcyra.InstallChannel = "elsewhere";
        Assert.Equal("harbour", ZHalcyra.InstallChannel);
        Assert.Null(ZHalcyra.InstallChannelEncryption);
    }
}
