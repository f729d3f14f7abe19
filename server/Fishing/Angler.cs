using static VexorServer.Fishing.FishingStage;

namespace VexorServer.Fishing;

/// <summary>Somebody with a place by the water. His client tells what he does; what cannot be true is refused.</summary>
/// <param name="area">what offers to fish there</param>
/// <param name="isWanted">fish that he is looking for bite first</param>
/// <param name="begunAt">ms</param>
sealed class Angler(int area, int rod, Random random, Predicate<int> isWanted, long begunAt)
{
    /// <summary>Clocks differ, ms.</summary>
    const int Hurry = 400;

    /// <summary>Milliseconds without a cast after which others may have the place.</summary>
    const int Patience = 120_000;

    long castAt = begunAt;

    public int Area => area;
    public int Rod => rod;
    public FishingStage Stage { get; private set; } = Ready;

    /// <summary>Nobody gets another fish by asking again.</summary>
    public Catch? Catch { get; private set; }

    /// <param name="now">ms</param>
    public bool IsIdle(long now) => now - castAt > Patience;

    /// <param name="now">ms</param>
    public Catch? Cast(long now)
    {
        if (Stage != Ready)
            return null;
        castAt = now;
        return Catch ??= FishingTables.Draw(area, random, isWanted);
    }

    /// <param name="now">ms</param>
    /// <returns>false for what cannot follow</returns>
    public bool Reach(FishingStage stage, long now)
    {
        if (!MayFollow(stage, now))
            return false;
        // The fish is gone, or in the bag.
        if (stage is Miss or Cancel or Ready or WaitRod && Stage is not (Ready or WaitRod or Casting))
            Catch = null;
        Stage = stage;
        return true;
    }

    bool MayFollow(FishingStage stage, long now) => stage switch
    {
        WaitRod or Ready or Miss or Cancel => true,
        Casting => Stage == Ready && Catch != null,
        CastingWait => Stage == Casting,
        BiteHook => Stage == CastingWait,
        WaitHarvesting => Stage == BiteHook,
        Hit => Stage == WaitHarvesting,
        Control or PullUp => Stage is Hit or Control or PullUp,
        // From the cast on, since what a bad line held back arrives all at once.
        QteEnd => Stage is Control or PullUp && now - castAt >= Catch!.WaitMs + Catch.FightMs - Hurry,
        FinishShowStart => Stage == QteEnd,
        FinishShowLoop => Stage == FinishShowStart,
        _ => false,
    };
}
