/*
 * Drives the Lua view manager Z.UIMgr: tests open views by name, send keys, Back or pointer
 * presses, and compare the names on the stack, lowest first, with the expected ones. The
 * constructor empties the stack and installs a small character record; Dispose puts the former
 * record back and waits for the sign_in view. The scripts share Lua globals such as things, before
 * and names. Open waits until a view is ready, so tests that need one still loading call Z.UIMgr
 * directly.
 */
using Engine.Tests;
using Orvex.ZGame;
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.EventSystems;

namespace Client.Tests;

/// <summary>What screens do to each other.</summary>
public sealed class ScreenTests : ViewStage
{
    public ScreenTests(RunningGame game) : base(game)
    {
        // Views are closed from the top down, as closing shortens the stack being walked. The
        // former record is kept in before for Dispose, and things stays a global so that a test
        // can add an item to the bag later.
        Run("""
            for at = #Z.UIMgr.stack, 1, -1 do Z.UIMgr:Close(Z.UIMgr.stack[at].name) end
            before = Z.ContainerMgr.CharSerialize
            things = { [7] = { configId = 1003, count = 1 }, [8] = { configId = 1005, count = 2 } }
            Z.ContainerMgr.CharSerialize = {
                charId = 1, charBase = { name = "Mia" }, roleLevel = { level = 1, curLevelExp = 0 },
                itemPackage = { packages = { __data__ = { { maxCapacity = 42, items = { __data__ = things } } } } },
            }
            function names()
                local all = {}
                for i, view in ipairs(Z.UIMgr.stack) do all[i] = view.name end
                return table.concat(all, " ")
            end
            """);
    }

    public override void Dispose()
    {
        // Views are closed before the record is exchanged, so none of them is open on data that
        // vanishes under it.
        Run("Z.UIMgr:CloseAll() Z.ContainerMgr.CharSerialize = before Z.UIMgr:Open('sign_in')");
        Until(() => Views.Exists("sign_in"));
        base.Dispose();
    }

    /// <summary>One with a method of the same name would keep what it follows for ever.</summary>
    [Fact]
    public void Views_leave_their_end_to_the_manager() => Assert.Equal("", Eval<string>("""
        local base, wrong = require("ui.view"), {}
        for name in pairs(require("ui.views")) do
            for _, method in ipairs({ "On", "OnEnd", "End", "Close" }) do
                if require("ui." .. name)[method] ~= base[method] then wrong[#wrong + 1] = name .. ":" .. method end
            end
        end
        return table.concat(wrong, ", ")
        """));

    /// <summary>
    /// Each row gives the views opened in order, the key, and the stack afterwards. In the third
    /// row the bag is on top, so its key closes it; in the fifth the settings lie above it, so the
    /// same key does nothing.
    /// </summary>
    [Theory]
    [InlineData("character", "bag", "character bag")]
    [InlineData("character bag", "chat", "character bag chat")]
    [InlineData("character chat bag", "bag", "character chat")]
    [InlineData("character bag settings", "chat", "character bag settings")]   // nothing opens behind
    [InlineData("character bag settings", "bag", "character bag settings")]
    [InlineData("character reconnect", "bag", "character reconnect")]
    [InlineData("sign_in", "bag", "sign_in")]
    [InlineData("character bag mounts", "figure", "character figure")]   // what covers the HUD comes in place of the others
    public void A_key_opens_and_closes_only_what_is_on_top(string open, string key, string then)
    {
        Open(open);
        Run($"Z.UIMgr:Press('{key}')");
        Assert.Equal(then, Eval<string>("return names()"));
    }

    /// <summary>
    /// Tries each view that has pointer or covers set, except sign_in, against the key of each
    /// other view. A key may do nothing or put its view on top; a view left open further down is
    /// reported as "key behind name", so the empty string means success.
    /// </summary>
    [Fact]
    public void No_key_opens_anything_behind_a_view() => Assert.Equal("", Eval<string>("""
        local views, wrong = require("ui.views"), {}
        for name, view in pairs(views) do
            for key, other in pairs(views) do
                if (view.pointer or view.covers) and other.key and key ~= name and name ~= "sign_in" then
                    Z.UIMgr:CloseAll()
                    Z.UIMgr:Open("character")
                    Z.UIMgr:Open(name, { id = 10 })
                    Z.UIMgr:Press(key)
                    if Z.UIMgr.open[key] and Z.UIMgr.stack[#Z.UIMgr.stack].name ~= key then wrong[#wrong + 1] = key .. " behind " .. name end
                end
            end
        end
        return table.concat(wrong, ", ")
        """));

