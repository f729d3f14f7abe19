/*
 * Checks that a switch plays the sound of the state it has just reached, by catching the names of
 * unknown sounds in the engine's log.
 */
using Engine.Tests;
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.UI;

namespace Screen.Tests.Widgets;

public sealed class SoundTests : WidgetStage
{
    /// <summary>No sounds are loaded: the engine tells of each that it is asked for and does not know.</summary>
    readonly List<string> heard = [];

    public SoundTests() => Application.LogReceivedThreaded += Hear;

    /// <summary>
    /// Cuts the message at quotes, spaces and punctuation and keeps the words that start with
    /// test_, so the wording around the name does not matter.
    /// </summary>
    void Hear(LogKind kind, string message, string trace) => heard.AddRange(message.Split('"', ' ', ',', '\'', '.').Where(word => word.StartsWith("test_")));

    [Fact]
    public void A_switch_sounds_as_it_is_after_the_click_whatever_was_there_first()
    {
        var node = Add<Image>(canvas, "switch").Scenode;
        var audio = node.AddComponent<ZUIAudio>();
        node.AddComponent<ZEventTriggerListener>();
        var control = node.AddComponent<ZUiSwitch>();
        audio.AddAudioEvent("test_on", 9);
        audio.AddAudioEvent("test_off", 10);
        UiDriver.Click(control);
        Assert.Equal(["test_on"], heard);
        UiDriver.Click(control);
        Assert.Equal(["test_on", "test_off"], heard);
        // The event is static and would otherwise keep this object listening after the test.
        Application.LogReceivedThreaded -= Hear;
    }
}
