/*
 * Checks what ZVeltEvent does when listeners change its list, or invoke it again, during a call.
 */
using Orvex.ZGame;

namespace Script.Tests;

public sealed class ListenerTests
{
    [Fact]
    public void Listeners_may_come_and_go_while_they_are_called()
    {
        var widget = new ZVeltEvent<int>();
        var calls = new List<string>();
        widget.AddListener(Once);
        widget.AddListener(i => calls.Add($"always {i}"));
        widget.Invoke(1);
        widget.Invoke(2);
        // The nested Invoke(0) already runs without Once but with the added listener. The outer
        // round then goes on to both remaining listeners with 1, so neither is skipped.
        Assert.Equal(["once 1", "always 0", "added 0", "always 1", "added 1", "always 2", "added 2"], calls);

        void Once(int i)
        {
            calls.Add($"once {i}");
            widget.RemoveListener(Once);
            widget.AddListener(value => calls.Add($"added {value}"));
            widget.Invoke(0);
        }
    }

    [Fact]
    public void Listeners_that_replace_each_other_take_turns()
    {
        var widget = new ZVeltEvent();
        var calls = "";
        widget.AddListener(First);
        for (var i = 0; i < 3; i++)
            widget.Invoke();
        // A replacement waits for the next Invoke, so three calls give "1", "2", "1".
        Assert.Equal("121", calls);

        void First() => Replace("1", Second);
        void Second() => Replace("2", First);
        void Replace(string name, VeltEngine.Events.VeltAction next)
        {
            calls += name;
            // Turns an endless chain of replacements into a failure instead of a hang.
            Assert.True(calls.Length < 10);
            widget.RemoveAllListeners();
            widget.AddListener(next);
        }
    }
}
