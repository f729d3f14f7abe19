namespace Orvex.Utility.Quality;

/// <summary>The score of <see cref="PerformanceTest"/> from which on a device deserves each grade.</summary>
public sealed class QualityGradeCond : DataAsset
{
    public int VeryHigh, High, Medium, Low, CpuVeryHigh, CpuHigh;

    public EQualityGrade GradeOf(int score) =>
        score >= VeryHigh ? EQualityGrade.EVeryHigh : score >= High ? EQualityGrade.EHigh : score >= Medium ? EQualityGrade.EMiddle : EQualityGrade.ELow;
}
