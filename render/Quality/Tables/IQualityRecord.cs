/*
 * Names the grade a settings record belongs to, for generic code.
 */
namespace Orvex.Utility.Quality;

public interface IQualityRecord<TGrade>
{
    TGrade Grade { get; }
}
