using Engine.Tests;
using Orvex;
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.Lua;

namespace Client.Tests;

/// <summary>Scripts open a view, and the player uses it.</summary>
[Collection(nameof(RunningGame))]
public sealed class ScriptedViewTests(RunningGame game)
{
    [Fact]
    public void A_script_shows_a_view_and_hears_what_is_typed_and_clicked()
    {
        Assert.Equal(VeltTaskStatus.Succeeded, game.Start);
        var scripts = LuaClient.GetMainState();
        scripts.Run("""
            form = { log = {} }
            Orvex.LuaAsyncBridge.CreateInstanceAsync("ui/samples/form", DAraz.ZCancelSource.NeverCancelToken, function(node)
                local root = Orvex.ZUi.ZUiRoot.Instance
                root:SetLayerTrans(node, Orvex.ZUi.EUiLayer.UILayerMain)
                root:ResetViewTrans(node)
                local view = UIBinderToLua(node)
                form.view = view
                view.lab_title.text = "Who are you?"
                view.img_crate:SetImage("samples/crate")
                view.input_name:AddListener(function(text) table.insert(form.log, "typed " .. text) end)
                view.btn_ok:AddListener(function() table.insert(form.log, "ok " .. view.input_name.text) end)
            end)
            """, "@test");
        for (var deadline = Environment.TickCount64 + 20_000; !Eval<bool>("return form.view and form.view.img_crate.Sprite ~= nil"); EngineHost.Step(0.02f))
            Assert.True(Environment.TickCount64 < deadline, string.Join('\n', game.Log.TakeLast(5)));

        var field = Eval<ZSdftInputField>("return form.view.input_name")!;
        UiDriver.Click(field);
        UiDriver.Type("Mi<b>a");
        UiDriver.Click(Eval<ZButton>("return form.view.btn_ok")!);

        Assert.Equal("ok Mia", Eval<string>("return form.log[#form.log]"));
        scripts.Run("Orvex.LuaAsyncBridge.ReleaseInstance(form.view.Go) form = nil", "@test");

        T? Eval<T>(string code)
        {
            scripts.Run($"function eval() {code} end", "@test");
            using var eval = scripts.GetFunction("eval")!;
            return eval.Invoke<T>();
        }
    }
}
