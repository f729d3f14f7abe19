namespace Orvex.Utility.Quality;

/// <summary>Which grade suits the device.</summary>
public static class QualityGradeConditionChecker
{
    const string DEFAULT_QUALITY_LEVEL_KEY = "DEFAULT_QUALITY_LEVEL_KEY2";
    const int VersionSetting = 6002;

    // Draw the picture with the processor.
    static readonly string[] withoutCard = ["llvmpipe", "softpipe", "SwiftShader", "Software"];

    /// <summary>The stored settings are those of another version, or there are none.</summary>
    public static bool NeedCheckGrade() =>
        LocalUserDataManager.GetInt(LocalUserDataManager.LocalUserDataType.Device, UserDataManager.ConvertUserSettingDefine(VersionSetting)) != QualityData.VERSION;

    public static EQualityGrade GetRecommendGrade()
    {
        if (!NeedCheckGrade() && LocalUserDataManager.GetInt(LocalUserDataManager.LocalUserDataType.Device, DEFAULT_QUALITY_LEVEL_KEY, -1) is >= 0 and var stored)
            return (EQualityGrade)stored;
        var grade = GradeOf(SystemInfo.GraphicsName, SystemInfo.SystemMemoryMb);
        LocalUserDataManager.SetInt(LocalUserDataManager.LocalUserDataType.Device, DEFAULT_QUALITY_LEVEL_KEY, (int)grade);
        return grade;
    }

    internal static EQualityGrade GradeOf(string graphics, int memoryMb) =>
        Array.Exists(withoutCard, name => graphics.Contains(name, StringComparison.OrdinalIgnoreCase)) ? EQualityGrade.ELow : memoryMb < 12_000 ? EQualityGrade.EMiddle : EQualityGrade.EHigh;
}
