/*
 * Tests UI widgets and the rows of the settings screens inside the running game, partly through
 * Lua run by Scripts. Make puts each widget on a node of its own and notes the node in made, which
 * Dispose destroys when the test ends. Lua globals set by one Run stay in the main state, and
 * later calls in the same test build on them.
 */
using Orvex;
using Orvex.Launch;
using Orvex.ZGame;
using Orvex.ZUi;
using VeltEngine;
using static Play.Tests.Scripts;

namespace Play.Tests.Screens;

[Collection(nameof(RunningGame))]
public sealed class WidgetTests : IDisposable
{
    readonly List<Scenode> made = [];

    public void Dispose() => made.ForEach(VeltObject.DestroyImmediate);

    T Make<T>() where T : Component
    {
        var node = new Scenode(typeof(T).Name, typeof(RectTransform));
        made.Add(node);
        return node.AddComponent<T>();
    }

    [Fact]
    public void A_script_may_correct_what_is_typed()
    {
        var field = Make<ZSdftInputField>();
        Run("function correct(field) field:AddListener(function(typed) field.text = typed:upper() end) end");
        using (var correct = LuaClient.GetMainState().GetFunction("correct")!)
            correct.Call(field);
        // The listener assigns text while the change to it is being reported. "AB" is its own
        // upper case, so a further report would alter nothing.
        field.text = "ab";
        Assert.Equal("AB", field.text);
    }

    [Fact]
    public void A_toggle_that_is_taken_up_again_is_in_the_group_that_it_is_given()
    {
        var (toggle, groups) = (Make<ZToggle>(), (ZToggleGroup[])[Make<ZToggleGroup>(), Make<ZToggleGroup>(), Make<ZToggleGroup>()]);
        foreach (var group in groups)
        {
            toggle.UnInit();
            toggle.Group = group;
            toggle.Init();
            Assert.Same(group, toggle.Group);
        }
        // No group is assigned this time, so the last one has to outlive UnInit and be taken up by
        // Init.
        toggle.UnInit();
        toggle.Init();
        Assert.Same(groups[^1], toggle.Group);
    }

    [Fact]
    public void Settings_of_window_and_camera_take_effect()
    {
        using var stage = new Stage(withServer: true).Player();
        var (width, height, isFull) = (ResolutionManager.CurResolutionWidth, ResolutionManager.CurResolutionHeight, ResolutionManager.IsFullScreen);
        // Without "local", picture and camera become globals, which the scripts below use again.
        // The camera row takes percent: 200 gives a rate of 2, and 100 gives 1.
        Run("picture, camera = require('settings.picture').rows, require('settings.camera').rows picture[1].set(true) camera[1].set(200)");
        Assert.Equal((true, 2f), (Screen.FullScreen, CameraManager.Instance.GetContextMember(EContextMember.CameraRotRateX)));
        Assert.Equal($"{width} × {height}", Eval<string>("return picture[2].choices()[picture[2].get()]"));
        Assert.Equal($"1  {Display.MainWindow.Name}", Eval<string>("picture[3].set(1) return picture[3].choices()[picture[3].get()]"));
        Run("picture[1].set(false) camera[1].set(100)");
        Assert.Equal((isFull, 1f), (Screen.FullScreen, CameraManager.Instance.GetContextMember(EContextMember.CameraRotRateX)));
    }
}
