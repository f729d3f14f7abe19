/*
 * Sets up the HUD managers around a test and lets it add name plates and draw single frames. Run
 * prepares tables, loader, screen and camera, hands the camera's transform to the test and takes
 * the managers down again even if the test throws. Plate and Draw work on the shared Instance
 * objects, so they belong inside Run.
 */
using Data.Tests;
using Orvex;
using Orvex.Core;
using Orvex.Hud;
using VeltEngine;

namespace World.Tests.Heads;

/// <summary>Draws what floats over heads, with the game's own settings, but without a picture.</summary>
static class HudStage
{
    public static HudView View => HudMgr.Instance.View!.Value;

    public static void Draw(float frame)
    {
        // Layout comes first, so that the frame is drawn from places already brought up to date.
        HudLayoutCacheMgr.Instance.LateUpdate(frame);
        HudRenderMgr.Instance.LateUpdate(frame);
        HudRenderMgr.Instance.Draw(View, null, frame);
    }

    public static HudTitle Plate(long id, Func<Vector3> place, string name)
    {
        var title = HudTitleRender.Instance.RegisterTitle(id, 0, place, false);
        title.PushTitle(name, EHudTitleType.EPlayerName, 0, HudLayoutCacheMgr.Instance.Create(id).AddGroup());
        HudLayoutCacheMgr.Instance.SetDirty(id);
        return title;
    }

    public static void Run(Action<Transform> test) => Run((eye, _) => test(eye));

    public static void Run(Action<Transform, RunningLoader> test)
    {
        Scene.UseTables();
        using var running = new RunningLoader();
        Screen.SetResolution(1920, 1080, false);
        GameContext.IsHudTest = true;
        var eye = new Scenode("eye") { Tag = "MainCamera" }.AddComponent<Camera>();
        HudMgr.Instance.Init();
        running.Finish(HudMgr.Instance.InitAsync());
        try
        {
            test(eye.Transform, running);
        }
        finally
        {
            HudMgr.Instance.UnInit();
            GameContext.IsHudTest = false;
            VeltObject.DestroyImmediate(eye.Scenode);
        }
    }
}
