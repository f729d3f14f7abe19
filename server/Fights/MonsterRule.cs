namespace VexorServer.Fights;

/// <param name="Rank">0 for ordinary ones, 2 for a boss</param>
/// <param name="Sight">from how near it attacks by itself, in metres; 0 for never</param>
/// <param name="Loot">an item, or 0</param>
/// <param name="BreakTime">seconds that it is helpless after its guard broke; 0 for one without a guard</param>
sealed record MonsterRule(int Id, int Health, int Rank, SkillRule[] Skills, float WalkSpeed, float RunSpeed, float Sight, int Loot, float BreakTime, int Camp)
{
    public const int Boss = 2;
}
