namespace Orvex.Utility.Quality;

/// <summary>Records of a kind for the grades of a platform.</summary>
public abstract class QualityTable<TRecord, TGrade> : DataAsset where TGrade : struct, Enum where TRecord : IQualityRecord<TGrade>
{
    [SerializeField] TRecord[] grades_ = [];

    /// <summary>The first record stands for grades that have none.</summary>
    public TRecord GetGrade(TGrade grade)
    {
        foreach (var record in grades_)
            if (EqualityComparer<TGrade>.Default.Equals(record.Grade, grade))
                return record;
        return grades_[0];
    }
}
