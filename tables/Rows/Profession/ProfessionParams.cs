/*
 * Holds one flat set of targeting numbers, filled in one of two ways: Set picks the values of a
 * talent stage from a profession row, FromNumberArray reads the unarmed set from one array by
 * position. ProfessionConfigMgr fills a new value with either and stores it in its cache. As a
 * struct it is copied on assignment, so changing a fetched value leaves the cached one as it is.
 */
using DAraz;
using Halvor;
using Halvor.Table;

namespace Orvex;

/// <summary>How a character of one profession and talent selects targets (ST), locks and focuses them, and keeps its distance.</summary>
public struct ProfessionParams
{
    const int NoWeaponCount = 15;

    public float STRange, STSphereRange, STDistanceWeightA, STAngleWeightA, STDistanceWeightB, STAngleWeightB, STCancelRange, STCancelNoCameraViewRange, STCheckEndTime,
        LockCancelRange, FocusCancelRange, FocusCheckEndTime, SpacingDistance, CurTargetAdditionalRate, CurTargetAdditionalWeightTime, STSphereRangeRate;

    /// <summary>Takes the values of a talent stage. A stage without its own value has that of the first one.</summary>
    public void Set(ProfessionTableBase row, int index)
    {
        // These five have one value a profession, whatever the stage.
        FocusCancelRange = row.FocusCancelRange;
        FocusCheckEndTime = row.FocusCheckEndTime;
        SpacingDistance = row.SpacingDistance;
        CurTargetAdditionalRate = row.CurTargetAdditionalRate;
        CurTargetAdditionalWeightTime = row.CurTargetAdditionalWeightTime;

        STRange = Stage(row.STRange);
        STSphereRange = Stage(row.STSphereRange);
        STSphereRangeRate = Stage(row.STSphereRangeRate);
        STDistanceWeightA = Stage(row.STDistanceWeightA);
        STAngleWeightA = Stage(row.STAngleWeightA);
        STDistanceWeightB = Stage(row.STDistanceWeightB);
        STAngleWeightB = Stage(row.STAngleWeightB);
        STCheckEndTime = Stage(row.STCheckEndTime);
        LockCancelRange = Stage(row.LockCancelRange);

        // Each entry is itself a list of two ranges. With two entries, index 1 takes the second
        // and index 2 falls back to the first.
        var cancel = row.STCancelRange[index < row.STCancelRange.Length ? index : 0];
        STCancelRange = cancel[0];
        STCancelNoCameraViewRange = cancel[1];

        float Stage(NumberArray values) => values[index < values.Length ? index : 0];
    }

    /// <summary>Takes the values of a character without a weapon.</summary>
    public void FromNumberArray(NumberArray row)
    {
        // A short array changes nothing, so a new value stays at zero; numbers past the fifteenth
        // are ignored.
        if (row.Length < NoWeaponCount)
        {
            ZDebug.LogError("非法的GlobalTable配置：NoWeaponSTParam，请策划检查");
            return;
        }
        // Position alone gives the meaning, and the order is not that of the fields: both distance
        // weights come before both angle weights.
        CurTargetAdditionalWeightTime = row[0];
        CurTargetAdditionalRate = row[1];
        STRange = row[2];
        STSphereRange = row[3];
        STSphereRangeRate = row[4];
        STDistanceWeightA = row[5];
        STDistanceWeightB = row[6];
        STAngleWeightA = row[7];
        STAngleWeightB = row[8];
        STCancelRange = row[9];
        STCheckEndTime = row[10];
        LockCancelRange = row[11];
        FocusCancelRange = row[12];
        FocusCheckEndTime = row[13];
        SpacingDistance = row[14];
        STCancelNoCameraViewRange = 0;
    }
}
