/*
 * Tests that a click on somebody in the world opens a card with his name and level, that a click
 * on oneself closes it, and that its button leads to the figure screen. The local functions free
 * the pointer and click at the place where a person appears on the screen.
 */
using Engine.Tests;
using Orvex.ZGame;
using Orvex.ZInput;
using Orvex.ZUi;
using Play.Tests.Rides;
using VeltEngine;
using static Client.Tests.Views;

namespace Play.Tests.Screens;

[Collection(nameof(RunningGame))]
public sealed class ClickedPersonTests : Meadow
{
    /// <summary>With the key that frees the pointer.</summary>
    [Fact]
    public void A_click_on_somebody_tells_who_it_is()
    {
        var other = Meet(beside: 4);
        walker.Look(70, 10);
        FreePointer();
        Click(ZEntityMgr.Instance.GetEntity(other.Uuid)!);
        world.Until(() => Exists("person/card/name"));
        Assert.Equal((other.Name, "Level 1"), (Text("person/card/name"), Text("person/card/level")));
        Walker.Hold(KeyCode.LeftAlt, false);

        Click(Me);
        world.Until(() => !Exists("person"));
        FreePointer();
        Click(ZEntityMgr.Instance.GetEntity(other.Uuid)!);
        world.Until(() => Exists("person/card/look"));
        UiDriver.Click(Find<ZButton>("person/card/look"));
        // The card has to give way to the figure, which shows the other one's name and not the
        // player's.
        world.Until(() => Exists("figure/panel/name") && !Exists("person"));
        Assert.Equal(other.Name, Text("figure/panel/name"));
        Walker.Hold(KeyCode.LeftAlt, false);

        // The key stays down afterwards; the caller has to let it go.
        void FreePointer()
        {
            Walker.Hold(KeyCode.LeftAlt, true);
            world.Until(() => !ZMouseManager.Instance.IsMouseLock);
        }

        void Click(ZEntity who)
        {
            // Aims one unit above his position. Time passes between press and release, so that
            // they fall into different frames.
            var at = Camera.Main!.WorldToScreen(who.GetAttrGoPosition() + Vector3.Up);
            UiDriver.MoveTo(new(at.X, at.Y));
            UiDriver.Press();
            walker.Pass(0.1f);
            UiDriver.Release();
            walker.Pass(0.1f);
        }
    }
}
