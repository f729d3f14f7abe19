using static VexorServer.Fishing.FishingStage;

namespace VexorServer.Fishing;

/// <summary>Somebody with a place by the water. His client tells what he does; what cannot be true is refused.</summary>
/// <param name="area">what offers to fish there</param>
/// <param name="isWanted">fish that he is looking for bite first</param>
sealed class Angler(int area, int rod, Random random, Predicate<int> isWanted)
{
    /// <summary>Clocks and connections differ, ms.</summary>
    const int Hurry = 400;

    long since, hookedAt;

    public int Area => area;
    public int Rod => rod;
    public FishingStage Stage { get; private set; } = Ready;

    /// <summary>Nobody gets another fish by asking again.</summary>
    public Catch? Catch { get; private set; }

    public Catch? Cast() => Stage == Ready ? Catch ??= FishingTables.Draw(area, random, isWanted) : null;

    /// <param name="now">ms</param>
    /// <returns>false for what cannot follow</returns>
    public bool Reach(FishingStage stage, long now)
    {
        if (!MayFollow(stage, now))
            return false;
        if (stage == Hit)
            hookedAt = now;
        // The fish is gone, or in the bag.
        if (stage is Miss or Cancel or Ready or WaitRod && Stage is not (Ready or WaitRod or Casting))
            Catch = null;
        (Stage, since) = (stage, now);
        return true;
    }

    bool MayFollow(FishingStage stage, long now) => stage switch
    {
        WaitRod or Ready or Miss or Cancel => true,
        Casting => Stage == Ready && Catch != null,
        CastingWait => Stage == Casting,
        BiteHook => Stage == CastingWait && now - since >= Catch!.WaitMs - Hurry,
        WaitHarvesting => Stage == BiteHook && now - since >= FishingTables.DiveMs - Hurry,
        Hit => Stage == WaitHarvesting,
        Control or PullUp => Stage is Hit or Control or PullUp,
        QteEnd => Stage is Control or PullUp && now - hookedAt >= Catch!.FightMs - Hurry,
        FinishShowStart => Stage == QteEnd,
        FinishShowLoop => Stage == FinishShowStart,
        _ => false,
    };
}
