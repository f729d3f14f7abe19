/*
 * Fades the colour table of the picture from one texture to the next and switches groups of lamps
 * by their index. SetTargetLut starts a fade and CrossLut moves it on by the frame's time until
 * the target takes the place of the current table.
 */
namespace Halvor.Rendering;

public sealed partial class FarshoreEnvMgr
{
    const float ShortestFade = 0.01f;

    /// <summary>
    /// A target time of 0 means that no fade runs; ShortestFade keeps a real one above it.
    /// </summary>
    float tarLutCrossTime_, curLutCrossTime_;

    /// <summary>Shows a table of colours at once.</summary>
    public void InitTargetLut(Texture? lut)
    {
        if (GetColorGrading() is { } grading)
            (grading.CurrentLut.Value, grading.TargetsLut.Value, grading.LutAlpha.Value) = (lut, lut, 0);
    }

    /// <summary>Fades to another table of colours, from the one that is shown.</summary>
    public void SetTargetLut(Texture? lut, float crossTime)
    {
        if (GetColorGrading() is not { } grading)
            return;
        if (ReferenceEquals(grading.TargetsLut.Value, lut))
        {
            grading.LutAlpha.Value = 1;
            return;
        }
        // At full alpha the target is what is seen, so the next fade starts there.
        if (grading.LutAlpha.Value >= 1)
            grading.CurrentLut.Value = grading.TargetsLut.Value;
        (curLutCrossTime_, tarLutCrossTime_) = (0, MathF.Max(crossTime, ShortestFade));
        (grading.TargetsLut.Value, grading.LutAlpha.Value) = (lut, 0);
    }

    void CrossLut()
    {
        if (tarLutCrossTime_ == 0 || GetColorGrading() is not { } grading)
            return;
        curLutCrossTime_ += Time.DeltaTime;
        if (curLutCrossTime_ <= tarLutCrossTime_)
        {
            grading.LutAlpha.Value = curLutCrossTime_ / tarLutCrossTime_;
            return;
        }
        // The target moves over before alpha drops to 0, so the picture stays the same.
        grading.CurrentLut.Value = grading.TargetsLut.Value;
        grading.LutAlpha.Value = tarLutCrossTime_ = 0;
    }

    /// <param name="isPC">one of those that only the higher grades have</param>
    public void ActiveLightGroupByIndex(int index, bool active, float time01, bool isPC = false)
    {
        var groups = isPC ? lightingGroupsPC_ : lightingGroups_;
        // As uint a negative index becomes huge, so one test covers both ends.
        if ((uint)index < (uint)groups.Length)
            groups[index].Shine(active, time01);
    }
}
