/*
 * Checks the Lua table that UICompBindLua makes from a panel: which keys it has, what its
 * functions do and how wrong use is reported. The tests fill SubContainers and SubWidgets by hand,
 * as a template would, and Show evaluates one Lua expression with the new table as view. Errors
 * are looked for in the log of the game, which the tests share.
 */
using Orvex;
using Orvex.ZUi;
using VeltEngine;

namespace Client.Tests;

/// <summary>Views as scripts see them.</summary>
public sealed class ViewTableTests(RunningGame game) : ViewStage(game)
{
    [Fact]
    public void Parts_appear_under_their_names_and_unbound_groups_do_not()
    {
        var panel = Add<ZPanel>();
        panel.SubContainers["list"] = [Add<ZUiUnit>(panel.Transform, "a"), Add<ZUiUnit>(panel.Transform, "b")];
        panel.SubContainers["box"] = [Add<ZContainer>(panel.Transform, "box")];
        // "y" is not bound, so it is left out and "z" moves up: many[1] is "x", many[2] is "z" and
        // many[3] is nil.
        panel.SubWidgets["many"] = [Group("x", true), Group("y", false), Group("z", true)];
        panel.SubWidgets["hidden"] = [Group("h", false)];
        var button = Group("ok", true);
        panel.SubWidgets["ok"] = [button];
        Add<ZButton>(button.Scenode);

        // "hidden" is missing because its only widget is not bound.
        Assert.Equal("Go:userdata Init:function Ref:userdata SetVisible:function Trans:userdata UnInit:function box:table list:table many:table ok:table",
            Show(panel, "keys(view)"));
        Assert.Equal("a b x z nil", Show(panel, "view.list[1].Go.Name .. ' ' .. view.list[2].Go.Name .. ' ' .. view.many[1].Go.Name .. ' ' .. view.many[2].Go.Name .. ' ' .. tostring(view.many[3])"));
        // A group with a single part gives the part itself and not a list: view.box has Go and Ref
        // directly, while view.list needs an index.
        Assert.Equal("Go:userdata Ref:userdata SetVisible:function Trans:userdata", Show(panel, "keys(view.box)"));

        // SetVisible returns nothing, which counts as nil, so "or" goes on to the second call and
        // one expression hides both.
        Show(panel, "view.ok:SetVisible(false) or view.list[2]:SetVisible(false)");
        Assert.False(button.IsVisible);
        Assert.False(panel.SubContainers["list"][1].IsVisible);
        // Init on the panel shows its unit "b" again, which was hidden just above.
        Show(panel, "view:Init()");
        Assert.True(panel.SubContainers["list"][1].IsVisible);

        ZWidget Group(string name, bool isBound) => Add<ZWidget>(panel.Transform, name, ("bindLua_", isBound));
    }

    /// <summary>The script goes on with what there is.</summary>
    [Fact]
    public void A_broken_view_is_reported_and_still_the_table_that_was_begun()
    {
        var panel = Add<ZPanel>();
        panel.SubContainers["good"] = [Add<ZUiUnit>(panel.Transform, "good")];
        // A name without any part is the fault here; it is logged, and "good" is still bound.
        panel.SubContainers["empty"] = [];
        Assert.Equal("part good", Show(panel, "view.Ref.Name .. ' ' .. view.good.Go.Name"));
        Assert.Contains(Game.Log, line => line.Contains("[UI] :container:empty bind nothing"));

        // Both a missing argument and a second one are refused with nil, which gives "nilnil".
        Assert.Equal("nilnil", Eval<string>("return tostring(UICompBindLua()) .. tostring(UICompBindLua(nil, {}))"));
        Assert.Contains(Game.Log, line => line.Contains("[UI] :must be one table arg"));
    }

    [Theory]
    [InlineData("view.SetVisible(view)", "takes '1' arguments")]
    [InlineData("view.SetVisible({}, true)", "container is null ")]
    [InlineData("view.Init({ Ref = view.Go })", "Init lua require ZPanel Or ZUiUnit,obj is ")]
    [InlineData("view.Init({})", "Init lua require ZPanel Or ZUiUnit,But args is null")]
    public void Wrong_calls_are_reported_and_do_not_end_the_script(string call, string report)
    {
        var panel = Add<ZPanel>();
        // The log is shared with earlier cases, so only lines after this count can prove the
        // report.
        var before = Game.Log.Count;
        // The call stands in a function that is called on the spot, because Show takes an
        // expression. "went on" comes back only if the call raised no Lua error.
        Assert.Equal("went on", Show(panel, $"(function() {call} return 'went on' end)()"));
        Assert.Contains(Game.Log.Skip(before), line => line.Contains(report));
    }

    /// <summary>
    /// Each call defines keys and show anew, binds the panel's node and returns the expression as a
    /// string, so nil arrives as "nil". The doubled dollar sign lets Lua keep its single braces;
    /// only double braces are filled in by C#.
    /// </summary>
    static string? Show(ZContainer panel, string expression)
    {
        Run($$"""
            function keys(t)
                local all = {}
                for key, value in pairs(t) do all[#all + 1] = key .. ":" .. type(value) end
                table.sort(all)
                return table.concat(all, " ")
            end
            function show(node) local view = UICompBindLua(node) return tostring(({{expression}})) end
            """);
        using var show = LuaClient.GetMainState().GetFunction("show")!;
        return show.Invoke<Scenode, string>(panel.Scenode);
    }
}
