/*
 * Lets a player on a machine without a microphone switch on his voice, and counts in the game's
 * Lua state how often the notice about it is shown. He must get it once, and further attempts must
 * neither repeat it nor throw him out of the scene.
 */
using static Play.Tests.Scripts;

namespace Play.Tests.Services;

/// <summary>A player without a microphone wants to speak.</summary>
[Collection(nameof(RunningGame))]
public sealed class MicrophoneTests
{
    /// <summary>
    /// The text of a line may be a function that yields it, so such a one is called before
    /// comparing.
    /// </summary>
    static int Said => Eval<int>("""
        local count, note = 0, Orvex.Module.StringPoolManager.Lang('VoiceNoMicrophone')
        for _, line in ipairs(require('play.speaking').lines) do
            if (type(line.text) == 'function' and line.text() or line.text) == note then count = count + 1 end
        end
        return count
        """);

    [Fact]
    public void He_is_told_once_and_plays_on()
    {
        using var stage = new Stage(withServer: true).Player();
        // Until he is in the room, he is told something else.
        stage.Until(() =>
        {
            Run("require('play.voice').Switch()");
            return Said > 0;
        });
        Run("require('play.voice').Switch() require('play.voice').Record() require('play.voice').EndRecord()");
        stage.Pass(1);
        Assert.Equal(1, Said);
        Assert.True(stage.Account!.IsInScene);
    }
}
