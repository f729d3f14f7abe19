/*
 * Checks that scripts can reach members of living objects by name: entity groups, a model, buffs,
 * blocked inputs and the input manager. The single test prepares these in C#, hands the npc and
 * the model to a Lua function that keeps them in globals, then evaluates a list of expressions and
 * compares the printed answers. Tables, texts and the input block are global state, so Dispose
 * puts them back.
 */
using Data.Tests;
using Halvor;
using Halvor.Table;
using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;

namespace Client.Tests;

/// <summary>What scripts read of those who live, and of what is blocked for the player.</summary>
[Collection(nameof(RunningGame))]
public sealed class LivingNameTests : IDisposable
{
    const int Npc = 2, Lantern = 34, Jump = 1003, Rush = 1004;

    readonly (ITableSource, ITableScripts?, int) tables = (TableEnvironment.Source, TableEnvironment.Scripts, TableEnvironment.SeasonId);
    readonly Func<int, string>? texts = ZResource.MLStringPoolBridge.GetMlString;
    readonly ScriptedSystems game = new();

    public void Dispose()
    {
        // Lifts the block with the same mask, source and number that the test used to set it.
        ZIgnoreMgr.Instance.SetInputIgnore(EInputMask.Skill, false, EIgnoreMaskSource.EGm, 0);
        game.Dispose();
        ZResource.MLStringPoolBridge.GetMlString = texts;
        (TableEnvironment.Source, TableEnvironment.Scripts, TableEnvironment.SeasonId) = tables;
        Load();
    }

    static void Load()
    {
        ZAllTable.InitTable<int, IgnoreTableBase>();
        ZAllTable.InitTable<int, FunctionTableBase>();
        // Cleared before the tables are read in again, since rows 1003 and 1004 of the test would
        // otherwise linger after Dispose.
        ZIgnoreMgr.Instance.RelateFunctionDic.Clear();
        ZIgnoreMgr.Instance.RelateFuncIsOff.Clear();
        ZIgnoreMgr.Instance.InitAsync();
    }

    [Fact]
    public void Scripts_know_them_by_their_names()
    {
        var npc = ScriptedSystems.Add<NpcEnt>(Npc);
        // Get returns a reference, so this assignment writes into the npc's own component.
        npc.PureComponents.Get<EntityGroupCenterComponent>() = new() { HasGroupCenter = true, GroupId = 7, Count = 3, Center = new(1, 2, 5) };
        var figure = ZModelManager.Instance.GenerateModelUI(Lantern, ZLayerUtils.LAYER_INVISIBLE, false)!;
        // The model loads over several frames, and its renderers are needed next.
        Wait.Until(() => figure.Loaded, () => EngineHost.Step(0.02f));
        var render = ((ZModelRenderMat)figure.RenderComp!.Renderers.First(mat => mat != null)!).Render!;
        // Confirms the starting value, so that the false at the end can only come from the
        // script's call.
        Assert.True(render.AllowDynamicOcclusion);
        // Function 6 has OnOff 1 and belongs to Jump alone, so 1003 is reported as off and 1004 is
        // not.
        new TableFiles().Add("IgnoreTable", $$"""[{ "Id": {{Jump}}, "FunctionIds": [5, 6] }, { "Id": {{Rush}}, "FunctionIds": [5] }]""")
            .Add("FunctionTable", """[{ "Id": 5, "OnOff": 0 }, { "Id": 6, "OnOff": 1 }]""");
        Load();
        ZIgnoreMgr.Instance.SetInputIgnore(EInputMask.Skill, true, EIgnoreMaskSource.EGm, 0);
        // The names are deliberately not local: each row below runs in a function of its own and
        // finds these objects as globals.
        LuaClient.GetMainState().Run("""
            function meet(...)
                npc, figure = ...
                groups, ignores, input = Orvex.ZGame.ZClientEntityMgr.Instance, Orvex.ZGame.ZIgnoreMgr.Instance, Orvex.ZInput.ZInputManager.Instance
                buffs = player().ClientBuffComp
                buff = Orvex.ZGame.ZEntityHelper.AddClientBuff(player(), 2)
            end
            """, "@test");
        using (var meet = LuaClient.GetMainState().GetFunction("meet")!)
            meet.Call(npc, figure);
        // The newest buff is the one that meet has just added.
        var buff = game.Player.ClientBuffComp!.BuffList[^1];

        (string Asked, string Told)[] rows =
        [
            ("groups:TryGetEntityGroupInfo(npc)", "True 7 3 (1, 2, 5)"), ("groups:TryGetEntityGroupInfo(player())", "False 0 0 (0, 0, 0)"),
            ("figure.IsAttrValid, figure.WatchCount", $"True {figure.Watchers.WatcherCount}"),
            ("buffs.BuffCount, buff.CurrentLayer, buff.CreateTime", $"{game.Player.ClientBuffComp.BuffList.Count} 1 {buff.CreateTime}"), ("buff:AddBuffLayer()", ""), ("buff.CurrentLayer", "2"),
            ("ignores.RelateFunctionDic[1003][1], ignores.RelateFuncIsOff[1003], ignores.RelateFuncIsOff[1004]", "6 True False"),
            ("ignores:IsInputIgnore(3), ignores:IsInputIgnore(4), ignores.IgnoreDatas[0]:CheckIgnore(10)", "True False True"),
            ("input.InputixInputManager.Scenode.Name", "inputix_input_manager_pc(Clone)"),
            ("figure.RenderComp:ResetSkinDynamicOcc(false)", ""),
        ];
        // Rows run in order, and this matters: AddBuffLayer raises the layer from 1 to 2 between
        // two readings. Trim lets a row without a result compare as empty.
        Assert.Equal(rows, rows.Select(row => (row.Asked, game.Run($"note({row.Asked})").Trim())));
        Assert.False(render.AllowDynamicOcclusion);
        ZModelManager.Instance.RecycleModel(figure);
    }
}
