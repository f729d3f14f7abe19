/*
 * Checks how the quality settings are chosen: the scale of the inner picture for a resolution and
 * a screen, the grade for a score, and the score that a device earns by drawing. The scales and
 * grades are plain calculations on given numbers. The last two tests run the engine, one headless
 * without kept user data and one on the graphics thread with a real mesh.
 */
using Engine.Tests;
using Engine.Tests.Content;
using Orvex.Utility;
using Orvex.Utility.Quality;
using VeltEngine;
using World.Tests.Physics;

namespace World.Tests.Rendering;

[Collection(nameof(Yard))]
public class GradeTests
{
    /// <summary>
    /// The larger of both ratios counts, and never more than 1. For 480 on 1280 by 720 these are
    /// 856 / 1280 = 0.66875 and 480 / 720 = 0.6667, so the width decides.
    /// </summary>
    [Theory]
    [InlineData(EResolution.E720, 2400f, 1080f, 0.6667f)]
    [InlineData(EResolution.E1080, 1280f, 720f, 1f)]
    [InlineData(EResolution.E480, 1280f, 720f, 0.66875f)]     // 856 wide
    [InlineData(EResolution.EOrigin, 3840f, 2160f, 1f)]
    public void The_inner_picture_covers_its_level(EResolution level, float width, float height, float scale) =>
        Assert.Equal(scale, QualityGradeSetting.ScaleOf(level, width, height), 0.0001f);

    /// <summary>
    /// A scale below 1 needs the upscaler for the half size to apply. Even at 100 percent, 2160
    /// lines come down to 1440.
    /// </summary>
    [Theory]
    [InlineData(ERenderScale.E100Percent, true, 3840f, 2160f, 0.6667f)]
    [InlineData(ERenderScale.E50Percent, false, 1280f, 720f, 1f)]
    [InlineData(ERenderScale.E50Percent, true, 1280f, 720f, 0.5f)]
    public void Great_screens_are_drawn_smaller(ERenderScale scale, bool hasUpscaler, float width, float height, float expected) =>
        Assert.Equal(expected, QualityGradeSetting.ScaleOf(scale, hasUpscaler, width, height), 0.0001f);

    [Theory]
    [InlineData("llvmpipe (LLVM 15.0.6, 256 bits)", true)]
    [InlineData("Radeon", false)]
    public void Processors_draw_slowly(string graphics, bool isSlow) => Assert.Equal(isSlow, GraphicsDevice.IsProcessor(graphics));

    /// <summary>
    /// A bound belongs to its own grade: 10 is already very high, while 9 lies between 8 and 10 and
    /// is high. A score of 1, below the lowest bound, still gets the low grade.
    /// </summary>
    [Theory]
    [InlineData(10, EQualityGrade.EVeryHigh)]
    [InlineData(9, EQualityGrade.EHigh)]
    [InlineData(5, EQualityGrade.EMiddle)]
    [InlineData(1, EQualityGrade.ELow)]
    public void Quick_devices_get_better_grades(int score, EQualityGrade grade) =>
        Assert.Equal(grade, new QualityGradeCond { VeryHigh = 10, High = 8, Medium = 5, Low = 2 }.GradeOf(score));

    /// <summary>Scenes for trials keep no settings.</summary>
    [Fact]
    public void Devices_have_a_grade_where_none_is_kept()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        LocalUserDataManager.UnInit();
        var grade = QualityGradeConditionChecker.GetRecommendGrade().GetAwaiter().GetResult();
        // Stopped before the check, so that a failure does not leave the engine running for the
        // next test.
        EngineHost.Stop();
        Assert.Equal(EQualityGrade.ELow, grade);
    }

    [Fact]
    public void Devices_are_tested_by_drawing() => GpuThread.Run(() =>
    {
        using var content = ContentFolder.OfProgram(ContentFolder.Lands);
        content.Open();
        var test = new Scenode("test").AddComponent<PerformanceTest>();
        test.Begin([(content.Load<Mesh>("lands/world/props/well/well_lod0"), content.Load<Material>("lands/solid"))]);
        // The limit of 1000 frames turns a test that never completes into a failure instead of a
        // hang.
        for (var frame = 0; frame < 1000 && !test.CalculateComplete; frame++)
            EngineHost.Step(0.01f);
        Assert.True(test.CalculateComplete);
        Assert.InRange(test.TestScore, 1, 100_000);
    });
}
