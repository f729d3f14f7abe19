using Halvor.Rendering;

namespace Cutscene.Tests.Tracks;

public sealed class EnvParameterTests
{
    [Theory]
    [InlineData(EVolumeType.ZVignetteVolume, "topRange", EValueType.FLOATRANGE, "0.2,0.8", 0.2f, 0.8f)]
    [InlineData(EVolumeType.ZVignetteVolume, "centerSmooth", EValueType.FLOAT, "0.5", 0.5f, 0)]
    [InlineData(EVolumeType.ZPostFogVolume, "fogHeight", EValueType.CLAMPEDFLOAT, "12", 12, 0)]
    [InlineData(EVolumeType.ZVignetteVolume, "fogHeight", EValueType.FLOAT, "12", 0, 0)]
    public void A_setting_may_have_only_the_name_that_its_volume_gives_it(EVolumeType volume, string name, EValueType type, string value, float first, float second)
    {
        var weather = new FarshoreEnvRecordConfig { vignetteTopRangeStart = 0, vignetteTopRangeEnd = 0, vignetteCenterStart = 0, fogHeight = 0 };
        var parameter = new EnvParameter { VolumeType = volume, ParameterName = name, ValueType = type, Value = value };
        parameter.Set(weather, parameter.Parsed!.Value, 0);
        Assert.Equal((first, second), (weather.vignetteTopRangeStart + weather.vignetteCenterStart + weather.fogHeight, weather.vignetteTopRangeEnd));
    }
}
