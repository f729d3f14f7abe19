/*
 * Shows nine bodies in a row, each with one effect on its look, and compares a single picture of
 * them with a stored one. The local Add loads a body, places it by a running number and holds it
 * in the same idle pose, so that differences come from the model and its effect.
 */
using DAraz.Pool.Collections;
using Engine.Tests;
using Orvex.ZGame;
using VeltEngine;
using static Orvex.ZGame.EAttrModelType;

namespace World.Tests.Bodies;

/// <summary>What can happen to the look of a body, as a player sees it.</summary>
public class EffectTests
{
    const int Woman = 2, FestiveMan = 3, FestiveWoman = 4;
    const uint All = (uint)EModelRenderMask.All;

    [Fact]
    public void Bodies_glow_trail_turn_to_stone_burst_and_stand_out() => BodyStage.Run(stage =>
    {
        // Shared by all calls of Add, so their order decides who stands where. A body put in
        // between moves all those after it and changes the picture.
        var next = 0;
        var glowing = Add(Woman);
        glowing.SetModelEmissionColor(new Color(0.1f, 0.35f, 0.6f));
        var running = Add(FestiveMan);
        running.RenderComp!.SetRunningMatBrightness(true, 1.6f, 0.9f, false, All);
        var trailing = Add(FestiveWoman);
        trailing.SetAttr(EModelCharacterGhost, new ModelCharacterGhostData { GhostDirValue = new(1, 0, 0), GhostColor = new Color(0.3f, 0.7f, 1), Intensity = 0.4f, ActiveGhost = true });
        var stone = Add(Woman);
        stone.SetModelStoneRange(0.9f);
        stone.SetModelMatCapColor(Color.White);
        stone.SetModelMatCapIntensity(1);
        stone.SetModelStoneColor(new Color(0.62f, 0.6f, 0.56f));
        var bursting = Add(FestiveMan);
        bursting.RenderComp!.SetBreak(new BreakMatShowData { type = All, time = 0.4f, color = new Color(1, 0.5f, 0.15f), offset = 0.35f });
        var chosen = Add(FestiveWoman);
        chosen.SetAttrModelOutlineShape(All, new Vector4(1, 0.75f, 0.1f, 1), 4);
        var dark = Add(Woman);
        dark.RenderComp!.SetDarkShadow(new ModelDarkShadowData { DarkShadow = new(0.02f, 0.02f, 0.05f, 0.93f), FresnelEnabled = true, FresnelColor = new Color(0.9f, 0.55f, 0.3f), FresnelParams = new(0.6f, 1.2f, 0, 0) }, All);
        // The clip data is set before the model is created, unlike the other effects, which go
        // onto a loaded body.
        Add(FestiveMan, sinking =>
        {
            var clips = ZList<ModelClipData>.Rent(1);
            clips.Add(new() { param = new(0, 0.5f, 0.15f, 0.6f), Mask = EModelRenderMask.All });
            sinking.SetAttr(EModelClipData, clips);
            ZList.Return(ref clips!);
        });
        var resonating = Add(FestiveWoman);
        resonating.RenderComp!.SetResonance(true, 0.55f, new Color(0.2f, 0.55f, 1), new Color(0.8f, 0.95f, 1), 0.15f, 1);
        // Effects that run over time get 2 seconds of updates before the picture; another number
        // of steps would show another moment of them.
        for (var i = 0; i < 20; i++)
            stage.Step();
        StoredPicture.Check("body_effects", stage.Look());

        ZModel Add(int id, Action<ZModel>? prepare = null)
        {
            // The number goes up between the two arguments, so the turn already uses the next one.
            // The first body stands at -2.95 and turns by 6 degrees, the second at -2.21 by 2, the
            // ninth at 2.97 by -26.
            var model = stage.Add(id, new(-2.95f + 0.74f * next++, 0, 0.6f), 10 - 4 * next, prepare);
            stage.Hold(model, "skeleton/idle", 0);
            return model;
        }
    });
}
