/*
 * Runs facade calls as Lua text in the running game and checks what the scripts noted or what
 * state the game ended in. ScriptedSystems does the work: Run returns a script's result followed
 * by the calls it caused, and Wait steps frames until late callbacks arrive. The scene and camera
 * managers touched here are shared singletons, so their state reaches beyond a test.
 */
using Orvex.ZGame;
using Orvex;
using Tiderun;

namespace Client.Tests;

/// <summary>Scripts sign in and use resources of the running game.</summary>
[Collection(nameof(RunningGame))]
public sealed class FacadeResourceTests : IDisposable
{
    readonly ScriptedSystems game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("facade.CreateInstanceAsync('ui/tmplets/zuiroot', DAraz.ZCancelSource.NeverCancelToken, function(o) note(o.Name) facade.ReleaseInstance(o) end, note)", "zuiroot(Clone)")]
    [InlineData("facade.PreloadObject('ui/tmplets/zuiroot', function() note('there') facade.ReleasePreloadObject('ui/tmplets/zuiroot') end, note)", "there")]
    [InlineData("facade.PreloadAsset('ui/tmplets/zuiroot', 1, function() note('there') facade.ReleasePreloadAsset('ui/tmplets/zuiroot') end, note)", "there")]
    [InlineData("facade.PreloadAsset('ui/tmplets/zuiroot', 3, note, function(e) note(e.Message) end)", "type invalid 3")]
    [InlineData("facade.PreloadAsset('ui/tmplets/zuiroot', -1, note, function(e) note(e.Message) end)", "type invalid -1")]
    [InlineData("facade.LoadImage('', note) facade.LoadImage('no/such/image', note)", "")]
    public void Loading_calls_back(string code, string expected)
    {
        // An empty answer means that no callback came during the call itself, so frames are
        // stepped. Wait returns at the first call, so 60 seconds is only a limit; the case that
        // expects nothing watches for 0.1 seconds.
        var calls = game.Run(code);
        if (calls.Length == 0)
            calls = game.Wait(expected.Length > 0 ? 60 : 0.1f, calls: 1);
        Assert.Equal(expected, calls);
    }

    /// <summary>
    /// The file holds "0" and a newline, hence length 2. For the missing file the pointer is nil,
    /// which "none and 1 or 0" turns into 0, and the length is 0.
    /// </summary>
    [Fact]
    public void Files_are_read_in_place_and_as_text() => Assert.Equal("2 0\n 0 0", game.Run("""
        local bytes, length = facade.GetFileIntPtr("season.txt")
        facade.ReleaseIntPtr(bytes)
        local none, nothing = facade.GetFileIntPtr("missing.txt")
        return length .. " " .. facade.GetFileString("season.txt") .. " " .. (none and 1 or 0) .. " " .. nothing
        """));

    [Theory]
    [InlineData(1, false)]
    [InlineData(8, true)]
    public void Who_signs_out_goes_back_to_the_first_scene(int scene, bool isLoaded)
    {
        // The player of these tests was never born and can leave no scene.
        ZEntityMgr.Instance.ClearEntities(true);
        // Scene 1 is the first scene already, so signing out there starts no switch; from scene 8
        // one runs, and frames must be stepped until it ends.
        SceneMgr.Instance.SceneId = scene;
        var heard = new List<string>();
        using var login = GlobalBroker.GetSubscriber<Orvex.Core.LoginEvent>().Subscribe(_ => heard.Add("in"));
        using var enter = GlobalBroker.GetSubscriber<Orvex.Core.CharEnterEvent>().Subscribe(_ => heard.Add("enter"));
        using var exit = GlobalBroker.GetSubscriber<Orvex.Core.CharExitEvent>().Subscribe(_ => heard.Add("exit"));
        using var logout = GlobalBroker.GetSubscriber<Orvex.Core.LogoutEvent>().Subscribe(_ => heard.Add("out"));
        Assert.Equal("", game.Run("facade.Login() facade.CharEnter(5) facade.CharExit()"));
        game.Run("facade.Logout()");
        Assert.Equal(isLoaded, SceneSwitchController.Instance.IsRunning);
        while (SceneSwitchController.Instance.IsRunning)
            game.Wait(0.05f);
        Assert.Equal(1, SceneMgr.Instance.SceneId);
        Assert.Equal(["in", "enter", "exit", "out"], heard);
    }

    [Fact]
    public void Loading_goes_first_while_no_scene_is_seen()
    {
        game.Run("facade.SetBackgroundLoadingPriority(false)");
        Assert.False(Orvex.Core.GameContext.BackgroundLoadingHighPriority);
        CameraManager.Instance.ShowUIOnly = true;
        game.Run("facade.SetBackgroundLoadingPriority(false)");
        // Put back before the assertion, so that a failure does not leave the shared camera
        // showing only the UI.
        CameraManager.Instance.ShowUIOnly = false;
        Assert.True(Orvex.Core.GameContext.BackgroundLoadingHighPriority);
    }
}
