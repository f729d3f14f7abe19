using DAraz;
using Engine.Tests;
using Halvor.Rendering;
using Orvex;
using Orvex.Core;
using Orvex.Utility;
using Orvex.Utility.Quality;
using Orvex.ZGame.EPFlowGraph;
using Orvex.ZUi;
using Play.Tests;
using VeltEngine;
using Weftwright.Logic;
using ZResource;
using static Client.Tests.Views;

namespace Grade.Tests;

/// <summary>What play will need is drawn behind the sign-in screen, whatever the player does there meanwhile.</summary>
public sealed class RehearsalTests : PictureTests
{
    const float Frame = 0.02f;

    /// <summary>Its pictures then show nothing of the stage.</summary>
    [Fact]
    public void It_waits_for_who_opens_the_settings()
    {
        UiDriver.Click(Find<ZButton>("sign_in/settings"));
        Until(() => Exists("settings/box/pages/sound"));
        Pass(1);
        var rehearsal = new Rehearsal().Run();
        Pass(10);
        Assert.Equal(VeltTaskStatus.Pending, rehearsal.Status);
        UiDriver.Key(KeyCode.Escape);
        Until(() => rehearsal.Status != VeltTaskStatus.Pending);
        Assert.Equal(VeltTaskStatus.Succeeded, rehearsal.Status);
    }

    [Theory]
    [InlineData(0.15f, true)]    // trembles
    [InlineData(-0.25f, false)]  // is pushed
    public void It_goes_on_beside_a_stick_that_nobody_pushes(float stick, bool goesOn)
    {
        var (rehearsal, hasTurns) = (new Rehearsal().Run(), false);
        for (var i = 0; i < 50; i++)
        {
            Input.Push(new(InputKind.PadAxis, 0, 0, stick, 0));
            EngineHost.Step(Frame);
            hasTurns |= ProgramTurns.Left > 0;
        }
        Assert.Equal(goesOn, hasTurns);
        Until(() => rehearsal.Status != VeltTaskStatus.Pending);
    }

    /// <summary>People talk face to face where nothing of the land is seen, nor its shadows. The better grades have more of these.</summary>
    [Fact]
    public void Nobody_waits_for_who_talks_face_to_face_on_a_better_grade()
    {
        const int thanks = 102;
        QualityGradeSetting.QualityGrade = EQualityGrade.EHigh;
        // Fights take most of the time; one effect is enough for the grade's shadows to come.
        var loading = ZResLoader.Instance.LoadAssetAsync<RehearsalList>("svcwarmup/rehearsal", ZCancelSource.NeverCancelToken).AsTask();
        Until(() => loading.IsCompleted);
        var list = loading.Result;
        var (effects, bodies, neighbours) = (list!.Effects, list.Bodies, list.Neighbours);
        (list.Effects, list.Bodies, list.Neighbours) = ([effects[0]], [], []);
        var rehearsal = new Rehearsal().Run();
        Until(() => rehearsal.Status != VeltTaskStatus.Pending);
        (list.Effects, list.Bodies, list.Neighbours) = (effects, bodies, neighbours);
        ZResLoader.Instance.ReleaseAsset(ref list);
        using var world = new LocalWorld { Frame = 0.1f, IsBlind = true };
        var player = world.SignIn("ann");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        try
        {
            EPFlowFromLuaBridge.StartFlow(thanks);
            world.IsBlind = false;
            // What the land still needs until then is its own.
            world.BeforeFrame = () => (ProgramTurns.Left, ProgramTurns.Waiting) = (0, QualityGradeSetting.UseExtendRenderScale ? ProgramTurns.Waiting : 0);
            world.StepUntil(() => QualityGradeSetting.UseExtendRenderScale);
            new Walker(world).Pass(1);
            Assert.Equal(0, ProgramTurns.Waiting);
        }
        finally
        {
            ProgramTurns.Left = null;
            EPFlowManager.Instance.StopAllFlows();
        }
    }

    /// <summary>They are asked for by name, which nothing else would miss.</summary>
    [Fact]
    public void All_programs_that_the_first_start_makes_still_exist()
    {
        var loading = ZResLoader.Instance.LoadAssetAsync<ShaderWarmupListAsset>("svcwarmup/shader_warmup_list", ZCancelSource.NeverCancelToken).AsTask();
        Until(() => loading.IsCompleted);
        var (list, faults) = (loading.Result, new List<string>());
        void Hear(LogKind kind, string message, string stack)
        {
            if (kind == LogKind.Error)
                faults.Add(message);
        }
        Application.LogReceivedThreaded += Hear;
        foreach (var collection in list!.Collections)
            collection!.WarmUp();
        Application.LogReceivedThreaded -= Hear;
        Assert.Empty(faults);
        Assert.Equal(list.VariantCount, list.Collections.Sum(collection => collection!.Count));
        ZResLoader.Instance.ReleaseAsset(ref list);
    }

    /// <summary>A blurred picture stands for the land behind the bag, and its shadows rest.</summary>
    [Fact]
    public void The_land_needs_no_new_programs_when_the_bag_closes()
    {
        QualityGradeSetting.QualityGrade = EQualityGrade.EMiddle;
        using var world = new LocalWorld { Frame = 0.1f, IsBlind = true };
        var player = world.SignIn("ann");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        var walker = new Walker(world);
        walker.Settle(1);
        // The first picture of all is drawn without shadows, and would have made the programs.
        QualityGradeSetting.QualityGrade = EQualityGrade.EHigh;
        walker.Settle(2);
        Scripts.Run("Z.UIMgr:Open('bag')");
        world.StepUntil(() => ZDrawSceneMaskPass.StandsForScene);
        walker.Pass(0.2f);
        try
        {
            (ProgramTurns.Left, ProgramTurns.Waiting) = (0, 0);
            Scripts.Run("Z.UIMgr:Close('bag')");
            world.StepUntil(() => !ZDrawSceneMaskPass.StandsForScene);
            walker.Pass(0.2f);
            Assert.Equal(0, ProgramTurns.Waiting);
        }
        finally
        {
            ProgramTurns.Left = null;
        }
    }

    static void Until(Func<bool> condition) => Wait.Until(condition, () => EngineHost.Step(Frame));

    static void Pass(float seconds)
    {
        for (var left = seconds; left > 0; left -= Frame)
            EngineHost.Step(Frame);
    }
}
