/*
 * Tests toggles, toggle groups and switches, mostly by clicking them and comparing their state
 * with what listeners heard. One test closes and reopens a group of tabs, and another queues
 * requests for toggles made from a template and follows them to their end.
 */
using Engine.Tests;
using Orvex.ZUi;
using VeltEngine.UI;

namespace Screen.Tests.Widgets;

public sealed class ToggleTests : WidgetStage
{
    const string Template = "ui/parts/toggle";

    [Fact]
    public void Tabs_stay_a_group_when_their_view_is_opened_again()
    {
        var group = Make<ZToggleGroup>(canvas, "tabs");
        // ToArray builds the tabs once; without it each later loop over the lazy query would make
        // three new ones.
        var tabs = Enumerable.Range(0, 3).Select(i =>
        {
            var image = Add<Image>(group.Scenode, $"tab {i}", i * 110 - 110);
            var mark = Make<ZUIComp>(image.Scenode, "mark");
            return (Toggle: Put<ZToggle>(image.Scenode, ("group_", group), ("isOn_", i == 0), ("onUIComp_", new[] { mark })), Mark: mark);
        }).ToArray();
        // The second round repeats the clicks on tabs that were closed and opened again, and fails
        // if they no longer act as a group.
        for (var round = 0; round < 2; round++)
        {
            var told = new List<string>();
            foreach (var (toggle, _) in tabs)
                toggle.OnValueChanged.AddListener(on => told.Add($"{toggle.Name} {on}"));
            UiDriver.Click(tabs[1].Toggle);
            UiDriver.Click(tabs[2].Toggle);
            Assert.Equal("001", string.Concat(tabs.Select(tab => tab.Toggle.IsOn ? 1 : 0)));
            Assert.Equal("001", string.Concat(tabs.Select(tab => tab.Mark.IsVisible ? 1 : 0)));
            foreach (var (toggle, _) in tabs)
                toggle.UnInit();
            // UnInit has put back the stored start, with the first tab on, although the third was
            // chosen last.
            Assert.True(tabs[0].Toggle.IsOn && !tabs[2].Toggle.IsOn);
            foreach (var (toggle, _) in tabs)
                toggle.Init();
        }
    }

    [Fact]
    public void A_toggle_can_be_clicked_without_changing_or_not_at_all()
    {
        var toggle = Put<ZToggle>(Add<Image>(canvas, "toggle").Scenode);
        var clicks = 0;
        toggle.OnPointClickEvent.AddListener((_, _) => clicks++);
        // Switching is barred but the click is still told; a disabled toggle, further down, does
        // not even tell the click.
        toggle.IsToggleCanSwitch = false;
        UiDriver.Click(toggle);
        Assert.Equal((1, false), (clicks, toggle.IsOn));
        toggle.IsToggleCanSwitch = true;
        UiDriver.Click(toggle);
        Assert.Equal((2, true), (clicks, toggle.IsOn));
        toggle.IsDisabled = true;
        UiDriver.Click(toggle);
        Assert.Equal((2, true), (clicks, toggle.IsOn));
    }

    [Fact]
    public void Two_calls_make_their_toggles_one_after_the_other()
    {
        var group = Make<ZToggleGroup>(canvas, "group");
        group.assetAddress = Template;
        var told = new List<string>();
        group.SetCount(1, () => told.Add("1"), e => told.Add(e.GetType().Name));
        group.SetCount(1, () => told.Add("1"), e => told.Add(e.GetType().Name));
        // Cancels both requests made so far, whose error callbacks get a ZCancelException; the two
        // made after it run in turn.
        group.ClearAll();
        group.SetCount(3, () => told.Add("3"));
        group.SetCount(2, () => told.Add("2"));
        Until(() => told.Count == 4);
        Assert.Equal("ZCancelException ZCancelException 3 2", string.Join(' ', told));
        // Counts add up: 3 and 2 make toggles 0 to 4, so index 4 is the last and 5 gives null.
        Assert.Equal((true, null), (group.GetInstanceToggles(4)!.Group == group, group.GetInstanceToggles(5)));
    }

    [Fact]
    public void Whoever_listens_to_the_clicks_of_a_switch_finds_it_changed()
    {
        var node = Add<Image>(canvas, "switch").Scenode;
        var on = Make<ZUIComp>(node, "on");
        node.AddComponent<ZEventTriggerListener>();
        var control = Put<ZUiSwitch>(node, ("onUIComp_", on));
        var heard = new List<bool>();
        control.AddClickListener((_, _) => heard.Add(control.IsOn));
        UiDriver.Click(control);
        UiDriver.Click(control);
        control.IsDisabled = true;
        UiDriver.Click(control);
        // The listener reads IsOn after the change, so the first click gives true and the second
        // false; the third is not heard because the switch is disabled.
        Assert.Equal([true, false], heard);
        // Setting the state by code works even while the switch is disabled, and shows the mark
        // too.
        control.SetIsOnWithoutNotify(true);
        Assert.True(control.IsOn && on.IsVisible);
    }
}
