using Orvex.Core;
using ZResource;

namespace Orvex.Utility.Quality;

/// <summary>Which grade suits the device. Found out once, and again when the stored settings are of another version.</summary>
public static class QualityGradeConditionChecker
{
    const string DEFAULT_QUALITY_LEVEL_KEY = "DEFAULT_QUALITY_LEVEL_KEY2", PERFORMANCE_TEST_SCORE = "PERFORMANCE_TEST_SCORE",
        NEED_RECHECK = "[QualityGradeConditionChecker]NEED_RECHECK";
    const int VersionSetting = 6002;

    static bool isCloudGame;

    /// <summary>The stored settings are those of another version, or there are none.</summary>
    public static bool NeedCheckGrade() =>
        LocalUserDataManager.GetInt(LocalUserDataManager.LocalUserDataType.Device, UserDataManager.ConvertUserSettingDefine(VersionSetting)) != QualityData.VERSION;

    /// <summary>Takes some seconds on a device that was never tested.</summary>
    public static async VeltTask<EQualityGrade> GetRecommendGrade()
    {
        if (isCloudGame)
            return EQualityGrade.EVeryHigh;
        var grade = Kept;
        if (NeedCheckGrade() || grade < 0)
        {
            Preferences.SetInt(NEED_RECHECK, 1);
            // A processor draws many small meshes quickly, but no full picture.
            grade = GraphicsDevice.DrawsWithProcessor ? EQualityGrade.ELow : await Measure();
            ZDebug.LogProduct($"[QualityGradeConditionChecker] final grade {grade}");
            Keep(grade);
        }
        if (Preferences.GetInt(NEED_RECHECK) == 1)
        {
            Preferences.SetInt(NEED_RECHECK, 0);
            if (UpdateByRemoveDeviceData())
                grade = Kept;
            Preferences.Save();
        }
        return grade;
    }

    /// <summary>The publisher knows some phones better than the test does.</summary>
    public static bool UpdateByRemoveDeviceData()
    {
        if (Application.Platform is not (PlatformKind.Android or PlatformKind.IPhone)
            || GameContext.DeviceData?.AndroidCondition?.FirstOrDefault(condition => condition.StartsWith(SystemInfo.DeviceModel, StringComparison.Ordinal)) is not { } own
            || own.IndexOf('=') is not (>= 0 and var end))
            return false;
        if (!int.TryParse(own.AsSpan(end + 1), out var grade))
        {
            ZDebug.LogError($"[QualityGradeConditionChecker] {own} names no grade.");
            return false;
        }
        if (grade is < 0 or > 3)
            return false;
        Keep((EQualityGrade)grade);
        return true;
    }

    /// <summary>A machine elsewhere draws, which is strong enough for everything.</summary>
    public static void SetCloudGameQualityGrade()
    {
        isCloudGame = true;
        Keep(EQualityGrade.EVeryHigh);
    }

    static EQualityGrade Kept => (EQualityGrade)LocalUserDataManager.GetInt(LocalUserDataManager.LocalUserDataType.Device, DEFAULT_QUALITY_LEVEL_KEY, -1);

    static void Keep(EQualityGrade grade)
    {
        LocalUserDataManager.SetInt(LocalUserDataManager.LocalUserDataType.Device, DEFAULT_QUALITY_LEVEL_KEY, (int)grade);
        LocalUserDataManager.Save();
    }

    static async VeltTask<EQualityGrade> Measure()
    {
        var test = new Scenode(nameof(PerformanceTest)).AddComponent<PerformanceTest>();
        await test.Load();
        while (!test.CalculateComplete)
            await VeltTask.NextFrame();
        var score = test.TestScore;
        VeltObject.Destroy(test.Scenode);
        LocalUserDataManager.SetInt(LocalUserDataManager.LocalUserDataType.Device, PERFORMANCE_TEST_SCORE, score);
        var limits = await ZResLoader.Instance.LoadAssetAsync<QualityGradeCond>("benchmark/android", ZCancelSource.NeverCancelToken, allowFail: true);
        return limits ? limits!.GradeOf(score) : EQualityGrade.EVeryHigh;
    }
}
