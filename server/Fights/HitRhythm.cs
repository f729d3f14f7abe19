namespace VexorServer.Fights;

/// <summary>How often a hit strikes the same one, and after how many seconds again.</summary>
readonly record struct HitRhythm(int Count, float Interval)
{
    public static HitRhythm Once => new(1, 0);
}
