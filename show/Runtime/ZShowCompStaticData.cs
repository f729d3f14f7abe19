namespace Orvex.ZGame;

/// <summary>What is looked up once for a component class.</summary>
public static class ZShowCompStaticData<TShow> where TShow : ZShowComp
{
    /// <summary>Null until a show first registers the class.</summary>
    public static bool? IsSupportBeAttacked { get; set; }
}
