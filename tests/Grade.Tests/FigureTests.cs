/*
 * Opens the figure screen at several places and hours and at four quality grades, and compares
 * what it shows. The first place gives the pattern for each grade, and the later places must match
 * it. Before the screen opens, the draws of the world are counted, and at the first place those of
 * the screen must stay well below them. IsFigureShown opens the screen and tells when its model is
 * there; Draws counts one frame without the interface.
 */
extern alias server;

using DAraz;
using Engine.Tests;
using Orvex;
using Orvex.Streaming;
using Orvex.Utility;
using Orvex.Utility.Quality;
using Orvex.ZUi;
using server::VexorServer.World;
using VeltEngine;
using ZResource;
using static Client.Tests.Views;

namespace Grade.Tests;

/// <summary>Figures and trees, whose looks don't depend on how they are drawn.</summary>
public sealed partial class FigureTests : PictureTests
{
    /// <summary>
    /// The share by which two pictures of one grade may differ and still count as one look.
    /// </summary>
    const double OneLook = 0.02;
    /// <summary>Pixels along a side: edges are smoothed a little differently each time, light falls on areas.</summary>
    const int Area = 8;
    /// <summary>
    /// The figure's screen may take at most this part of the world's draws: with 900 for the world,
    /// 300.
    /// </summary>
    const int ShareOfWorld = 3;

    /// <summary>The own character stands on a stage of its own: neither hour nor place shows there, and nothing of the world is drawn.</summary>
    [Fact]
    public void The_figure_looks_the_same_always_and_everywhere()
    {
        var clock = new SteppedClock(noon);
        using var world = new LocalWorld(new() { Clock = clock }) { Frame = 0.1f };
        var player = world.SignIn("ann");
        var walker = new Walker(world);
        var looks = new Dictionary<EQualityGrade, Texture2D>();
        var idle = world.Await(ZResLoader.Instance.LoadAssetAsync<AnimationClip>("as_f_base_idle", ZCancelSource.NeverCancelToken))!;
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        // The player's own place is read here once, before the first teleport, and so stays the
        // place of arrival.
        foreach (var (name, place, hour) in new (string, Place, DateTimeOffset)[]
        {
            ("in the village", player.Place, noon), ("beside the fire at midnight", new(343, 53, 439, 0), midnight), ("under a roof", new(391, 50, 421, 0), noon), ("in the forest", new(860, 36, 734, 0), noon),
        })
        {
            world.IsBlind = true;
            clock.SkipTo(hour);
            // Has to follow the jump of the clock, or the client would keep the hour of the place
            // before.
            ZServerTime.Instance.ForceSyncServerTime();
            player.Teleport(place);
            walker.Pass(1);
            world.StepUntil(() => !Exists("loading") && StreamingManager.Instance.Ready);
            foreach (var grade in (EQualityGrade[])[EQualityGrade.ELow, EQualityGrade.EMiddle, EQualityGrade.EHigh, EQualityGrade.EVeryHigh])
            {
                QualityGradeSetting.QualityGrade = grade;
                walker.Settle(0.5f, drawn: 1);
                // Must be counted while the figure is still closed, since the world is the measure
                // for it.
                var ofWorld = Draws();
                world.IsBlind = true;
                world.StepUntil(IsFigureShown);
                // Bodies breathe, and pictures taken at different moments would differ. So the
                // animators of this layer are stopped and the idle clip is laid on at its very
                // beginning, which gives the same pose each time.
                foreach (var body in VeltObject.FindAll<Animator>().Where(each => each.Scenode.Layer == ZLayerUtils.LAYER_UNREALSCENE))
                {
                    body.Enabled = false;
                    idle.Sample(body.Scenode, 0);
                }
                walker.Settle(1);
                var look = StoredPicture.Shrink(StoredPicture.Read(FrameTarget.Texture), Area);
                // TryAdd succeeds only at the first place, where the grade has no picture yet;
                // there the draws are checked instead. The lower bound of 1 catches a figure that
                // isn't drawn at all.
                if (looks.TryAdd(grade, look))
                    Assert.InRange(Draws(), 1, ofWorld / ShareOfWorld);
                else
                    Assert.True(StoredPicture.Difference(looks[grade], look, tolerance: 16) < OneLook, $"{name} at {grade}");
                // Closed before the next grade, whose count of the world's draws must not hold the
                // figure.
                CallLuaBridge.CloseUI("figure");
            }
        }
        // The camera is back behind the character before he leaves.
        QualityGradeSetting.QualityGrade = EQualityGrade.ELow;
        walker.Settle(3);

        // Arriving somewhere closes it.
        static bool IsFigureShown()
        {
            // Asked again and again while frames go by: it opens the screen if it is closed, and
            // says false until the model has loaded. The closing "or false" makes a missing value
            // a real boolean for the caller.
            LuaClient.GetMainState().Run("""
                function is_figure_shown()
                    local view = Z.UIMgr.open.figure
                    if not view then Z.UIMgr:Open("figure") end
                    return view and view.model and view.model.Loaded or false
                end
                """, "@tests");
            using var shown = LuaClient.GetMainState().GetFunction("is_figure_shown")!;
            return shown.Invoke<bool>();
        }

        // The interface is the same everywhere.
        long Draws()
        {
            // The interface's camera is off for just the one frame that is counted, and the count
            // is the difference of a running total.
            ZUiRoot.Instance.UICam!.Enabled = false;
            var before = Drawing.Count;
            EngineHost.Step(world.Frame);
            ZUiRoot.Instance.UICam.Enabled = true;
            return Drawing.Count - before;
        }
    }
}
