using Orvex.ZGame;

namespace Orvex.ZEffect;

/// <summary>What is known of an effect's asset before it is loaded.</summary>
public struct EffectAssetConfigDataRuntime
{
    const int IMPORTANT_BIT_POS = 7;

    /// <summary>Where its distances begin among those of all assets; -1 for none.</summary>
    public int GradeDisIndex;
    /// <summary>Seconds of its life; -1 for one that loops.</summary>
    public float MaxDuration;
    /// <summary>A bit for each grade that has nothing to show, and the last for an important asset.</summary>
    public byte ComplexData;
    public EffectContext.ERotModel RotationMode;

    /// <summary>Up to how far from the player each grade shows.</summary>
    public readonly ReadOnlySpan<float> GradeDisArr => ZEffectManager.Instance.GetGradeDistanceArr(GradeDisIndex);
    public readonly bool Important => IsGradeEmpty(IMPORTANT_BIT_POS);
    public readonly bool IsGradeEmpty(int pos) => (ComplexData & (1 << pos)) != 0;
    public void ChangeComplex(int pos, bool flag) => ComplexData = (byte)(flag ? ComplexData | (1 << pos) : ComplexData & ~(1 << pos));
}
