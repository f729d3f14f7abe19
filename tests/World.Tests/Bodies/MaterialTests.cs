/*
 * Checks the materials a model's renderers show while they are exchanged, restored, dyed and
 * faded. The tests reach them through RenderComp, either for the whole model or for the combined
 * body renderer, and keep references to the model's own materials to recognise them later.
 * Exchanges load over several frames, so a test either waits for the task or lets the stage step.
 * Values set in the meantime have to be found on whichever materials are shown in the end.
 */
using Data.Tests;
using Halvor;
using Halvor.Table;
using Orvex;
using Orvex.ZGame;
using VeltEngine;

namespace World.Tests.Bodies;

/// <summary>The copies of materials that a renderer of a model shows, and what they are exchanged for.</summary>
public class MaterialTests
{
    const int Woman = 2;
    const uint All = (uint)EModelRenderMask.All;
    const string Other = "characters/fox", Fade = "characters/shadow", Unknown = "characters/nothing";

    static readonly int clip = Shader.PropertyId("_Clip"), dye = Shader.PropertyId("_BaseColor_Red_0"), intensity = Shader.PropertyId("_BaseColor_Red_0_Intensity");

    [Fact]
    public void A_set_of_materials_dresses_all_renderers_and_takes_over_the_models_values() => BodyStage.Run(stage =>
    {
        ZModel? model = null;
        new TableFiles().Add("MaterialPriorityTable", $$"""[{ "Id": 7, "MaterialFilePath": ["{{Other}}"] }, { "Id": 8, "MaterialFilePath": ["{{Fade}}"] }]""");
        ZAllTable.InitTable<int, MaterialPriorityTableBase>();
        model = stage.Add(Woman);
        var own = Shown(model);
        // Set before the exchange, so the new materials can have the value only if it is handed on
        // to them.
        model.RenderComp!.SetDisappear(0.5f, All);

        model.SetAttr(EAttrModelType.EModelMatId, 7);
        // The exchange counts as finished when not one of the model's own materials is shown any
        // more.
        stage.Until(() => Shown(model).All(mat => !own.Contains(mat)));
        Assert.All(Shown(model), mat => Assert.Equal(0.5f, mat.GetFloat(clip)));

        // The last wish counts, even while the one before still loads.
        model.SetAttr(EAttrModelType.EModelMatId, 8);
        // One step lets the load for set 8 begin before it is withdrawn again.
        stage.Step();
        model.SetAttr(EAttrModelType.EModelMatId, 0);
        // Enough frames for the withdrawn load to finish; if it still took effect, the comparison
        // below would fail.
        for (var i = 0; i < 30; i++)
            stage.Step();
        Assert.Equal(own, Shown(model));
        Assert.All(own, mat => Assert.Equal(0.5f, mat.GetFloat(clip)));
    });

    [Fact]
    public void Own_materials_that_come_back_have_missed_nothing() => BodyStage.Run(stage =>
    {
        var model = stage.Add(Woman);
        var body = model.RenderComp!.Renderers[(int)EModelRenderPart.Combine]!;
        var own = body.RenderSharedMaterial!;
        var switched = body.SwitchMat(0, Other);
        stage.Until(() => switched.Status != VeltTaskStatus.Pending);
        // The model's own materials are put aside at this moment, so they can learn of the value
        // only when they come back.
        model.RenderComp!.SetDisappear(0.5f, All);
        body.ResetSwitchMat();
        // Half vanished means that the clip keyword is on and that the body casts no shadow.
        Assert.Equal((true, false), (own.IsKeywordEnabled("_Creature_Clip_ON"), own.IsPassEnabled("ShadowCaster")));

        // Both use the same keyword.
        body.SetDissolution(0.4f);
        body.SetBreak(0, Color.White, 0);
        // SetBreak with zeros may switch the shared keyword off. The dissolution was already
        // running at 0.4, so a change to 0.5 has to make sure of the keyword again and not rely on
        // having set it once.
        body.SetDissolution(0.5f);
        Assert.True(own.IsKeywordEnabled("_DISSOLUTION_ON"));
    });

    [Fact]
    public void What_a_renderer_shows_stays_until_the_next_materials_are_there() => BodyStage.Run(stage =>
    {
        var model = stage.Add(Woman);
        var body = model.RenderComp!.Renderers[(int)EModelRenderPart.Combine]!;
        var own = body.RenderSharedMaterial!;
        Finish(body.SwitchMat(0, Other));
        var first = body.RenderSharedMaterial!;
        var second = body.SwitchMat(0, Fade);
        // The second exchange is still pending, so the first one's material must stay instead of a
        // gap or the own material.
        Assert.Same(first, body.RenderSharedMaterial);
        // Another one in between: the second never shows.
        var third = body.SwitchUIFadeMat(Fade);
        // An overtaken exchange ends with false, the one that overtook it with true.
        Assert.False(Finish(second));
        Assert.True(Finish(third));
        var faded = body.RenderSharedMaterial!;
        // The fade has a shader of its own but takes over the texture of the material it replaces,
        // here that of the first exchange and not of the body's own.
        Assert.Equal(("Farshore/Creature/Spot", first.GetTexture(Shader.PropertyId("_Tex0_di"))), (faded.Shader.Name, faded.GetTexture(Shader.PropertyId("_Tex0_di"))));
        body.ResetSwitchMat();
        // One reset leads back to the own material, however many exchanges lie in between.
        Assert.Same(own, body.RenderSharedMaterial);

        // GetResult is called when the task is no longer pending, since the stage has to step for
        // the load to go on.
        T Finish<T>(VeltTask<T> task)
        {
            stage.Until(() => task.Status != VeltTaskStatus.Pending);
            return task.GetAwaiter().GetResult();
        }
    });