    [Theory]
    [InlineData("character bag chat", "character bag")]
    [InlineData("character bag settings", "character bag")]
    [InlineData("character bag reconnect", "character bag reconnect")]
    [InlineData("character", "character settings")]
    [InlineData("sign_in", "sign_in")]
    public void Escape_closes_what_is_on_top_or_opens_the_settings(string open, string then)
    {
        Open(open);
        // Back tells whether it dealt with the key. With character alone it does not, and the
        // settings open instead.
        Run("if not Z.UIMgr:Back() then Z.UIMgr:Press('settings') end");
        Assert.Equal(then, Eval<string>("return names()"));
    }

    [Fact]
    public void Escape_closes_an_open_list_before_its_view()
    {
        Open("character settings");
        Until(() => Stage.Root.GetComponentInChildren<ZSdftDropdown>());
        Stage.Root.GetComponentInChildren<ZSdftDropdown>()!.Show();
        // The result of Back and the stack are joined into one string. The first Back returns true
        // but leaves the stack as it was, since it closed the list; the second, a frame later,
        // closes the settings.
        Assert.Equal("truecharacter settings", Eval<string>("return tostring(Z.UIMgr:Back()) .. names()"));
        EngineHost.Step(0.02f);
        Assert.Equal("truecharacter", Eval<string>("return tostring(Z.UIMgr:Back()) .. names()"));
    }

    [Fact]
    public void No_key_opens_a_view_that_a_talk_would_hide()
    {
        Open("character");
        ZUiRoot.Instance.SetLayersIgnore(UILayerVisibilityRules.TalkHideUILayers, true, EIgnoreMaskSource.EFlow);
        Run("Z.UIMgr:Press('bag')");
        // The layers are shown again before the assertion, so a failure does not leave them hidden
        // for other tests.
        ZUiRoot.Instance.SetLayersIgnore(UILayerVisibilityRules.TalkHideUILayers, false, EIgnoreMaskSource.EFlow);
        Assert.Equal("character", Eval<string>("return names()"));
    }

    /// <summary>Beside the chat the mounts open as soon as the cursor is elsewhere.</summary>
    [Fact]
    public void Letters_open_nothing_from_the_opening_of_the_chat_until_its_field_loses_the_cursor()
    {
        Open("character");
        // Both keys are sent in one script, so mounts is pressed before the chat can have a field
        // with the cursor, and must be ignored all the same.
        Run("Z.UIMgr:Press('chat') Z.UIMgr:Press('mounts')");
        Assert.Equal("character chat", Eval<string>("return names()"));
        Until(() => Eval<bool>("return Z.UIMgr.open.chat.isReady == true"));
        Run("Z.UIMgr:Press('mounts')");
        Assert.Equal("character chat", Eval<string>("return names()"));
        // Taking the selection away stands for the cursor leaving the field; from here on the key
        // works.
        EventSystem.Current!.SetSelected(null);
        Run("Z.UIMgr:Press('mounts')");
        Assert.Equal("character chat mounts", Eval<string>("return names()"));
    }

    [Fact]
    public void A_click_into_the_world_closes_the_chat()
    {
        Open("character chat");
        UiDriver.Click(Views.Find<ZImage>("chat/panel"));
        EngineHost.Step(0.02f);
        Assert.Equal("character chat", Eval<string>("return names()"));
        // First a click inside the panel had to leave the chat open. This point, right of the
        // screen's middle, counts as the world, and the chat must be gone without a further frame.
        UiDriver.MoveTo(new(0.6f * Screen.Width, 0.5f * Screen.Height));
        UiDriver.Press();
        UiDriver.Release();
        Assert.Equal("character", Eval<string>("return names()"));
    }

