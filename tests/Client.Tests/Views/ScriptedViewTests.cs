/*
 * Opens a view from Lua in the running game, then plays the user through UiDriver. The script and
 * the C# side meet in the Lua global form: its callbacks write there and Eval reads it back, so
 * nothing can be clicked before form.view is set.
 */
using Engine.Tests;
using Orvex.ZUi;

namespace Client.Tests;

/// <summary>Scripts open a view, and the player uses it.</summary>
public sealed class ScriptedViewTests(RunningGame game) : ViewStage(game)
{
    [Fact]
    public void A_script_shows_a_view_and_hears_what_is_typed_and_clicked()
    {
        Run("""
            form = {}
            Orvex.LuaAsyncBridge.CreateInstanceAsync("ui/samples/form", DAraz.ZCancelSource.NeverCancelToken, function(node)
                local root = Orvex.ZUi.ZUiRoot.Instance
                root:SetLayerTrans(node, Orvex.ZUi.EUiLayer.UILayerTop)
                root:ResetViewTrans(node)
                local view = UIBinderToLua(node)
                form.view = view
                view.lab_title.text = "Who are you?"
                view.img_crate:SetImage("samples/crate")
                view.input_name:AddListener(function(text) form.typed = text end)
                view.btn_ok:AddListener(function() form.sent = view.input_name.text end)
            end)
            """);
        // The node arrives in a callback and the picture may come after it, so the wait covers
        // both.
        Until(() => Eval<bool>("return form.view and form.view.img_crate.Sprite ~= nil"));

        UiDriver.Click(Eval<ZSdftInputField>("return form.view.input_name")!);
        UiDriver.Type("Mi<b>a");
        UiDriver.Click(Eval<ZButton>("return form.view.btn_ok")!);

        // Both the listener and the text property give "Mia" for the typed "Mi<b>a": the tag is
        // left out.
        Assert.Equal("Mia Mia", Eval<string>("return form.typed .. ' ' .. form.sent"));
        // The game outlives the test, so the picture, the instance and the global are given up
        // here.
        Run("form.view.img_crate:ClearAll() Orvex.LuaAsyncBridge.ReleaseInstance(form.view.Go) form = nil");
    }
}
