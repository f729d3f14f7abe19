using Orvex.Utility.Quality;

namespace World.Tests.Rendering;

public class GradeTests
{
    [Theory]
    [InlineData(EResolution.E720, 2400f, 1080f, 0.6667f)]
    [InlineData(EResolution.E1080, 1280f, 720f, 1f)]
    [InlineData(EResolution.E480, 1280f, 720f, 0.66875f)]     // 856 wide
    [InlineData(EResolution.EOrigin, 3840f, 2160f, 1f)]
    public void The_inner_picture_covers_its_level(EResolution level, float width, float height, float scale) =>
        Assert.Equal(scale, QualityGradeSetting.ScaleOf(level, width, height), 0.0001f);

    [Theory]
    [InlineData(ERenderScale.E100Percent, true, 3840f, 2160f, 0.6667f)]
    [InlineData(ERenderScale.E50Percent, false, 1280f, 720f, 1f)]
    [InlineData(ERenderScale.E50Percent, true, 1280f, 720f, 0.5f)]
    public void Great_screens_are_drawn_smaller(ERenderScale scale, bool hasUpscaler, float width, float height, float expected) =>
        Assert.Equal(expected, QualityGradeSetting.ScaleOf(scale, hasUpscaler, width, height), 0.0001f);

    [Theory]
    [InlineData("llvmpipe (LLVM 15.0.6, 256 bits)", 64_000, EQualityGrade.ELow)]
    [InlineData("Radeon", 8_000, EQualityGrade.EMiddle)]
    [InlineData("Radeon", 32_000, EQualityGrade.EHigh)]
    public void Devices_have_a_grade(string graphics, int memory, EQualityGrade grade) => Assert.Equal(grade, QualityGradeConditionChecker.GradeOf(graphics, memory));
}
