/*
 * Checks how long the ending stays on screen when Escape is pressed shortly before, shortly after
 * or well after the photo gives way to the last picture. The constructor sets up local user data
 * and puts one small picture in the album; Dispose undoes this in reverse.
 */
using Engine.Tests;
using Orvex.Utility;
using Orvex.Utility.Native;
using VeltEngine;
using static Play.Tests.Scripts;

namespace Play.Tests.Photos;

/// <summary>The photo hangs there for six seconds, and the last picture is seen for six more.</summary>
[Collection(nameof(RunningGame))]
public sealed class EndingTests : IDisposable
{
    const uint Character = 42;
    /// <summary>
    /// Serves as a whole script and as the beginning of a longer one, to which a further condition
    /// is added.
    /// </summary>
    const string IsOpen = "return Z.UIMgr.open.ending ~= nil";

    readonly Stage stage = new Stage().Player();
    readonly NativeTexture drawn = NativeTextureManager.Instance.Get(new Texture2D(4, 2, TextureFormat.RGBA32, false), 0)!;

    public EndingTests()
    {
        LocalUserDataManager.InitAccountLocalUserData("ending");
        LocalUserDataManager.InitCharacterLocalUserData(Character);
        Run($"assert(require('play.album').Add({drawn.Id}, 4, 2))");
    }

    public void Dispose()
    {
        Run("Z.UIMgr:Close('ending')");
        NativeTextureManager.Instance.Remove(drawn);
        LocalUserDataManager.ClearCharacterSaveInfo();
        LocalUserDataManager.UnInitCharacterLocalUserData();
        LocalUserDataManager.UnInitAccountLocalUserData();
        stage.Dispose();
    }

    [Theory]
    [InlineData(5.8f, 11.8f)]   // turns the page itself
    [InlineData(6.3f, 12)]      // was still meant for the photo
    [InlineData(7.5f, 7.5f)]
    public void A_press_near_the_turn_of_the_page_takes_nothing_from_the_last_picture(float press, float end)
    {
        const float fade = 0.8f, little = 0.2f;
        Run("Z.UIMgr:Open('ending')");
        stage.Until(() => Eval<bool>($"{IsOpen} and Z.UIMgr.open.ending.isReady == true"));
        // The clock starts when the view is ready, so loading does not count.
        var begin = Time.NowDouble;
        stage.Pass(press);
        UiDriver.Key(KeyCode.Escape);
        stage.Until(() => !Eval<bool>(IsOpen));
        // The view goes only after fading: an end at 11.8 means closing between 12.4 and 12.8.
        Assert.InRange(Time.NowDouble - begin, end + fade - little, end + fade + little);
    }
}