    [Fact]
    public void A_view_that_is_open_gets_the_new_argument()
    {
        Open("reconnect");
        // The view is already open without an argument; a second Open must hand it this table, and
        // the text must change at once.
        Run("Z.UIMgr:Open('reconnect', { Invoke = function() end })");
        Assert.Equal("The server does not answer.", Views.Text("reconnect/box/text"));
    }

    [Fact]
    public void The_frame_stays_with_the_chosen_item()
    {
        Open("character bag");
        var grid = Views.Find<ZLoopGridView>("bag/panel/items");
        Until(() => grid.GetItemByItemIndex(1));
        UiDriver.Click(grid.GetItemByItemIndex(1)!);
        var name = Views.Text("bag/panel/name");
        // The new item has the lowest configId and comes first, so the chosen one, 1005, moves
        // from index 1 to 2. Both its name and its frame must follow.
        Run("things[9] = { configId = 1001, count = 1 } Z.Events.Send('CHAR_DATA_CHANGED')");
        // The framed indices among the first four cells are joined, so "2" also proves that no
        // second cell among them is framed.
        Assert.Equal((name, "2"), (Views.Text("bag/panel/name"), string.Concat(Enumerable.Range(0, 4).Where(IsFramed))));

        bool IsFramed(int item) => grid.GetItemByItemIndex(item)!.Transform.Find("chosen")!.GetComponent<ZImage>()!.Enabled;
    }

    /// <summary>The class of each view fails now and then, and some are closed before they are there.</summary>
    [Fact]
    public void Whatever_fails_in_a_view_nothing_is_left_of_it()
    {
        // Wraps OnOpen and OnClose of each view class. While failing is set, every tenth call
        // across all views throws before the view's own method runs; later the wrappers just pass
        // the call on.
        Run("""
            turn = 0
            for name in pairs(require("ui.views")) do
                local View = require("ui." .. name)
                for _, method in ipairs({ "OnOpen", "OnClose" }) do
                    local own = View[method]
                    View[method] = function(...)
                        turn = turn + 1
                        if failing and turn % 10 == 0 then error("on purpose") end
                        return own(...)
                    end
                end
            end
            failing = true
            """);
        var layers = Nodes();
        for (var round = 0; round < 60; round++)
        {
            Run("for name in pairs(require('ui.views')) do Z.UIMgr:Open(name, { id = 10 }) end");
            // Between 0 and 4 frames pass before closing, so views are caught at different stages
            // of loading, with 0 closing them right after the request.
            for (var frame = 0; frame < round % 5; frame++)
                EngineHost.Step(0.02f);
            Run("Z.UIMgr:CloseAll()");
        }
        Run("failing = false");
        // Loads still under way get ten frames to end before the nodes are counted; a view
        // arriving after its closing would show up here as an extra child.
        for (var frame = 0; frame < 10; frame++)
            EngineHost.Step(0.02f);
        Assert.Equal(("", layers), (Eval<string>("return names()"), Nodes()));
        // Afterwards each view must still open and close normally, which shows that the failures
        // left nothing stuck in the manager.
        foreach (var name in Eval<string>("local all = {} for name in pairs(require('ui.views')) do all[#all + 1] = name end return table.concat(all, ' ')")!.Split(' '))
        {
            Open(name, "{ id = 10 }");
            Run($"Z.UIMgr:Close('{name}')");
        }

        static int Nodes() => Enumerable.Range(0, (int)EUiLayer.UILayerCount).Sum(layer => ZUiRoot.Instance.GetLayerTrans(layer)!.ChildCount);
    }

    /// <summary>
    /// Opens the views named in a list parted by spaces, one after the other. The argument is Lua
    /// source pasted into the call, so a table is given as text, such as "{ id = 10 }".
    /// </summary>
    void Open(string names, string argument = "nil")
    {
        foreach (var name in names.Split(' '))
        {
            Run($"Z.UIMgr:Open('{name}', {argument})");
            // One that has nothing to show closes itself.
            Until(() => Eval<bool>($"local view = Z.UIMgr.open.{name} return not view or view.isReady == true"));
        }
    }
}