    /// <summary>Copies go back to a pool from which other models take them.</summary>
    [Fact]
    public void Another_shader_does_not_outlive_its_model() => BodyStage.Run(stage =>
    {
        var model = stage.Add(Woman);
        // Collected before the model is recycled, because its renderers cannot be asked for them
        // afterwards.
        var copies = Shown(model);
        var own = copies[0].Shader;
        model.RenderComp!.SwitchShader("Velt/Unlit", (int)All);
        // An unknown name must change nothing: the copies keep the shader from the call before.
        model.RenderComp.SwitchShader("there is no such shader", (int)All);
        Assert.All(copies, copy => Assert.Equal("Velt/Unlit", copy.Shader.Name));
        ZModelManager.Instance.RecycleModel(model);
        Assert.All(copies.Where(copy => copy), copy => Assert.Same(own, copy.Shader));
    });

    [Fact]
    public void A_dye_brighter_than_white_glows_until_the_next_one() => BodyStage.Run(stage =>
    {
        var origin = new Material(Shader.Find("Velt/Unlit")!);
        // The material's own intensity, to which dyes within the normal range have to return.
        origin.SetFloat(intensity, 1.5f);
        var render = new Scenode("hat").AddComponent<MeshRenderer>();
        render.SharedMaterials = [origin];
        var mat = ZModelRenderMat.Rent(render);
        mat.Init(ZModelScenode.Rent(render.Scenode, false), EModelRenderPart.HeadWear, EModelLod.ELod0);
        var shown = mat.RenderSharedMaterial!;

        Set(new(0.5f, 0.5f, 0.5f));
        Assert.Equal((0.5f, 1.5f), (shown.GetVector(dye).X, shown.GetFloat(intensity)));
        Set(new(2, 1, 0.5f));
        // The brightest channel is 2, which is above 1. The colour is scaled so that this channel
        // becomes 191/255, about 0.749, and the intensity takes up the rest, 2 * 255 / 191, about
        // 2.67; multiplied they give 2 again.
        Assert.Equal((191 / 255f, 2 * 255 / 191f), (shown.GetVector(dye).X, shown.GetFloat(intensity)), Near);
        Set(new(0.5f, 0.5f, 0.5f));
        Assert.Equal((0.5f, 1.5f), (shown.GetVector(dye).X, shown.GetFloat(intensity)));
        mat.Recycle();
        // Recycling gives the renderer back the very material it had before Init.
        Assert.Same(origin, render.SharedMaterials[0]);

        void Set(Vector3 color)
        {
            var colors = DAraz.Pool.Collections.ZList<Vector3>.Rent(2);
            // The color to test goes to index 1, the entry that reaches _BaseColor_Red_0; index 0
            // is filled to make room for it.
            colors.Add(default);
            colors.Add(color);
            mat.SetMountColor(colors);
            DAraz.Pool.Collections.ZList.Return(ref colors!);
        }

        static bool Near((float, float) a, (float, float) b) => MathF.Abs(a.Item1 - b.Item1) < 1e-4f && MathF.Abs(a.Item2 - b.Item2) < 1e-4f;
    });

    [Fact]
    public void A_fade_runs_once_and_stays() => BodyStage.Run(stage =>
    {
        var model = stage.Add(Woman);
        // The data comes first, so that it is there when the type below starts the fade.
        model.SetAttr(EAttrModelType.EModelDisappearData, new ModelDisappearData(0, 1, 0.5f));
        model.SetAttr(EAttrModelType.EDisappearType, (uint)Orvex.EDisappearType.EChangeAlpha);
        var seen = new List<float>();
        for (var i = 0; i < 20; i++)
        {
            stage.Step();
            seen.Add(model.RenderComp!.GetDisappearPower(All));
        }
        // A value in between shows that the alpha moves gradually and does not jump to its end.
        Assert.Contains(seen, alpha => alpha is > 0.3f and < 0.7f);
        // The value eight steps from the end is 0 and so is the last one: the fade has finished,
        // does not start over and does not spring back. The type has been reset to 0 by then.
        Assert.Equal((0f, 0f, 0u), (seen[^1], seen[^8], model.GetAttr<uint>(EAttrModelType.EDisappearType)));
    });

    /// <summary>
    /// Flattens the materials of the renderers into one array and skips renderer slots and
    /// materials that are null.
    /// </summary>
    static Material[] Shown(ZModel model) => [.. from mat in model.RenderComp!.Renderers where mat != null from shown in mat.RenderSharedMaterials where shown is not null select shown];
}
